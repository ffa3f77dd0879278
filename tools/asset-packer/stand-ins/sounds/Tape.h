#pragma once

#include <cstdint>
#include <string>
#include <vector>

namespace standins::sounds {

// A piece of sound to which notes and noises can be added. Notes are counted in half steps, and 60 is the middle C;
// times are seconds. A sound that reaches over the end goes on at the beginning, so that the tape can be looped.
class Tape {
 public:
  explicit Tape(float seconds);

  // Adds a note that is struck and dies away. Slide changes it into another note on the way.
  Tape& Note(float start, float seconds, float note, float volume) { return Slide(start, seconds, note, note, volume); }
  Tape& Slide(float start, float seconds, float from, float to, float volume);
  // Adds a tone that swells and fades like a call. Roughness makes it tremble.
  Tape& Voice(float start, float seconds, float from, float to, float volume, float roughness = 0);
  // Adds a noise, from a dull rumble at brightness 0 to a hiss at 1.
  Tape& Noise(float start, float seconds, float brightness, float volume);

  // Returns the bytes of a WAV file.
  std::string Wav() const;

 private:
  // Adds the samples that `wave` returns. Its argument is the part of the length that has passed, from 0 to 1.
  template <class Wave>
  Tape& Lay(float start, float seconds, Wave wave);

  std::vector<float> samples_;
  std::uint32_t chance_ = 1;
};

}  // namespace standins::sounds
