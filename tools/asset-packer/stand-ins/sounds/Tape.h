#pragma once

#include <cstdint>
#include <string>
#include <vector>

namespace standins::sounds {

// A stretch of sound on which notes and noises are laid over each other. Notes are counted in half steps, 60 is the
// middle C; times are seconds. What reaches over the end rings on at the beginning, so that a tape can be looped.
class Tape {
 public:
  explicit Tape(float seconds);

  // Struck, and dying away; on its way it may slide to another note.
  Tape& Note(float start, float seconds, float note, float volume) { return Slide(start, seconds, note, note, volume); }
  Tape& Slide(float start, float seconds, float from, float to, float volume);
  // Swells and fades like a call; a rough voice trembles.
  Tape& Voice(float start, float seconds, float from, float to, float volume, float roughness = 0);
  // From a dull rumble at brightness 0 to a hiss at 1.
  Tape& Noise(float start, float seconds, float brightness, float volume);

  // The bytes of a WAV file.
  std::string Wav() const;

 private:
  // Adds what the function gives for each moment, which it gets as a part of the length from 0 to 1.
  template <class Wave>
  Tape& Lay(float start, float seconds, Wave wave);

  std::vector<float> samples_;
  std::uint32_t chance_ = 1;
};

}  // namespace standins::sounds
