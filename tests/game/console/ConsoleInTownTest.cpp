/*
 * Opens the two consoles inside a played town, by the touches and keys a user would make, and
 * checks that they can be read, used and closed. ExpectRows is shared by both tests and goes
 * through two screen shapes, leaving the last one set. The town must have finished loading before
 * anything is touched.
 */
#include "engine/platform/device/Input.h"
#include "engine/platform/device/Screen.h"
#include "game/console/ConsoleManager.h"
#include "game/core/GameManager.h"
#include "game/core/ScreenInfo.h"
#include "game/core/config/GameSetting.h"
#include "game/foundation/Debug.h"
#include "tests/support/game/PlayedTown.h"

namespace {

class ConsoleInTown : public PlayedTown {
 protected:
  // The settings are a singleton and outlive the test, so the flag would otherwise stay on for the
  // tests that follow.
  ~ConsoleInTown() override { GameSetting::Instance().IsGM = false; }

  // Expects the first and the last row of the window to be reachable, on a tablet and on a long phone.
  void ExpectRows(const std::string& window, int rows) {
    for (auto [width, height] : {std::pair{1024, 768}, {1680, 720}}) {
      engine::Screen::SetSize(width, height);
      Pass(0.5);
      for (int row : {0, rows - 1}) {
        engine::SceneObject* line = Find(fmt::format("{}/Lines/{}", window, row));
        EXPECT_TRUE(line && engine::Finger::PointOf(*line)) << row << " of " << window << " at " << width;
      }
      Picture(fmt::format("{}-{}", window, width));
    }
  }
};

TEST_F(ConsoleInTown, ShowsWhatIsLoggedAndTakesCommands) {
  SignInAsGuest();
  GameSetting::Instance().IsGM = true;
  WaitForTown();
  WaitForAnswer("TownLoadFinishedReq");
  Touch("Hack");
  for (int i = 0; i < 50; i++) Core::Debug::Log(Core::Channel::Dev, "What a developer reads, line {}", i);
  DevCon::LogError("Something went wrong, and more is said of it than a tablet has room for in one row: {}",
                   std::string(100, '-'));
  ExpectRows("DevConsole", 30);
  EXPECT_TRUE(IsWritten("line 49"));

  // The command flips this value, so it is compared with its start: changed after the Return key,
  // restored after the Send button.
  bool hadNotch = GameManager::Screen->IsSafeAreaValid;
  Type("notch");
  engine::Input::Press(engine::Input::Key::Return);
  Pass(0.2);
  EXPECT_NE(GameManager::Screen->IsSafeAreaValid, hadNotch);
  Type("notch");  // the input line is still selected
  Touch("DevConsole/Send");
  EXPECT_EQ(GameManager::Screen->IsSafeAreaValid, hadNotch);

  Tap(Find("DevConsole/Close"));
  EXPECT_FALSE(ConsoleManager::Instance().IsOpened());
  Touch("Hack");
  PressBack();  // the first press only deselects the input line
  PressBack();
  EXPECT_FALSE(ConsoleManager::Instance().IsOpened());
}

TEST_F(ConsoleInTown, TellsOfTheGameOnceTheTitleOfTheSettingsWasHeld) {
  Enter();
  WaitForAnswer("TownLoadFinishedReq");
  Touch("MenuBar");
  Touch("A-Setting/BG");
  WaitFor("Setting Widget");
  Pass(1);
  Hold(Find("Setting Widget/Title"), 21);
  WaitFor("GameInfoConsole");
  ExpectRows("GameInfoConsole", 47);
  EXPECT_TRUE(IsWritten("Version=") && IsWritten("DeviceLanguage="));
  Tap(Find("GameInfoConsole/Close"));
  EXPECT_FALSE(Find("GameInfoConsole"));
  EXPECT_TRUE(Find("Setting Widget"));
}

}  // namespace
