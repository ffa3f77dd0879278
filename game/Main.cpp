/*
 * Starts the game from the command line and runs it in a window until that ends or, with
 * --picture, without a window until the scene has come to rest and its picture is saved. main()
 * reads the options, Run() sets up the screen, loads the scene and drives the frames, and main()
 * then resets the scenes and closes the display, even after an exception.
 */
#include "engine/platform/Clock.h"
#include "engine/platform/Files.h"
#include "engine/platform/Log.h"
#include "engine/platform/MainThread.h"
#include "engine/platform/Screen.h"
#include "engine/platform/Window.h"
#include "engine/render/Display.h"
#include "engine/scene/Scene.h"
#include "game/core/GameManager.h"

#include <cstdio>
#include <cstdlib>
#include <cstring>
#include <string>

namespace {

constexpr const char* kHelp =
    "kivra [--size WIDTHxHEIGHT] [--picture FILE] [--scene NAME]\n"
    "  --size     the picture's size in pixels; a window fills the screen unless said\n"
    "  --picture  without a window: runs until nothing changes any more, writes what a player would see as a PNG and "
    "ends\n"
    "  --scene    the scene to begin with; FrontendMenu unless said\n";

struct Options {
  // A width of 0 means that no size was given.
  int width = 0, height = 0;
  std::string picture, scene = "FrontendMenu";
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
    // Every option except --help takes a value, so a name in last place is refused before it is
    // looked at.
    if (i + 1 == argc) refuse("An option is unknown or lacks its value.");
    const char* value = argv[++i];
    if (name == "--size") {
      char rest = 0;
      // The %c catches trailing characters: "1280x720" fills two fields, "1280x720p" three, and
      // "1280" one.
      if (std::sscanf(value, "%dx%d%c", &options.width, &options.height, &rest) != 2 || options.width < 16 ||
          options.height < 16 || options.width > 8192 || options.height > 8192) {
        refuse("--size wants two numbers, such as 1280x720.");
      }
    } else if (name == "--picture") {
      options.picture = value;
    } else if (name == "--scene") {
      options.scene = value;
    } else {
      refuse("An option is unknown.");
    }
  }
  return options;
}

// Lets the game run until it has come to rest, which it has after some seconds in which nothing is being loaded.
void RunToRest() {
  constexpr double kQuietSeconds = 3;
  double quietSince = engine::Clock::Time();
  while (engine::Clock::Time() - quietSince < kQuietSeconds) {
    engine::Scenes::RunFrame();
    // Restarts the countdown: if loading was last seen at 4 s, the loop ends at about 7 s.
    if (engine::Scenes::IsLoading()) quietSince = engine::Clock::Time();
    engine::MainThread::WaitAndRunPosted(1.0 / 60);
  }
}

int Run(const Options& options) {
  engine::MainThread::Claim();
  if (options.width > 0) engine::Screen::SetSize(options.width, options.height);
  if (options.picture.empty()) engine::Window::Open("Kivra", options.width, options.height);
  GameManager::MeasureScreen();

  engine::Scenes::Load(options.scene);
  if (!options.picture.empty()) {
    RunToRest();
    engine::Display::SavePicture(options.picture);
    return 0;
  }
  while (!engine::Window::IsEnding()) {
    engine::Scenes::RunFrame();
    engine::Window::Show();
  }
  if (GameManager::SceneMain) GameManager::OnApplicationQuit();
  return 0;
}

}  // namespace

int main(int argc, char** argv) {
  // Stays outside the try block, because a wrong option ends the program before there is anything
  // to close.
  Options options = Read(argc, argv);
  // Remains 1 if Run() throws.
  int result = 1;
  try {
    result = Run(options);
  } catch (const std::exception& e) {
    engine::LogError("{}", e.what());
  }
  engine::Scenes::Reset();
  engine::Display::Close();
  return result;
}
