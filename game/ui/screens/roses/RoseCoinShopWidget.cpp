/*
 * Builds the rose shop: it picks the offers open to the player, groups them by category and gives
 * each category a tab. OnSetupView does this in a fixed order, since the tabs come from the groups
 * and choosing a tab needs its object to exist. UpdateTab then fills the list of slots, at first
 * for the first category and later for the tab that is clicked. Tabs are found again by their
 * name, which is the category number.
 */
#include "game/ui/screens/roses/RoseCoinShopWidget.h"

#include "engine/scene/Declare.h"
#include "engine/scene/Template.h"
#include "engine/widgets/Grid.h"
#include "engine/widgets/Label.h"
#include "engine/widgets/Panel.h"
#include "engine/widgets/controls/EventTrigger.h"
#include "game/data/DataManager.h"
#include "game/data/events/RoseItemEventData.h"
#include "game/data/player/MyAvatarData.h"
#include "game/data/player/StorageTicketData.h"
#include "game/foundation/ServerTime.h"
#include "game/text/NumberExtensions.h"
#include "game/text/StringUtil.h"
#include "game/ui/framework/lists/UIReuseGrid.h"
#include "game/ui/screens/roses/RoseCoinShopSlot.h"
#include "game/ui/screens/roses/RoseInfoWidget.h"
#include "schema/wire/RoseEvent.h"

#include <algorithm>

static const engine::Declares<RoseCoinShopWidget, PopupBaseType1> declaredRoseCoinShopWidget(
    "RoseCoinShopWidget", [](auto& type) {
      type.Field("tabPrefab", &RoseCoinShopWidget::tabPrefab);
      type.Operation("OnClickClose", &RoseCoinShopWidget::OnClickClose);
      type.Operation("OnNavigateBack", &RoseCoinShopWidget::OnClickClose);
    });

void RoseCoinShopWidget::Start() { SetupViewTransform(object->At("DRT")); }

void RoseCoinShopWidget::OnSetupView() {
  UseBackscreen(GetComponent<engine::Panel>(), {}, true);
  // The balance is redrawn on each change of the tickets, so a purchase shows up here without the
  // slot having to tell the shop.
  Me().Ticket->FxChangedAt.Subscribe([this] { UpdateRoseCoin(); }).EndWith(this);
  SortEvents();
  tabGrid = viewTransform->At<engine::Grid>("tab_panel/tabs");
  for (const auto& [category, offers] : events) AddTab(category);
  tabGrid->Reposition();
  viewTransform->At("empty")->SetActive(events.empty());
  // Needs the tabs made above, as SetTabActive looks them up. Without offers there is no tab to
  // choose, and the "empty" object is shown instead.
  if (!events.empty()) UpdateTab(events.begin()->first);
}

void RoseCoinShopWidget::UpdateRoseCoin() const {
  std::int32_t roses = Me().Ticket->GetCount(RoseInfoWidget::redRoseTicketRef);
  object->At<engine::Label>("DRT/coin/value")->text = ToNumberString(roses);
}

// Groups the offers that the player can buy now by category. Leaves out those that end within a minute.
void RoseCoinShopWidget::SortEvents() {
  const MyAvatarData& me = Me();
  engine::DateTime now = ServerNow();
  auto offers = me.RoseItemEvents;
  // Sorts a copy, so the player's own list keeps its order. Sorting before grouping puts every
  // category in order at once, and offers with equal Sort values stay as they were.
  std::ranges::stable_sort(offers, {}, [](const auto& offer) { return offer->Info->Sort(); });
  for (const auto& offer : offers) {
    const Kivra::RoseItemEvent& info = *offer->Info;
    // An offer that ends at 12:00 is still listed at 11:58 but not from 11:59 on. A player whose
    // level equals the limit may see it.
    bool isOpen = info.StartAt() < now && now < info.EndAt().AddMinutes(-1) && me.Level >= info.LevLimit();
    if (isOpen) events[info.ShopCategory()].push_back(offer);
  }
}

void RoseCoinShopWidget::AddTab(int category) {
  auto* tab = engine::SceneObject::Instantiate(tabPrefab->Root(), tabGrid->object);
  // SetTabActive searches for this name, so it must be set before the call at the end.
  tab->SetName(std::to_string(category));
  for (const char* look : {"on", "off"}) {
    tab->At(look)->At<engine::Label>("label")->text =
        StringUtil::GetUIString("rosecoinshop_tab" + std::to_string(category));
  }
  // The click belongs to the "off" look alone, which is hidden on the chosen tab, so the open tab
  // does not load itself again.
  tab->At<engine::EventTrigger>("off")->onClick.Add([this, category] { UpdateTab(category); });
  SetTabActive(category, false);
}

void RoseCoinShopWidget::UpdateTab(int category) {
  std::vector<std::shared_ptr<RoseCoinShopCellData>> cells;
  for (const auto& offer : events[category]) {
    // Brings the count up to date before the slots are filled, so that they start from the present
    // number.
    offer->UpdateBuyCount();
    cells.push_back(std::make_shared<RoseCoinShopCellData>(static_cast<int>(cells.size()), offer));
  }
  viewTransform->At<UIReuseGrid>("panel/View/Rows")->Fill(cells);
  // No tab is chosen at first, which a negative index marks. The old tab is switched off before
  // the new one goes on; the other way round, choosing the same category twice would leave it off.
  if (currentTabIndex >= 0) SetTabActive(currentTabIndex, false);
  SetTabActive(category, true);
  currentTabIndex = category;
}

void RoseCoinShopWidget::SetTabActive(int category, bool isOn) const {
  auto* tab = tabGrid->object->At(std::to_string(category));
  tab->At("on")->SetActive(isOn);
  tab->At("off")->SetActive(!isOn);
}

void RoseCoinShopWidget::OnClickClose() {
  // A click while the shop is not expanded is ignored, so Hide is not started from a half-open
  // view.
  if (IsExpanded()) Hide();
}
