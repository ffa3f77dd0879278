#include "game/ui/screens/weather/WeatherHarvestMeterWidget.h"

#include "engine/reactive/Scheduler.h"
#include "engine/scene/Declare.h"
#include "engine/widgets/Grid.h"
#include "engine/widgets/Label.h"
#include "engine/widgets/Panel.h"
#include "engine/widgets/Sprite.h"
#include "game/characters/looks/EquipmentSocket.h"
#include "game/data/DataManager.h"
#include "game/design/BlueprintExtensions.h"
#include "game/design/BlueprintStorage.h"
#include "game/text/StringUtil.h"
#include "game/ui/framework/GUIUtil.h"
#include "game/ui/framework/UIManager.h"
#include "game/ui/framework/lists/UIReuseGrid.h"
#include "game/ui/screens/shared/UITabView.h"
#include "game/ui/screens/shop/GachaController.h"
#include "schema/design/Clothing.h"
#include "schema/design/Event.h"
#include "schema/design/Furniture.h"
#include "schema/design/Gacha.h"
#include "schema/design/Stuff.h"
#include "schema/design/Ticket.h"
#include "schema/text/Item.h"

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
      type.Field("proportion", &Meter::proportion);
      type.Field("addCount", &Meter::addCount);
      type.Field("desc", &Meter::desc);
      type.Field("sunSlotGrid", &Meter::sunSlotGrid);
      type.Field("rainSlotGrid", &Meter::rainSlotGrid);
      type.Field("selectItemPreview", &Meter::selectItemPreview);
      type.Field("socketTagRoot", &Meter::socketTagRoot);
      type.Operation("OnClickBuy", &Meter::OnClickBuy);
      type.Operation("OnClickClose", &Meter::OnClickClose);
    });

void WeatherHarvestMeterWidget::Start() {
  titleLabel->text = StringUtil::GetUIString("WeatherHarvest_Title");
  overviewMessage->text = StringUtil::GetUIString("WeatherHarvest_Overview");
  SetupViewTransform(object->At("Child"));
  UpdateView();
  WatchTab(*explanationTabButton, State::Explanation, nullptr);
  WatchTab(*sunTabButton, State::Sun, sunSlotGrid.Get());
  WatchTab(*rainTabButton, State::Rain, rainSlotGrid.Get());
}

void WeatherHarvestMeterWidget::WatchTab(UITabButton& button, State state, UIReuseGrid* grid) {
  button.IsOn
      .Subscribe([this, state, list = engine::Ref<UIReuseGrid>(grid)](bool isOn) {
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
  engine::reactive::When(nullptr, [this, tabName] { uiTabView->FocusTab(tabName); }).EndWith(this);
}

void WeatherHarvestMeterWidget::OnClickClose() {
  if (auto back = std::exchange(BackToBaseView, {})) return back();
  Hide();
}

void WeatherHarvestMeterWidget::OnClickBuy() {
  UIManager::Instance().ShowTicketShopWidget(Kivra::Blueprint::TicketShopType::ThemeShop);
}

void WeatherHarvestMeterWidget::UpdateView() {
  UpdateCachList();
  Select(selectAwardSlotData);
}

void WeatherHarvestMeterWidget::UpdateCachList() {
  const DataManager& game = DataManager::Instance();
  std::int64_t inSun = Fill(*sunSlotGrid, game.GoldenSeedClearMasterDataID);
  std::int64_t inRain = Fill(*rainSlotGrid, game.GoldenSeedRainyMasterDataID);
  bool isRain = currentTab == State::Rain;
  _divisionPercent = static_cast<float>(isRain ? inRain : inSun) / 100;  // the rows tell their part of it
  for (UIReuseGrid* grid : {sunSlotGrid.Get(), rainSlotGrid.Get()}) grid->ShowList();
  selectAwardSlotData = std::static_pointer_cast<AwardSlotData>((isRain ? rainSlotGrid : sunSlotGrid)->GetItem(0));
}

std::int64_t WeatherHarvestMeterWidget::Fill(UIReuseGrid& grid, std::int32_t cardID) {
  auto contents = GachaController::GetCardBagContents(cardID);
  grid.object->Parent()->SetActive(!contents.empty());
  grid.EmptyList();
  std::int64_t sum = 0;
  for (const auto& content : contents) {
    auto entry = std::make_shared<AwardSlotData>(content->ID(), grid.Items().empty(), this);
    entry->Index = static_cast<int>(grid.Items().size());
    grid.AddItem(entry, false);
    sum += content->Probability();
  }
  return sum;
}

void WeatherHarvestMeterWidget::Select(std::shared_ptr<AwardSlotData> entry) {
  if (selectAwardSlotData) selectAwardSlotData->Select(false);
  selectAwardSlotData = entry;
  selectItemPreview->SetActive(entry != nullptr);
  socketTagRoot->SetActive(false);
  for (engine::Label* label : {desc.Get(), addCount.Get(), proportion.Get()}) label->text = "";
  if (!entry) return;
  entry->Select(true);
  GachaController::SetAwardItem(selectItemPreview.Get(), *entry->cardBagContent, true);
  ShowDetails(*entry->cardBagContent);
  proportion->text = entry->ChanceText();
}

void WeatherHarvestMeterWidget::ShowDetails(const Kivra::Blueprint::CardBagContent& content) {
  using Kivra::Blueprint::ContentType;
  const BlueprintTables& tables = BlueprintStorage::Instance().Tables;
  std::int32_t id = content.ArticleID(), points = 0;
  if (content.ContentType() == ContentType::Stuff) {
    desc->text = BlueprintExtensions::L10N(tables.Stuff->Item(id))->Desc();
  } else if (content.ContentType() == ContentType::Ticket) {
    desc->text = BlueprintExtensions::L10N(tables.Ticket->Item(id))->Desc();
  } else if (content.ContentType() == ContentType::Furniture) {
    if (auto furniture = tables.Furniture->Item(id)) points = furniture->InteriorPoint();
  } else if (auto equipment = GachaController::EquipmentOf(content)) {
    points = equipment->Prosperity();
    socketTagRoot->SetActive(true);
    const auto& sockets = equipment->Sockets();
    auto tags = GUIUtil::CreateItem<engine::Sprite>(socketTagRoot.Get(), static_cast<int>(sockets.size()), true);
    for (std::size_t i = 0; i < tags.size(); i++) {
      tags[i]->spriteName = GUIUtil::GetEquipmentSocketSpriteName1(EquipmentExtensionMethods::ToSocket(sockets[i]));
    }
    socketTagRoot->GetComponent<engine::Grid>()->Reposition();
  }
  addCount->text = std::to_string(points);
}

}  // namespace land
