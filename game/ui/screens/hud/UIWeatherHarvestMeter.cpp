/*
 * Turns the weather from DataManager into a sun or rain icon and reports clicks on it. OnWeather
 * sets CurrentState, and the subscription made in Start switches the icons from it. A click sends
 * the current state through onClickSubject, which serves outside observers as well as the handler
 * here that opens the weather window.
 */
#include "game/ui/screens/hud/UIWeatherHarvestMeter.h"

#include "engine/scene/Declare.h"
#include "engine/widgets/controls/EventTrigger.h"
#include "game/data/DataManager.h"
#include "game/interaction/work/UIStateCropSeed.h"
#include "game/text/StringUtil.h"
#include "game/ui/framework/UIManager.h"
#include "game/ui/framework/WidgetManager.h"
#include "game/ui/screens/news/LineNotiDropStarWidget.h"
#include "game/ui/screens/weather/WeatherCancelCropGoldenSeedWidget.h"
#include "game/ui/screens/weather/WeatherHarvestMeterWidget.h"
#include "game/world/fields/FarmManager.h"
#include "schema/design/Crop.h"

#include <utility>

namespace land {

static const engine::Declares<UIWeatherHarvestMeter> declaredUIWeatherHarvestMeter(
    "UIWeatherHarvestMeter", [](auto& type) {
      type.Field("sunIcon", &UIWeatherHarvestMeter::sunIcon);
      type.Field("rainIcon", &UIWeatherHarvestMeter::rainIcon);
      type.Field("uiEventTrigger", &UIWeatherHarvestMeter::uiEventTrigger);
    });

// Acts only while the crop seed state is planting and the chosen seed is golden; other sowing goes
// on undisturbed.
static void StopSowingGoldenSeeds() {
  UIManager& ui = UIManager::Instance();
  auto sowing = std::dynamic_pointer_cast<UIStateCropSeed>(ui.GetUIStateBase());
  if (!sowing || !sowing->IsExecutingPlanting || !ui.IsCurrentSeedGolden()) return;
  ui.ChangeToBasicState();
  FarmManager::Instance().HideSelectElements();
  WidgetManager::Instance().Show(land::WeatherCancelCropGoldenSeedWidget::kID);
}

void UIWeatherHarvestMeter::SetActive(bool active) { object->SetActive(active); }

void UIWeatherHarvestMeter::Start() {
  // Drops handlers that are already on the trigger, so that a click sends just one value from
  // here.
  uiEventTrigger->onClick.Clear();
  uiEventTrigger->onClick.Add([this] { onClickSubject.Send(CurrentState.Value()); });
  CurrentState
      .Subscribe([this](State state) {
        sunIcon->SetActive(state == State::Sun);
        rainIcon->SetActive(state == State::Rain);
      })
      .EndWith(this);
  onClickSubject
      .Subscribe([](State) {
        if (UIManager::Instance().HudCanOpenUI()) WidgetManager::Instance().Show(land::WeatherHarvestMeterWidget::kID);
      })
      .EndWith(this);
  DataManager::Instance().WeatherType.Subscribe([this](auto weather) { OnWeather(weather); }).EndWith(this);
}

void UIWeatherHarvestMeter::OnWeather(Kivra::Blueprint::GoldenSeedWeatherType weather) {
  using Weather = Kivra::Blueprint::GoldenSeedWeatherType;
  // The exchange stands first so that the first weather uses up the flag even while the meter is
  // inactive. In the other order, the first change seen after activation would pass without a
  // message.
  if (!std::exchange(isFirstBuild, false) && IsActiveAndEnabled()) {
    auto* notice = WidgetManager::Instance().Show<LineNotiDropStarWidget>();
    if (notice) notice->BuildCustomizeMessage(StringUtil::GetUIString("WeatherHarvest_ShowMessage"), 5);
  }
  StopSowingGoldenSeeds();
  // Any other weather leaves CurrentState and its icon as they were, although sowing has been
  // stopped by then.
  if (weather == Weather::Rainy) ShowRain();
  if (weather == Weather::Clear) ShowSun();
}

}  // namespace land
