/*
 * Implements three debug tasks and registers each as a console command. One flips the screen's
 * safe area flag, one shows all icons in the HUD's header, and one changes the weather after a
 * countdown. The first affects the second, because the flag decides which of the header's grids
 * are filled. The last two finish their work after the command has returned.
 */
#include "game/console/DebugTasks.h"

#include "engine/platform/time/Clock.h"
#include "engine/scene/SceneObject.h"
#include "engine/widgets/Grid.h"
#include "game/console/ConsoleExecutor.h"
#include "game/core/GameManager.h"
#include "game/core/ScreenInfo.h"
#include "game/core/timers/TimerManager.h"
#include "game/data/DataManager.h"
#include "game/ui/screens/hud/MainHUDWidget.h"
#include "game/ui/screens/hud/parts/MainHUDTopMenu.h"
#include "schema/design/Crop.h"

namespace {

void ShowAllIn(engine::Grid& grid) {
  grid.SetEnabled(true);
  for (engine::SceneObject* child : grid.object->Children()) child->SetActive(true);
  // Comes last, when all children are active and need a place.
  grid.Reposition();
}

void ShowAllOfHeader() {
  MainHUDWidget* hud = MainHUDWidget::Find();
  if (!hud) return;
  const MainHUDTopMenu& menu = *hud->GetTopMenu();
  if (!GameManager::Screen->IsSafeAreaValid) return ShowAllIn(*menu.headerTGrid);
  ShowAllIn(*menu.tGridList);
  // With a valid safe area the icons are nested one level deeper: the list holds rows, and a row
  // can have a grid of its own.
  for (engine::SceneObject* row : menu.tGridList->object->Children()) {
    if (auto* grid = row->GetComponent<engine::Grid>()) ShowAllIn(*grid);
  }
}

class WeatherCountdown final : public engine::Component {
 public:
  void Update() override {
    RemainingTime -= engine::Clock::DeltaTime();
    if (RemainingTime > 0) return;
    using Weather = Kivra::Blueprint::GoldenSeedWeatherType;
    auto& weather = DataManager::Instance().WeatherType;
    // Any weather other than rain turns into rain, not only clear weather.
    weather = weather.Value() == Weather::Rainy ? Weather::Clear : Weather::Rainy;
    // Ends the countdown together with its object, so that the weather is changed once and not
    // again in each later frame.
    object->Destroy();
  }

  // Must be set right after the component is added, since 0 would change the weather at the first
  // update.
  float RemainingTime = 0;
};

// Turns a task, a class with an Execute() that takes no arguments, into a console command.
// Parameters are ignored. The task lives as long as the command, so its members keep their values
// from one run to the next.
template <class Task>
class DebugTaskCommand final : public IConsoleCommand {
 public:
  DebugTaskCommand(std::string name, std::string description)
      : name_(std::move(name)), description_(std::move(description)) {}

  ConsoleCommandResult Execute(const EventParam&) override {
    task_.Execute();
    return ConsoleCommandResult::Succeed;
  }
  CommandCategory GetCategory() const override { return CommandCategory::Hacks; }
  std::string GetCommand() const override { return name_; }
  std::string GetDescription() const override { return description_; }
  std::vector<std::string> GetUsage() const override { return {name_}; }

 private:
  Task task_;
  std::string name_, description_;
};

}  // namespace

void DebugTaskScreenInfoChangeIsSafeAreaValid::Execute() {
  // Changes a copy and then replaces the shared object, so code that still holds the old one keeps
  // seeing the old value.
  auto changed = std::make_shared<ScreenInfo>(*GameManager::Screen);
  changed->IsSafeAreaValid = !changed->IsSafeAreaValid;
  GameManager::Screen = changed;
}

void DebugTaskShowAllHeaderCenterGridIcons::Execute() {
  constexpr double kSeconds = 0.003;
  // The HUD is looked up when the timer fires, so the command succeeds even if there is no HUD.
  TimerManager::Instance().RunAfter(kSeconds, ShowAllOfHeader);
}

void DebugTaskWeatherChangeCountdown::Execute() {
  // Typing the command again restarts the countdown. Two running side by side would change the
  // weather twice, and the second change could undo the first.
  if (countdownObject) countdownObject->DestroyNow();
  countdownObject = engine::SceneObject::New("DebugTaskWeatherChangeCountdown");
  countdownObject->AddComponent<WeatherCountdown>()->RemainingTime = CountdownSeconds;
}

void AddDebugTasks(ConsoleExecutor& executor) {
  executor.Add(std::make_shared<DebugTaskCommand<DebugTaskScreenInfoChangeIsSafeAreaValid>>(
      "Notch", "Gives the screen a notch, or takes it away"));
  executor.Add(std::make_shared<DebugTaskCommand<DebugTaskShowAllHeaderCenterGridIcons>>(
      "AllIcons", "Shows all buttons of the HUD's header"));
  executor.Add(std::make_shared<DebugTaskCommand<DebugTaskWeatherChangeCountdown>>(
      "Weather", "Brings rain in three seconds, or ends it"));
}
