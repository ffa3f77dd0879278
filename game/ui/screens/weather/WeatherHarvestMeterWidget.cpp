/*
 * Shows the golden seed awards for sun and rain in two grids and follows the tab that the player
 * chooses. Each tab button reports to the function made by WatchTab(), which stores the tab in
 * currentTab and fills the grids again. UpdateCachList() uses currentTab to decide which list
 * supplies the total for the odds and the prize shown in the details.
 */
#include "game/ui/screens/weather/WeatherHarvestMeterWidget.h"

#include "engine/reactive/Scheduler.h"
#include "engine/scene/Declare.h"
#include "engine/widgets/Label.h"
#include "engine/widgets/Panel.h"
#include "game/data/DataManager.h"
#include "game/text/StringUtil.h"
#include "game/ui/framework/UIManager.h"
#include "game/ui/framework/lists/UIReuseGrid.h"
#include "game/ui/screens/draws/PrizeDetails.h"
#include "game/ui/screens/shared/UITabView.h"
#include "schema/design/Ticket.h"

#include <utility>

namespace land {

static const engine::Declares<WeatherHarvestMeterWidget, PopupBaseType1> declaredWeatherHarvestMeterWidget(
    "WeatherHarvestMeterWidget", [](auto& type) {
      using Meter = WeatherHarvestMeterWidget;
      type.Field("uiTabView", &Meter::uiTabView);
      type.Field("sunTabButton", &Meter::sunTabButton);
      type.Field("rainTabButton", &Meter::rainTabButton);
      type.Field("explanationTabButton", &Meter::explanationTabButton);
      type.Field("titleLabel", &Meter::titleLabel);
      type.Field("overviewMessage", &Meter::overviewMessage);
      type.Field("sunSlotGrid", &Meter::sunSlotGrid);
      type.Field("rainSlotGrid", &Meter::rainSlotGrid);
      type.Field("details", &Meter::details);
      type.Operation("OnClickBuy", &Meter::OnClickBuy);
      type.Operation("OnClickClose", &Meter::OnClickClose);
    });

void WeatherHarvestMeterWidget::Start() {
  titleLabel->text = StringUtil::GetUIString("WeatherHarvest_Title");
  overviewMessage->text = StringUtil::GetUIString("WeatherHarvest_Overview");
  SetupViewTransform(object->At("Child"));
  UpdateView();
  // This tab has no grid, so its function only stores the tab and leaves the lists alone.
  WatchTab(*explanationTabButton, State::Explanation, nullptr);
  WatchTab(*sunTabButton, State::Sun, sunSlotGrid.Get());
  WatchTab(*rainTabButton, State::Rain, rainSlotGrid.Get());
}

void WeatherHarvestMeterWidget::WatchTab(UITabButton& button, State state, UIReuseGrid* grid) {
  button.IsOn
      .Subscribe([this, state, list = engine::Ref<UIReuseGrid>(grid)](bool isOn) {
        // Only a tab that turns on writes currentTab, so it does not matter whether the old or the
        // new tab reports first. It must be set before UpdateView(), which reads it.
        if (isOn) currentTab = state;
        if (!list) return;
        list->object->SetActive(isOn);
        if (isOn) UpdateView();
      })
      .EndWith(this);
}

void WeatherHarvestMeterWidget::OnSetupView() {
  onPreOnSetupView.Send();
  UseBackscreen(GetComponent<engine::Panel>(), {}, true);
}

void WeatherHarvestMeterWidget::FocusTabAsync(std::string tabName) {
  // The name is copied because the function runs after this call has returned. EndWith(this) drops
  // the request if the widget goes away first.
  engine::reactive::When(nullptr, [this, tabName] { uiTabView->FocusTab(tabName); }).EndWith(this);
}

void WeatherHarvestMeterWidget::OnClickClose() {
  // The action is emptied before it is called, so it runs once and the next close hides the
  // screen.
  if (auto back = std::exchange(BackToBaseView, {})) return back();
  Hide();
}

void WeatherHarvestMeterWidget::OnClickBuy() {
  Hide();  // otherwise the shop would open behind this screen
  UIManager::Instance().ShowTicketShopWidget(Kivra::Blueprint::TicketShopType::ThemeShop);
}

void WeatherHarvestMeterWidget::UpdateView() { UpdateCachList(); }

void WeatherHarvestMeterWidget::UpdateCachList() {
  const DataManager& game = DataManager::Instance();
  auto inSun = AwardSlotData::ListOf(game.GoldenSeedClearMasterDataID, this);
  auto inRain = AwardSlotData::ListOf(game.GoldenSeedRainyMasterDataID, this);
  // The explanation tab has no list of its own and counts as sun here.
  const auto& shown = currentTab == State::Rain ? inRain : inSun;
  // Both grids share this one total, so the hidden grid is filled with the total of the other
  // list. WatchTab() puts that right by filling both again when its tab turns on.
  _divisionPercent = AwardSlotData::DivisionPercentOf(shown);  // the rows show their odds as a part of this total
  for (auto [grid, awards] : {std::pair(sunSlotGrid.Get(), &inSun), {rainSlotGrid.Get(), &inRain}}) {
    // Hides the parent and not the grid, because WatchTab() switches the grid itself on and off.
    grid->object->Parent()->SetActive(!awards->empty());
    grid->Fill(*awards);
  }
  // Every refill goes back to the first prize, so a choice made through UpdateSelect() is lost
  // when the tab changes.
  details->Choose(shown.empty() ? nullptr : shown.front(), true);
}

void WeatherHarvestMeterWidget::UpdateSelect(AwardSlot& slot) { details->Choose(slot.data, true); }

}  // namespace land
