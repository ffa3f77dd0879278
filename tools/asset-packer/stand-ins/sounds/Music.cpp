#include "tools/asset-packer/stand-ins/sounds/Music.h"

#include "engine/math/Vector.h"

#include <array>
#include <cmath>
#include <cstdint>
#include <vector>

namespace standins {
namespace {

constexpr int kFrequency = 11025, kBeats = 16;
// Steps of the scale, in half notes. No two of them sound wrong together.
constexpr std::array<int, 6> kScale = {0, 2, 4, 7, 9, 12};
constexpr std::array<int, kBeats> kMelody = {0, 2, 3, 2, 4, 3, 2, 1, 2, 3, 5, 4, 3, 1, 0, -1};
constexpr std::array<int, kBeats / 4> kBass = {-12, -8, -5, -12};

void AddNote(std::vector<float>& sound, float start, int note, float seconds, float volume) {
  float pitch = 440 * std::pow(2.0f, static_cast<float>(note - 69) / 12) * 2 * engine::kPi;
  for (int i = 0; i < static_cast<int>(seconds * kFrequency); i++) {
    float time = static_cast<float>(i) / kFrequency;
    float loud = volume * std::min(time * 80, 1.0f) * std::exp(-time * 3.2f / seconds);
    // The end of a note rings on at the beginning of the next round.
    auto at = (static_cast<std::size_t>(start * kFrequency) + i) % sound.size();
    sound[at] += loud * (std::sin(pitch * time) + 0.3f * std::sin(2 * pitch * time));
  }
}

void Append(std::string& bytes, std::uint32_t number, int size) {
  for (int i = 0; i < size; i++) bytes += static_cast<char>(number >> 8 * i & 0xFF);
}

}  // namespace

std::string PlayTune(int note, int tempo) {
  float beat = 60.0f / static_cast<float>(tempo);
  std::vector<float> sound(static_cast<std::size_t>(kBeats * beat * kFrequency));
  for (int i = 0; i < kBeats; i++) {
    float start = static_cast<float>(i) * beat;
    // The tune begins elsewhere in the melody for each first note.
    int step = kMelody[(i + note) % kBeats];
    if (step >= 0) AddNote(sound, start, note + kScale[step], beat * 2.2f, 0.22f);
    if (i % 4 == 0) AddNote(sound, start, note + kBass[i / 4], beat * 4, 0.2f);
  }
  std::string bytes = "RIFF";
  auto size = static_cast<std::uint32_t>(sound.size() * 2);
  Append(bytes, 36 + size, 4);
  bytes += "WAVEfmt ";
  Append(bytes, 16, 4);
  Append(bytes, 1, 2);  // plain samples
  Append(bytes, 1, 2);  // of one channel
  Append(bytes, kFrequency, 4);
  Append(bytes, kFrequency * 2, 4);
  Append(bytes, 2, 2);
  Append(bytes, 16, 2);
  bytes += "data";
  Append(bytes, size, 4);
  for (float sample : sound)
    Append(bytes, static_cast<std::uint16_t>(static_cast<std::int16_t>(std::tanh(sample) * 30000)), 2);
  return bytes;
}

}  // namespace standins
