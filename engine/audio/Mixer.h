#pragma once

#include <cstdint>
#include <memory>
#include <mutex>
#include <span>
#include <vector>

namespace engine {

class AudioClip;

// Adds up all that sounds at a moment. The loudspeaker asks on a thread of its own.
class Mixer {
 public:
  static constexpr int kFrequency = 44100;

  struct Sound {
    std::shared_ptr<const AudioClip> clip;
    double position = 0;  // in samples of the clip
    float speed = 1;
    float left = 1, right = 1;  // how loud
    bool loops = false;
  };

  // Numbers are never used again.
  int Start(Sound sound);
  // Speed and loudness change softly; a number that is over does nothing.
  void Change(int number, float speed, float left, float right, bool loops);
  void Stop(int number);

  // The next stretch of sound, left and right in turn.
  void Mix(std::span<float> samples);
  // The same without a sound: nobody can hear it.
  void Skip(double seconds);

 private:
  struct Voice {
    int number = 0;
    Sound sound;
    float left = 0, right = 0;  // as loud as it is at this moment
    bool isEnding = false;
  };
  // False when it is over.
  static bool Add(Voice& voice, std::span<float> samples);

  std::mutex lock_;
  std::vector<Voice> voices_;
  int latest_ = 0;
};

}  // namespace engine
