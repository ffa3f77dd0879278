/*
 * Enters a played town and sends console commands through an executor that AddDebugTasks has
 * filled, then looks at the game state that each command should change. The weather depends on the
 * game time passed between commands, while the notch can be checked at once.
 */
#include "engine/widgets/Grid.h"
#include "game/console/ConsoleExecutor.h"
#include "game/console/DebugTasks.h"
#include "game/core/GameManager.h"
#include "game/core/ScreenInfo.h"
#include "game/data/DataManager.h"
#include "game/ui/screens/hud/MainHUDWidget.h"
#include "game/ui/screens/hud/parts/MainHUDTopMenu.h"
#include "schema/design/Crop.h"
#include "tests/support/game/PlayedTown.h"

#include <algorithm>

namespace {

using DebugTasks = PlayedTown;

TEST_F(DebugTasks, ChangeTheWeatherTheNotchAndTheHeader) {
  Enter();
  ConsoleExecutor executor;
  AddDebugTasks(executor);
  auto run = [&executor](const char* command) { executor.Execute(command); };
  auto& weather = DataManager::Instance().WeatherType;
  auto before = weather.Value();
  run("Weather");
  Pass(2);
  run("Weather");  // begins the three seconds until the rain again
  Pass(2);
  // Four seconds have passed since the first command but two since the second, so a countdown that
  // ignored the repetition would already have brought the rain.
  EXPECT_EQ(weather.Value(), before);
  Pass(1.5);
  EXPECT_EQ(weather.Value(), Kivra::Blueprint::GoldenSeedWeatherType::Rainy);
  Picture("rain-on-command");

  bool hadNotch = GameManager::Screen->IsSafeAreaValid;
  run("Notch");
  EXPECT_NE(GameManager::Screen->IsSafeAreaValid, hadNotch);
  // The second Notch undoes the first, which leaves the screen as it was found.
  run("Notch");
  EXPECT_EQ(GameManager::Screen->IsSafeAreaValid, hadNotch);

  run("AllIcons");
  Pass(0.2);
  auto icons = MainHUDWidget::Find()->GetTopMenu()->headerTGrid->object->Children();
  EXPECT_TRUE(std::ranges::all_of(icons, [](auto* icon) { return icon->IsActiveSelf(); }));
  Picture("all-icons");
}

}  // namespace
