#pragma once

#include "engine/scene/Asset.h"

#include <cstdint>
#include <memory>
#include <string_view>
#include <vector>

namespace engine {

// A sound or a piece of music.
class AudioClip final : public Asset {
 public:
  // `samples` has one sample of each channel in turn. Throws std::invalid_argument if the samples cannot be played.
  AudioClip(std::vector<std::int16_t> samples, int channels, int frequency);
  // Reads a WAV file. Throws std::runtime_error if the bytes are not one.
  static std::shared_ptr<AudioClip> Decode(std::string_view bytes);

  float Length() const;  // seconds
  int Channels() const { return channels_; }
  int Frequency() const { return frequency_; }
  const std::vector<std::int16_t>& Samples() const { return samples_; }

 private:
  std::vector<std::int16_t> samples_;
  int channels_, frequency_;
};

}  // namespace engine
