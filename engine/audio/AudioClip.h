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
  // The samples of all channels in turn. Throws std::invalid_argument when they cannot be played.
  AudioClip(std::vector<std::int16_t> samples, int channels, int frequency);
  // From the bytes of a WAV file. Throws std::runtime_error when they are none.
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
