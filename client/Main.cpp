#include "client/Script.h"
#include "engine/audio/Audio.h"
#include "engine/platform/device/Native.h"
#include "engine/platform/device/Screen.h"
#include "engine/platform/device/Window.h"
#include "engine/platform/files/DataFolderClaim.h"
#include "engine/platform/files/Files.h"
#include "engine/platform/files/Preferences.h"
#include "engine/platform/log/Log.h"
#include "engine/platform/log/LogFile.h"
#include "engine/platform/services/DeepLink.h"
#include "engine/platform/threads/MainThread.h"
#include "engine/platform/time/Clock.h"
#include "engine/render/camera/Display.h"
#include "engine/scene/Scene.h"
#include "game/core/GameManager.h"
#include "game/core/SceneTransitions.h"
#include "game/core/assets/CatchUpLoading.h"
#include "game/core/config/GameConfig.h"
#include "game/core/config/GameSetting.h"
#include "game/net/requests/Awaited.h"
#include "game/text/StringUtil.h"
#include "game/ui/framework/WidgetManager.h"
#include "game/ui/framework/dialogs/SystemMessageWidget.h"
#include "game/ui/framework/manager/RetakePortraits.h"
#include "game/wallet/signin/VembrikSDKManager.h"
#include "sandbox/Sandbox.h"

#include <cstdio>
#include <cstdlib>
#include <optional>
#include <random>
#include <string>
#include <vector>

namespace {

constexpr const char* kHelp =
#include "client/Help.txt"  // ./run --help prints this file, too, as there may be no client yet
    ;

struct Options {
  int width = 1280, height = 720;
  std::string picture, photo, scene = "FrontendMenu";
  std::vector<ScriptStep> steps;
  Sandbox::Options world;
  bool isFresh = false;
};

// Returns an empty optional if `name` is no step or its value is wrong.
std::optional<ScriptStep> ReadStep(std::string_view name, const char* value) {
  using enum ScriptStep::Kind;
  if (name == "--touch") return ScriptStep{.kind = Touch, .button = value};
  float n[4] = {};
  char rest = 0;
  int count = std::sscanf(value, "%f,%f,%f,%f%c", &n[0], &n[1], &n[2], &n[3], &rest);
  if (name == "--wait" && count == 1) return ScriptStep{.kind = Wait, .seconds = n[0]};
  if (name == "--tap" && count == 2) return ScriptStep{.kind = Tap, .from = {n[0], n[1]}};
  if (name == "--hold" && count == 2) return ScriptStep{.kind = Hold, .from = {n[0], n[1]}};
  if (name == "--drag" && count == 4) return ScriptStep{.kind = Drag, .from = {n[0], n[1]}, .to = {n[2], n[3]}};
  return std::nullopt;
}

// Returns the options of the command line. Ends the program if one of them is wrong or asks for help.
Options Read(int argc, char** argv) {
  Options options;
  auto refuse = [](const char* what) {
    std::fprintf(stderr, "%s\n%s", what, kHelp);
    std::exit(2);
  };
  for (int i = 1; i < argc; ++i) {
    std::string_view name = argv[i];
    if (name == "--help") {
      std::fputs(kHelp, stdout);
      std::exit(0);
    }
    if (name == "--fresh") {
      options.isFresh = true;
      continue;
    }
    if (i + 1 == argc) refuse("An option is unknown or lacks its value.");
    const char* value = argv[++i];
    if (name == "--size") {
      char rest = 0;
      if (std::sscanf(value, "%dx%d%c", &options.width, &options.height, &rest) != 2 || options.width < 16 ||
          options.height < 16 || options.width > 8192 || options.height > 8192) {
        refuse("--size wants two numbers, such as 1280x720.");
      }
    } else if (name == "--picture") {
      options.picture = value;
    } else if (auto step = ReadStep(name, value)) {
      options.steps.push_back(*step);
    } else if (name == "--scene") {
      options.scene = value;
    } else if (name == "--world") {
      options.world.Situation = value;
    } else if (name == "--photo") {
      options.photo = engine::Files::Read(value).value_or("");
      if (options.photo.empty()) refuse("--photo wants a file with a picture.");
    } else if (name == "--visitors") {
      int count = 0;
      char rest = 0;
      if (std::sscanf(value, "%d%c", &count, &rest) != 1 || count < 0 || count > 1000) {
        refuse("--visitors wants a number up to 1000.");
      }
      // The visitors replace the world's guests, except for Marlow, who only writes from his own town.
      options.world.Patch =
          R"({"Operators": {"HasCompany": true, "Guests": ["Marlow"], "Visitors": )" + std::to_string(count) + "}}";
    } else {
      refuse("An option is unknown, or its value is wrong.");
    }
  }
  return options;
}

// Starts the servers' stand-in. Without --world, it has the world that was played last; Village at first and for
// pictures.
std::unique_ptr<Sandbox> StartWorld(Sandbox::Options world, bool isPlayed, bool isFresh) {
  const std::string folder = engine::Files::DataFolder() + "/sandbox";
  // These preferences have a file of their own, because the game's preferences are deleted when a wallet is linked.
  engine::Preferences preferences(folder + "/preferences.txt");
  constexpr const char* kPlayedLast = "PlayedLast";
  if (world.Situation.empty()) {
    std::string last = isPlayed ? preferences.GetString(kPlayedLast) : "";
    world.Situation = Sandbox::HasSituation(last) ? last : "Village";
  }
  world.Kept = engine::Files::Join(folder, world.Situation + ".json");
  if (isFresh) engine::Files::Remove(world.Kept);
  auto sandbox = Sandbox::Start(world);
  if (isPlayed) preferences.SetString(kPlayedLast, world.Situation);
  return sandbox;
}

// Called before a picture is saved, because nothing has been drawn until then: makes the portraits, and draws a few
// frames in which the name tags find out who is in sight.
void BeginToDraw() {
  CatchUpLoading();
  if (!engine::Display::OpenOffScreen()) return;
  if (GameManager::IsTownActive()) RetakePortraits();
  for (int frame = 0; frame < 5; ++frame) engine::Scenes::RunFrame();
}

// Plays the steps and saves the picture, also after an error, so that it shows what was in the way. Returns the exit
// code.
int PlayForPicture(const Options& options) {
  int result = 0;
  try {
    PlayScript(options.steps);
    RunToRest(3);
  } catch (const std::runtime_error& e) {
    engine::LogError("{}", e.what());
    result = 1;
  }
  BeginToDraw();
  engine::Display::SavePicture(options.picture);
  return result;
}

// Called when the stored town could not be used: tells the player why the town is a new one.
void TellOfLostTown() {
  WidgetManager::Instance().SysMessagePopup(SystemMessageType::Info, StringUtil::GetUIString("Sandbox_NewTown"), 0, 0,
                                            nullptr, nullptr);
}

int PlayInWindow(const Options& options, bool isTownLost) {
  try {
    PlayScript(options.steps);
  } catch (const std::runtime_error& e) {
    engine::LogError("{}", e.what());  // after a failed step the player plays on by hand
  }
  while (!engine::Window::IsEnding()) {
    engine::Scenes::RunFrame();
    if (isTownLost && GameManager::IsTownActive() && !SceneHelper::FindSceneTransition()) {
      isTownLost = false;
      TellOfLostTown();
    }
  }
  // Makes open screens send the player's last changes, and waits up to a second for the servers' answers.
  engine::Window::TellPaused(true);
  constexpr double kPatience = 1;
  for (double end = engine::Clock::RealTime() + kPatience; engine::Clock::RealTime() < end;) {
    if (!NetworkHelper::IsAnswerAwaited()) break;
    engine::Scenes::RunFrame();
  }
  return 0;
}

// Opens the window. If that fails, the error also tells of --picture, which needs no window.
void OpenWindow(const Options& options) {
  try {
    engine::Window::Open("Kivra", options.width, options.height);
  } catch (const std::runtime_error& e) {
    throw std::runtime_error(std::string(e.what()) + "\n--picture FILE plays without a window, and --help tells how.");
  }
}

int Run(Options options) {
  engine::MainThread::Claim();
  // Created before the preferences, so that the data folder stays claimed until they have been saved for the last time.
  static const engine::DataFolderClaim claim(engine::Files::DataFolder());
  engine::LogToFile(engine::Files::DataFolder() + "/log.txt");
  engine::DeepLink::Letterbox letterbox(engine::Files::DataFolder());
  engine::Screen::SetSize(options.width, options.height);
  if (options.picture.empty()) {
    OpenWindow(options);
    engine::Audio::Open();
  }
  GameManager::MeasureScreen();
  engine::Window::WhenResized(GameManager::MeasureScreen);

  // Without the address of real servers, the game uses their stand-in on this machine.
  GameSetting::Instance();
  std::unique_ptr<Sandbox> sandbox;
  if (GameConfig::Build::EntryMetaUrl.empty()) {
    options.world.Seed = std::random_device()();
    // False with GuestLogin, because a developer can then sign in as any player.
    options.world.IsForOneDevice = !GameSetting::Instance().GuestLogin;
    sandbox = StartWorld(options.world, options.picture.empty(), options.isFresh);
    GameConfig::Build::EntryMetaUrl = sandbox->EntryMetaUrl();
  }

  if (!options.photo.empty()) engine::Native::Pretend({.Photo = options.photo});
  engine::Scenes::Load(options.scene);
  bool isTownLost = sandbox && sandbox->HasBegunAnew();
  int result = options.picture.empty() ? PlayInWindow(options, isTownLost) : PlayForPicture(options);
  claim.BeginToLeave();  // a game that is started from now on waits for this one to end
  if (GameManager::SceneMain) GameManager::OnApplicationQuit();
  return result;
}

}  // namespace

int main(int argc, char** argv) {
  if (argc == 2 && std::string_view(argv[1]).starts_with(GameWallet::VembrikSDKManager::deeplinkUri)) {
    return engine::DeepLink::PassOn(engine::Files::DataFolder(), argv[1]) ? 0 : 1;
  }
  int result = 1;
  try {
    result = Run(Read(argc, argv));
  } catch (const std::exception& e) {
    engine::LogError("{}", e.what());
  }
  engine::Scenes::Reset();
  engine::Audio::Close();
  engine::Window::Close();
  engine::Display::Close();
  return result;
}
