#include "engine/audio/Audio.h"

#include "engine/audio/Mixer.h"
#include "engine/audio/SoundServer.h"
#include "engine/math/Vector.h"
#include "engine/platform/device/Window.h"
#include "engine/platform/log/Log.h"
#include "engine/platform/threads/MainThread.h"
#include "engine/platform/time/Clock.h"
#include "engine/scene/Scene.h"

#include <SDL.h>

#include <atomic>
#include <chrono>
#include <cstdlib>
#include <filesystem>
#include <future>
#include <span>
#include <string_view>
#include <thread>
#include <utility>

namespace engine::Audio {
namespace {

constexpr double kPatience = 2;  // seconds between two tries to find a loudspeaker
// Samples that are mixed ahead. On a busy computer 1,024 run dry 300 times a minute, 3,072 six times, and more help no
// further; a sound that follows a touch still comes within a tenth of a second.
constexpr int kAhead = 3072;

SDL_AudioDeviceID device = 0, brokenDevice = 0;
bool isWanted = false, isAsleep = false;
double skippedUntil = 0, nextTry = 0;
std::future<SDL_AudioDeviceID> search;        // valid while it goes on
std::filesystem::file_time_type serverSince;  // of the one that was asked last
float volume = 1;

// Told on threads of the library.
std::atomic<SDL_AudioDeviceID> lostDevice = 0;
std::atomic<bool> hasNewDevice = false;
std::atomic<double> askedAt = 0;  // when the loudspeaker last wanted samples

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

// One that has just begun gets some time to find its devices.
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
    askedAt = Clock::RealTime();
    TheMixer().Mix({reinterpret_cast<float*>(bytes), static_cast<std::size_t>(size) / sizeof(float)});
  };
  SoundServer server = AskSoundServer();
  // Newer versions of the library keep one connection to the server, which ends with it.
  if (server != SoundServer::None && SDL_WasInit(SDL_INIT_AUDIO)) SDL_QuitSubSystem(SDL_INIT_AUDIO);
  if (server == SoundServer::Unready) {
    SDL_SetError("The sound server hangs or has no loudspeaker");
    return 0;
  }
  if (!SDL_WasInit(SDL_INIT_AUDIO) && SDL_InitSubSystem(SDL_INIT_AUDIO)) return 0;
  hasNewDevice = false;  // those that are there by now are tried
  return SDL_OpenAudioDevice(nullptr, 0, &wanted, nullptr, 0);
}

void Use(SDL_AudioDeviceID found) {
  device = found;
  askedAt = Clock::RealTime();
  if (device) SDL_PauseAudioDevice(device, isAsleep);
}

void EndSearch() {
  if (!search.valid()) return;
  Use(search.get());
  nextTry = Clock::RealTime() + kPatience;
  if (device) Log("There is sound now.");
}

// Connecting can take longer than a frame, and half a minute with a server that hangs. So no shared thread does it, for
// which the process would wait at its end.
void BeginSearch() {
  std::packaged_task<SDL_AudioDeviceID()> connect([broken = std::exchange(brokenDevice, 0)] {
    if (broken) SDL_CloseAudioDevice(broken);
    return Connect();
  });
  search = connect.get_future();
  std::thread([connect = std::move(connect)]() mutable {
    connect();
    SDL_TLSCleanup();  // the library keeps the latest error of each thread, and knows when its own end
    MainThread::Post(EndSearch);
  }).detach();
}

void Watch() {
  if (!isWanted) return;
  double now = Clock::RealTime(), passed = now - std::exchange(skippedUntil, now);
  if (device && lostDevice.exchange(0) == device) {
    LogWarning("The sound has gone.");
    brokenDevice = std::exchange(device, 0);
  }
  // While its server hangs it wants none, and later it must not get all that has come meanwhile at once.
  constexpr double kHanging = 1;
  if (device && (isAsleep || now - askedAt < kHanging)) return;
  TheMixer().Skip(passed);
  if (device || search.valid() || now < nextTry) return;
  nextTry = now + kPatience;
  // ALSA fills the log with each try in vain, but tells of new loudspeakers. A server has to be looked for.
  const char* driver = SDL_GetCurrentAudioDriver();
  bool isQuiet = !driver || std::string_view(driver) != "alsa", hasServer = !isQuiet && HasNewServer();
  if (hasServer) serverSince = ServerSince();
  if (isQuiet || brokenDevice || hasNewDevice || hasServer) BeginSearch();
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
  if (search.valid() && search.wait_for(std::chrono::seconds(1)) == std::future_status::ready) device = search.get();
  if (!device) return;
  // The library waits for a server that hangs, and the process need not.
  std::packaged_task<void()> close([last = std::exchange(device, 0)] {
    SDL_CloseAudioDevice(last);
    SDL_QuitSubSystem(SDL_INIT_AUDIO);
    SDL_TLSCleanup();
  });
  std::future<void> end = close.get_future();
  std::thread(std::move(close)).detach();
  end.wait_for(std::chrono::seconds(2));
}

bool IsOpen() { return device; }
float Volume() { return volume; }
void SetVolume(float value) { volume = Clamp01(value); }
Mixer* CurrentMixer() { return isWanted ? &TheMixer() : nullptr; }

}  // namespace engine::Audio
