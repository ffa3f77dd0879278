/*
 * Mixes sounds into one buffer of samples and writes it out as a WAV file. Slide, Voice and Noise
 * each give Lay a function for the wave; Lay calls it once a sample, in order, fades the ends and
 * adds the result to what is there. That order matters, because the phase of a tone and the level
 * of a noise carry over from sample to sample.
 */
#include "tools/asset-packer/stand-ins/sounds/Tape.h"

#include "engine/math/Vector.h"

#include <algorithm>
#include <cmath>

namespace standins::sounds {
namespace {

using engine::kPi;

constexpr int kFrequency = 11025;
constexpr float kRamp = 0.006f * kFrequency;  // samples over which each sound fades in and out, against clicks

// The phase of a note's wave. Step returns its angle in radians for the next sample.
class Phase {
 public:
  // Adding up the angle keeps the wave unbroken while the note changes. It is kept within one turn
  // so that a float stays exact enough.
  float Step(float note) {
    angle_ += 440 * std::exp2((note - 69) / 12) * 2 * kPi / kFrequency;
    if (angle_ > 2 * kPi) angle_ -= 2 * kPi;
    return angle_;
  }

 private:
  float angle_ = 0;
};

// Returns overtones of a low note, because a phone's small loudspeaker cannot play the note itself.
float Overtones(float angle, float note) {
  constexpr float kLowest = 50, kHighest = 66;
  // The share is 1 up to note 50, a half at 58 and 0 from 66 on.
  float share = engine::Clamp01((kHighest - note) / (kHighest - kLowest)), sum = 0;
  for (int times = 3; times <= 7; times++) sum += std::sin(static_cast<float>(times) * angle) * 0.25f;
  return share * sum;
}

void Append(std::string& bytes, std::uint32_t number, int size) {
  // Lowest byte first, as WAV files need it.
  for (int i = 0; i < size; i++) bytes += static_cast<char>(number >> 8 * i & 0xFF);
}

}  // namespace

// The extra sample keeps the buffer from being empty, since Lay takes a remainder by its size.
Tape::Tape(float seconds) : samples_(static_cast<std::size_t>(seconds * kFrequency) + 1) {}

template <class Wave>
Tape& Tape::Lay(float start, float seconds, Wave wave) {
  auto first = static_cast<std::size_t>(start * kFrequency), count = static_cast<std::size_t>(seconds * kFrequency);
  for (std::size_t i = 0; i < count; i++) {
    // A sound shorter than 0.012 seconds never reaches its full strength.
    float ramp = std::min(static_cast<float>(std::min(i, count - i)) / kRamp, 1.0f);
    samples_[(first + i) % samples_.size()] += ramp * wave(static_cast<float>(i) / static_cast<float>(count));
  }
  return *this;
}

Tape& Tape::Slide(float start, float seconds, float from, float to, float volume) {
  Phase phase;
  return Lay(start, seconds, [&](float part) {
    float note = engine::Lerp(from, to, part), angle = phase.Step(note);
    return volume * std::exp(-3.6f * part) *
           (std::sin(angle) + 0.3f * (1 - part) * std::sin(2 * angle) + Overtones(angle, note));
  });
}

Tape& Tape::Voice(float start, float seconds, float from, float to, float volume, float roughness) {
  constexpr float kTremble = 28;  // times a second
  Phase phase;
  return Lay(start, seconds, [&](float part) {
    float note = engine::Lerp(from, to, part), angle = phase.Step(note);
    float tremble = 1 - roughness * (0.5f + 0.5f * std::sin(2 * kPi * kTremble * part * seconds));
    return volume * tremble * std::sin(kPi * part) *
           (0.6f * std::sin(angle) + 0.35f * std::sin(2 * angle) + 0.2f * std::sin(3 * angle) + Overtones(angle, note));
  });
}

Tape& Tape::Noise(float start, float seconds, float brightness, float volume) {
  float follows = 0.04f + 0.9f * brightness * brightness, level = 0;
  return Lay(start, seconds, [&](float part) {
    // The state is kept in the tape, so two noises on it differ, yet the same calls always give
    // the same file.
    chance_ = chance_ * 1664525 + 1013904223;
    // The level moves a part of the way to each random value between -1 and 1: 0.04 of it at
    // brightness 0, and 0.94 at 1.
    level += (static_cast<float>(chance_ >> 16) / 32768 - 1 - level) * follows;
    // Duller noises have lost more of their strength, so they are amplified.
    return volume * level / std::sqrt(follows) * (1 - part) * (1 - part);
  });
}

std::string Tape::Wav() const {
  std::string bytes = "RIFF";
  auto size = static_cast<std::uint32_t>(samples_.size() * 2);
  Append(bytes, 36 + size, 4);
  bytes += "WAVEfmt ";
  Append(bytes, 16, 4);
  Append(bytes, 1, 2);  // format: plain samples
  Append(bytes, 1, 2);  // one channel
  Append(bytes, kFrequency, 4);
  Append(bytes, kFrequency * 2, 4);
  Append(bytes, 2, 2);
  Append(bytes, 16, 2);
  bytes += "data";
  Append(bytes, size, 4);
  for (float sample : samples_) {
    // The curve of tanh bends loud sums towards 1 instead of cutting them off, so the result
    // always fits into 16 bits.
    Append(bytes, static_cast<std::uint16_t>(static_cast<std::int16_t>(std::tanh(sample) * 30000)), 2);
  }
  return bytes;
}

}  // namespace standins::sounds
