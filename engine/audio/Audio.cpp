#include "engine/audio/Audio.h"

#include "engine/audio/Mixer.h"
#include "engine/math/Vector.h"
#include "engine/platform/device/Window.h"
#include "engine/platform/log/Log.h"

#include <SDL.h>

#include <span>
#include <utility>

namespace engine::Audio {
namespace {

SDL_AudioDeviceID device = 0;
float volume = 1;

Mixer& TheMixer() {
  static auto& mixer = *new Mixer;
  return mixer;
}

}  // namespace

bool Open() {
  if (device) return true;
  SDL_AudioSpec wanted{};
  wanted.freq = Mixer::kFrequency;
  wanted.format = AUDIO_F32SYS;
  wanted.channels = 2;
  wanted.samples = 1024;
  wanted.callback = [](void*, Uint8* bytes, int size) {
    TheMixer().Mix({reinterpret_cast<float*>(bytes), static_cast<std::size_t>(size) / sizeof(float)});
  };
  if (!SDL_InitSubSystem(SDL_INIT_AUDIO)) device = SDL_OpenAudioDevice(nullptr, 0, &wanted, nullptr, 0);
  if (!device) {
    LogWarning("There is no sound: {}", SDL_GetError());
    return false;
  }
  // A game that sleeps is silent.
  [[maybe_unused]] static const bool isWatching =
      (Window::WhenPaused([](bool isPaused) { SDL_PauseAudioDevice(device, isPaused); }), true);
  SDL_PauseAudioDevice(device, false);
  return true;
}

void Close() {
  if (!device) return;
  SDL_CloseAudioDevice(std::exchange(device, 0));
  SDL_QuitSubSystem(SDL_INIT_AUDIO);
}

bool IsOpen() { return device; }
float Volume() { return volume; }
void SetVolume(float value) { volume = Clamp01(value); }
Mixer* CurrentMixer() { return device ? &TheMixer() : nullptr; }

}  // namespace engine::Audio
