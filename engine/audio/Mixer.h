#pragma once

#include <cstdint>
#include <memory>
#include <mutex>
#include <span>
#include <vector>

namespace engine {

class AudioClip;

// Mixes all sounds that are playing. The audio library calls Mix() on a thread of its own.
class Mixer {
 public:
  static constexpr int kFrequency = 44100;

  struct Sound {
    std::shared_ptr<const AudioClip> clip;
    double position = 0;  // in samples of the clip
    float speed = 1;
    float left = 1, right = 1;  // volume on each side
    bool loops = false;
  };

  // Returns the number of the sound. Numbers are never used again.
  int Start(Sound sound);
  // The volume changes gradually, so that no click is heard. Does nothing if the sound has ended.
  void Change(int number, float speed, float left, float right, bool loops);
  void Stop(int number);

  // Writes the next samples, left and right in turn.
  void Mix(std::span<float> samples);
  // Advances all sounds without output, for the time in which there is no loudspeaker.
  void Skip(double seconds);

 private:
  struct Voice {
    int number = 0;
    Sound sound;
    float left = 0, right = 0;  // current volume, which gradually follows that of `sound`
    bool isEnding = false;
  };
  // Returns false when the sound has ended.
  static bool Add(Voice& voice, std::span<float> samples);

  std::mutex lock_;
  std::vector<Voice> voices_;
  int latest_ = 0;
};

}  // namespace engine
