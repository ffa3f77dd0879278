/*
 * Turns the bytes of a WAV file into 16-bit samples with one or two channels and keeps the file's
 * frequency. The asset maker for "sound" goes through Decode(), which ends in the constructor,
 * where the format is checked.
 */
#include "engine/audio/AudioClip.h"

#include "engine/scene/Resources.h"

#include <SDL.h>
#include <fmt/format.h>

#include <cstring>
#include <stdexcept>

namespace engine {

static const AssetMaker<AudioClip> maker("sound", [](const std::string& bytes, const std::string&) {
  return AudioClip::Decode(bytes);
});

AudioClip::AudioClip(std::vector<std::int16_t> samples, int channels, int frequency)
    : samples_(std::move(samples)), channels_(channels), frequency_(frequency) {
  // The channels are tested before the division by them. Length() relies on these checks, too: it
  // divides by both numbers.
  if (channels < 1 || channels > 2 || frequency < 1000 || samples_.size() % channels != 0) {
    throw std::invalid_argument("A sound has one or two channels with as many samples each");
  }
}

std::shared_ptr<AudioClip> AudioClip::Decode(std::string_view bytes) {
  SDL_AudioSpec spec;
  Uint8* data = nullptr;
  Uint32 size = 0;
  // The 1 makes SDL close the reader, even on failure.
  if (!SDL_LoadWAV_RW(SDL_RWFromConstMem(bytes.data(), static_cast<int>(bytes.size())), 1, &spec, &data, &size)) {
    throw std::runtime_error(fmt::format("This is no WAV file: {}", SDL_GetError()));
  }
  std::unique_ptr<Uint8, void (*)(Uint8*)> whole(data, SDL_FreeWAV);
  // Mono stays mono; any other number of channels is converted to two.
  int channels = spec.channels == 1 ? 1 : 2;
  std::unique_ptr<SDL_AudioStream, void (*)(SDL_AudioStream*)> stream(
      SDL_NewAudioStream(spec.format, spec.channels, spec.freq, AUDIO_S16SYS, static_cast<Uint8>(channels), spec.freq),
      SDL_FreeAudioStream);
  // Without the flush, the stream could hold back the last samples and the sound would be cut
  // short.
  if (!stream || SDL_AudioStreamPut(stream.get(), data, static_cast<int>(size)) || SDL_AudioStreamFlush(stream.get())) {
    throw std::runtime_error(fmt::format("The samples of a WAV file cannot be read: {}", SDL_GetError()));
  }
  std::vector<std::int16_t> samples(SDL_AudioStreamAvailable(stream.get()) / sizeof(std::int16_t));
  SDL_AudioStreamGet(stream.get(), samples.data(), static_cast<int>(samples.size() * sizeof(std::int16_t)));
  return std::make_shared<AudioClip>(std::move(samples), channels, spec.freq);
}

float AudioClip::Length() const {
  // 88,200 samples in two channels at 44,100 a second last one second.
  return static_cast<float>(samples_.size() / channels_) / static_cast<float>(frequency_);
}

}  // namespace engine
