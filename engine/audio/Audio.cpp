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
// Number of samples that are mixed ahead. On a busy computer the sound has 300 gaps a minute with 1,024 samples and six
// with 3,072; more samples do not help. A sound still follows a touch within a tenth of a second.
constexpr int kAhead = 3072;

SDL_AudioDeviceID device = 0, brokenDevice = 0;
bool isWanted = false, isAsleep = false;
double skippedUntil = 0, nextTry = 0;
std::future<SDL_AudioDeviceID> search;        // valid while a loudspeaker is being looked for
std::filesystem::file_time_type serverSince;  // start of the sound server that was tried last
float volume = 1;

// Atomic, because threads of the SDL library set them, too.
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

// Returns when this user's sound server was started, or the earliest time if there is none.
std::filesystem::file_time_type ServerSince() {
  const char* folder = std::getenv("XDG_RUNTIME_DIR");
  std::error_code none;
  return std::filesystem::last_write_time(std::filesystem::path(folder ? folder : "") / "pulse/native", none);
}

// Whether a sound server has started since the last one was tried. It gets five seconds to find its devices.
bool HasNewServer() {
  constexpr std::chrono::seconds kBeginning{5};
  auto since = ServerSince();
  return since > serverSince && since < std::filesystem::file_time_type::clock::now() - kBeginning;
}

// Returns 0 if there is no loudspeaker.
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
  // Newer versions of SDL keep one connection to the sound server, which breaks when the server ends. So SDL's audio is
  // started again.
  if (server != SoundServer::None && SDL_WasInit(SDL_INIT_AUDIO)) SDL_QuitSubSystem(SDL_INIT_AUDIO);
  if (server == SoundServer::Unready) {
    SDL_SetError("The sound server hangs or has no loudspeaker");
    return 0;
  }
  if (!SDL_WasInit(SDL_INIT_AUDIO) && SDL_InitSubSystem(SDL_INIT_AUDIO)) return 0;
  hasNewDevice = false;  // the loudspeakers that are there by now are tried below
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

// Connecting can take longer than a frame, and half a minute if the server hangs. So it runs on a thread of its own,
// which does not delay the end of the process.
void BeginSearch() {
  std::packaged_task<SDL_AudioDeviceID()> connect([broken = std::exchange(brokenDevice, 0)] {
    if (broken) SDL_CloseAudioDevice(broken);
    return Connect();
  });
  search = connect.get_future();
  std::thread([connect = std::move(connect)]() mutable {
    connect();
    SDL_TLSCleanup();  // frees the error text that SDL keeps for this thread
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
  // While the sound server hangs, it asks for no samples. They are skipped, or it would later get all of them at once.
  constexpr double kHanging = 1;
  if (device && (isAsleep || now - askedAt < kHanging)) return;
  TheMixer().Skip(passed);
  if (device || search.valid() || now < nextTry) return;
  nextTry = now + kPatience;
  // ALSA writes to the log at each failed try, but reports new loudspeakers. So with ALSA only a lost or new
  // loudspeaker or a new sound server is a reason to try again.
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
  skippedUntil = nextTry = Clock::RealTime();
  [[maybe_unused]] static const bool isWatching = [] {
    SDL_InitSubSystem(SDL_INIT_EVENTS);  // keeps the event watch when a failed Connect() ends SDL's audio
    SDL_AddEventWatch(HearOfDevices, nullptr);
    Scenes::AddToFrame(Scenes::Phase::Input, Watch);
    // The game is silent while it is paused.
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
  // SDL waits for a server that hangs. So SDL is closed on a thread of its own, and the process waits at most two
  // seconds.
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
