#include "engine/audio/Audio.h"

#include "engine/audio/Mixer.h"
#include "engine/math/Vector.h"
#include "engine/platform/device/Window.h"
#include "engine/platform/log/Log.h"
#include "engine/platform/threads/Background.h"
#include "engine/platform/time/Clock.h"
#include "engine/scene/Scene.h"

#include <SDL.h>

#include <atomic>
#include <chrono>
#include <cstdlib>
#include <filesystem>
#include <memory>
#include <span>
#include <string_view>
#include <utility>

namespace engine::Audio {
namespace {

constexpr double kPatience = 2;  // seconds between two tries to find a loudspeaker
// Samples that are mixed ahead. On a busy computer 1,024 run dry 300 times a minute, 3,072 six times, and more help no
// further; a sound that follows a touch still comes within a tenth of a second.
constexpr int kAhead = 3072;

SDL_AudioDeviceID device = 0, brokenDevice = 0;
bool isWanted = false, isAsleep = false, isTrying = false;
double skippedUntil = 0, nextTry = 0;
std::filesystem::file_time_type serverSince;  // of the one that was asked last
float volume = 1;

// Told on threads of the library.
std::atomic<SDL_AudioDeviceID> lostDevice = 0;
std::atomic<bool> hasNewDevice = false;

Mixer& TheMixer() {
  static auto& mixer = *new Mixer;
  return mixer;
}

int HearOfDevices(void*, SDL_Event* event) {
  const SDL_AudioDeviceEvent& news = event->adevice;
  if (event->type == SDL_AUDIODEVICEREMOVED && !news.iscapture && news.which) lostDevice = news.which;
  if (event->type == SDL_AUDIODEVICEADDED && !news.iscapture) hasNewDevice = true;
  return 0;
}

// When this user's sound server began to listen, if there is one.
std::filesystem::file_time_type ServerSince() {
  const char* folder = std::getenv("XDG_RUNTIME_DIR");
  std::error_code none;
  return std::filesystem::last_write_time(std::filesystem::path(folder ? folder : "") / "pulse/native", none);
}

// The library cannot bear one that has no devices yet, so it gets some time for that.
bool HasNewServer() {
  constexpr std::chrono::seconds kBeginning{5};
  auto since = ServerSince();
  return since > serverSince && since < std::filesystem::file_time_type::clock::now() - kBeginning;
}

// Gives 0 when there is no loudspeaker.
SDL_AudioDeviceID Connect() {
  SDL_AudioSpec wanted{};
  wanted.freq = Mixer::kFrequency;
  wanted.format = AUDIO_F32SYS;
  wanted.channels = 2;
  wanted.samples = kAhead;
  wanted.callback = [](void*, Uint8* bytes, int size) {
    TheMixer().Mix({reinterpret_cast<float*>(bytes), static_cast<std::size_t>(size) / sizeof(float)});
  };
  bool isReady = SDL_WasInit(SDL_INIT_AUDIO) || !SDL_InitSubSystem(SDL_INIT_AUDIO);
  SDL_AudioDeviceID found = isReady ? SDL_OpenAudioDevice(nullptr, 0, &wanted, nullptr, 0) : 0;
  hasNewDevice = false;  // it was among those that have just been tried
  return found;
}

void Use(SDL_AudioDeviceID found) {
  device = found;
  if (device) SDL_PauseAudioDevice(device, isAsleep);
}

// Connecting can take longer than a frame.
void TryAgain(bool withNewServer) {
  isTrying = true;
  if (withNewServer) serverSince = ServerSince();
  auto found = std::make_shared<SDL_AudioDeviceID>(0);
  auto connect = [found, withNewServer, broken = std::exchange(brokenDevice, 0)] {
    if (broken) SDL_CloseAudioDevice(broken);
    if (withNewServer) SDL_QuitSubSystem(SDL_INIT_AUDIO);
    *found = Connect();
  };
  Background::Run(connect, [found](const std::exception_ptr&) {
    isTrying = false;
    nextTry = Clock::RealTime() + kPatience;
    Use(*found);
    if (device) Log("There is sound now.");
  });
}

void Watch() {
  if (!isWanted) return;
  double now = Clock::RealTime(), passed = now - std::exchange(skippedUntil, now);
  if (device && lostDevice.exchange(0) == device) {
    LogWarning("The sound has gone.");
    brokenDevice = std::exchange(device, 0);
  }
  if (device) return;
  TheMixer().Skip(passed);
  if (isTrying || now < nextTry) return;
  nextTry = now + kPatience;
  // ALSA fills the log with each try in vain, but tells of new loudspeakers. A server has to be looked for.
  const char* driver = SDL_GetCurrentAudioDriver();
  bool isQuiet = !driver || std::string_view(driver) != "alsa", hasServer = !isQuiet && HasNewServer();
  if (isQuiet || brokenDevice || hasNewDevice || hasServer) TryAgain(hasServer);
}

}  // namespace

bool Open() {
  if (isWanted) return device;
  isWanted = true;
  serverSince = ServerSince();
  SDL_AudioDeviceID found = Connect();
  if (!found) LogWarning("There is no sound: {}", SDL_GetError());
  Use(found);
  skippedUntil = Clock::RealTime();
  [[maybe_unused]] static const bool isWatching = [] {
    SDL_InitSubSystem(SDL_INIT_EVENTS);  // or a failed try would take the watch with it
    SDL_AddEventWatch(HearOfDevices, nullptr);
    Scenes::AddToFrame(Scenes::Phase::Input, Watch);
    // A game that sleeps is silent.
    Window::WhenPaused([](bool isPaused) {
      isAsleep = isPaused;
      if (device) SDL_PauseAudioDevice(device, isPaused);
    });
    return true;
  }();
  return device;
}

void Close() {
  isWanted = false;
  if (!device) return;
  SDL_CloseAudioDevice(std::exchange(device, 0));
  SDL_QuitSubSystem(SDL_INIT_AUDIO);
}

bool IsOpen() { return device; }
float Volume() { return volume; }
void SetVolume(float value) { volume = Clamp01(value); }
Mixer* CurrentMixer() { return isWanted ? &TheMixer() : nullptr; }

}  // namespace engine::Audio
