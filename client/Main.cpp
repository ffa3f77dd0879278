#include "engine/audio/Audio.h"
#include "engine/physics/ColliderBase.h"
#include "engine/platform/Clock.h"
#include "engine/platform/Files.h"
#include "engine/platform/Input.h"
#include "engine/platform/Log.h"
#include "engine/platform/MainThread.h"
#include "engine/platform/Screen.h"
#include "engine/platform/Window.h"
#include "engine/render/Camera.h"
#include "engine/render/Display.h"
#include "engine/scene/Scene.h"
#include "engine/widgets/WidgetWorld.h"
#include "engine/widgets/controls/Button.h"
#include "engine/widgets/touch/EventCamera.h"
#include "engine/widgets/touch/InterfaceInput.h"
#include "game/core/GameManager.h"
#include "game/core/SceneTransitions.h"
#include "game/core/config/GameConfig.h"
#include "game/core/config/GameSetting.h"
#include "sandbox/Sandbox.h"

#include <cstdio>
#include <cstdlib>
#include <cstring>
#include <deque>
#include <string>

namespace {

constexpr const char* kHelp =
    "kivra [--size WIDTHxHEIGHT] [--picture FILE] [--touch BUTTON]... [--scene NAME]\n"
    "      [--world SITUATION] [--visitors COUNT] [--fresh]\n"
    "  --size     the picture's size in pixels; a window fills the screen unless said\n"
    "  --picture  without a window: runs until nothing changes any more, writes what a player would see as a PNG and "
    "ends\n"
    "  --touch    touches the button of that name as soon as it is seen; several are touched one after the other\n"
    "  --scene    the scene to begin with; FrontendMenu unless said\n"
    "When it plays against the small world on this machine, which is kept from one start to the next:\n"
    "  --world    Village unless said; Newcomer begins without an avatar, BigTown has 2,000 things\n"
    "  --visitors how many come by\n"
    "  --fresh    forgets what was kept of that world\n";

struct Options {
  int width = 0, height = 0;
  std::string picture, scene = "FrontendMenu";
  std::deque<std::string> touches;
  Sandbox::Options world{.Situation = "Village"};
  bool isFresh = false;
};

// Ends the program when an option is wrong or asks for help.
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
    } else if (name == "--touch") {
      options.touches.push_back(value);
    } else if (name == "--scene") {
      options.scene = value;
    } else if (name == "--world") {
      options.world.Situation = value;
    } else if (name == "--visitors") {
      int count = 0;
      char rest = 0;
      if (std::sscanf(value, "%d%c", &count, &rest) != 1 || count < 0 || count > 1000) {
        refuse("--visitors wants a number up to 1000.");
      }
      options.world.Patch = R"({"Operators": {"Visitors": )" + std::to_string(count) + "}}";
    } else {
      refuse("An option is unknown.");
    }
  }
  return options;
}

// Where a finger would touch the button of that name. Nothing while none is seen or something covers it.
std::optional<engine::Vector2> FindButton(const std::string& name) {
  engine::SceneObject* button = engine::Scenes::Find(name);
  auto* collider = button ? button->GetComponent<engine::ColliderBase>() : nullptr;
  if (!collider) return std::nullopt;
  for (engine::EventCamera* one : engine::EventCamera::All()) {
    engine::Vector2 place = one->Camera()->WorldToScreen(collider->WorldBounds().center).XY();
    if (engine::InterfaceInput::ObjectAt(place) == button) return place;
  }
  return std::nullopt;
}

// Plays for the player: touches the next button on the list, once it is there and stands still, and lets go in the next
// frame.
void Touch(std::deque<std::string>& buttons) {
  static bool isDown = false;
  static std::optional<engine::Vector2> lastPlace;
  if (std::exchange(isDown, false)) return engine::Input::TouchUp(0);
  if (buttons.empty()) return;
  auto place = FindButton(buttons.front());
  if (std::exchange(lastPlace, place) != place || !place) return;
  engine::Input::TouchDown(0, *place);
  isDown = true;
  buttons.pop_front();
}

// Lets the game run until it has come to rest, which it has after some seconds in which nothing is being loaded or
// touched.
void RunToRest(std::deque<std::string>& touches) {
  constexpr double kQuietSeconds = 3, kPatience = 60;
  double start = engine::Clock::RealTime(), quietSince = start;
  while (engine::Clock::RealTime() - quietSince < kQuietSeconds) {
    Touch(touches);
    engine::Scenes::RunFrame();
    bool isOnTheWay = engine::Scenes::IsLoading() || SceneHelper::FindSceneTransition();
    if (isOnTheWay || !touches.empty()) quietSince = engine::Clock::RealTime();
    if (engine::Clock::RealTime() - start > kPatience) {
      engine::LogError("There is no rest, or no button \"{}\".", touches.empty() ? "" : touches.front());
      break;
    }
    engine::MainThread::WaitAndRunPosted(1.0 / 60);
  }
}

int Run(Options options) {
  engine::MainThread::Claim();
  if (options.width > 0) engine::Screen::SetSize(options.width, options.height);
  if (options.picture.empty()) {
    engine::Window::Open("Kivra", options.width, options.height);
    engine::Audio::Open();
  }
  GameManager::MeasureScreen();
  engine::Window::WhenResized(GameManager::MeasureScreen);

  // Without operators of its own it plays against a small world on this machine.
  GameSetting::Instance();
  std::unique_ptr<Sandbox> sandbox;
  if (GameConfig::Build::EntryMetaUrl.empty()) {
    options.world.Kept =
        engine::Files::Join(engine::Files::DataFolder() + "/sandbox", options.world.Situation + ".json");
    if (options.isFresh) engine::Files::Remove(options.world.Kept);
    sandbox = Sandbox::Start(options.world);
    GameConfig::Build::EntryMetaUrl = sandbox->EntryMetaUrl();
  }

  engine::Scenes::Load(options.scene);
  if (!options.picture.empty()) {
    RunToRest(options.touches);
    engine::Display::SavePicture(options.picture);
  }
  while (options.picture.empty() && !engine::Window::IsEnding()) {
    Touch(options.touches);
    engine::Scenes::RunFrame();
  }
  if (GameManager::SceneMain) GameManager::OnApplicationQuit();
  return 0;
}

}  // namespace

int main(int argc, char** argv) {
  Options options = Read(argc, argv);
  int result = 1;
  try {
    result = Run(std::move(options));
  } catch (const std::exception& e) {
    engine::LogError("{}", e.what());
  }
  engine::Scenes::Reset();
  engine::Audio::Close();
  engine::Window::Close();
  engine::Display::Close();
  return result;
}
