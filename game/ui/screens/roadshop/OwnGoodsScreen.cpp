/*
 * Provides the shared part of screens that list the player's goods on a silo tab and a barn tab.
 * Opening the screen or changing the tab ends in ResetLayout, which asks the subclass for the rows
 * through GoodsOfTab and fills the grid. Subclasses build those rows with AddRow, whose handlers
 * lead clicks and presses back to their own overrides. The open tab is kept in currentTabIndex,
 * which Start restores from UIManager and RememberTab stores there.
 */
#include "game/ui/screens/roadshop/OwnGoodsScreen.h"

#include "engine/scene/Declare.h"
#include "engine/widgets/Label.h"
#include "game/data/DataManager.h"
#include "game/data/player/MyAvatarData.h"
#include "game/data/player/StorageStuffData.h"
#include "game/text/Locale.h"
#include "game/text/NumberExtensions.h"
#include "game/text/StringUtil.h"
#include "game/ui/framework/GUIUtil.h"
#include "game/ui/framework/UIManager.h"
#include "game/ui/framework/WidgetManager.h"
#include "game/ui/framework/components/input/LongKeyTrigger.h"
#include "game/ui/framework/lists/UIReuseGrid.h"
#include "game/ui/framework/views/tooltips/TooltipStorageItem.h"
#include "game/ui/screens/shared/SellbyNpcSlot.h"
#include "schema/design/Stuff.h"

using engine::SceneObject;

static const engine::Declares<OwnGoodsScreen, PopupBaseType1> declaredOwnGoodsScreen("OwnGoodsScreen", [](auto& type) {
  type.Field("uiGrid", &OwnGoodsScreen::uiGrid);
  type.Field("tabs", &OwnGoodsScreen::tabs);
  type.Field("rightChildView", &OwnGoodsScreen::rightChildView);
  type.Operation("OnClickTab", &OwnGoodsScreen::OnClickTab);
});

static constexpr std::string_view kGoodsTooltip = TooltipStorageItem::kID;

void OwnGoodsScreen::Start() {
  SetupViewTransform(object->At("Child"));
  currentTabIndex = UIManager::Instance().GetTabIndex(UITabs::RoadShopSell);
}

void OwnGoodsScreen::OnUpdateView() {
  ShowUsage();
  // The tab captions are hidden when the language is English.
  for (SceneObject* tab : tabs->Children()) tab->At("Label")->SetActive(Locale::Current().Lang() != "en");
  GUIUtil::MarkChosen(*tabs, currentTabIndex);
  ResetLayout();
}

void OwnGoodsScreen::ShowUsage() const {
  const MyAvatarData& player = Me();
  // Starts from the total and takes off the goods that CountsAsSeed rejects: of 40 goods with 5
  // rejected, the tab shows 35. Goods without a StuffRef stay in the count, and the capacity is
  // not reduced.
  std::int64_t seeds = player.Seed->TotalCount();
  for (const auto& [id, goods] : player.Seed->Items) {
    if (goods->StuffRef && !CountsAsSeed(*goods->StuffRef)) seeds -= goods->Count();
  }
  auto show = [this](const char* path, std::int64_t count, std::int64_t capacity) {
    tabs->At<engine::Label>(path)->text = ToNumberString(count) + "/" + ToNumberString(capacity);
  };
  show("0/Label2", seeds, player.Seed->Capacity());
  show("1/Label2", player.Stuff->TotalCount(), player.Stuff->Capacity());
}

bool OwnGoodsScreen::CountsAsSeed(const Kivra::Blueprint::Stuff& stuff) const { return stuff.CanDeal(); }

void OwnGoodsScreen::OnClickTab(SceneObject* tab) {
  int index = GUIUtil::NumberOf(*tab);
  // A click on the open tab does nothing, so the list is not filled again.
  if (index == currentTabIndex) return;
  currentTabIndex = index;
  GUIUtil::MarkChosen(*tabs, index);
  ResetLayout();
  // Comes last, so that the subclass finds the new tab index and the new rows in place.
  OnTabChanged();
}

void OwnGoodsScreen::ResetLayout() {
  // The grid is filled first, because IsEmpty judges the rows that it holds.
  uiGrid->Fill(GoodsOfTab());
  auto* empty = uiGrid->object->Parent()->At<engine::Label>("Empty");
  empty->object->SetActive(IsEmpty(uiGrid->Items()));
  empty->text = StringUtil::GetUIString(currentTabIndex == TabIndexSeed ? "Storage_EmptySilo" : "Storage_EmptyBarn");
}

// The handlers can use `this`, because the rows are destroyed with this screen.
void OwnGoodsScreen::AddRow(Rows& rows, std::shared_ptr<StorageStuffItemData> goods) {
  // The size before the row is added serves as its index, so the first row gets 0 and the index
  // matches its place in `rows`.
  rows.push_back(std::make_shared<RoadShopSellCellData>(
      static_cast<int>(rows.size()), std::move(goods), [this](SceneObject* row) { OnClickItemSlot(row); },
      [this](SceneObject* row) { OnPressItemSlot(row); }, [this] { OnReleaseItemSlot(); }));
}

void OwnGoodsScreen::ShowTooltip(SceneObject* row, bool showsCount) {
  // Hides a tooltip that may still belong to another row before showing it for this one.
  WidgetManager::Instance().Hide(kGoodsTooltip);
  auto* tooltip = WidgetManager::Instance().Show<TooltipStorageItem>(kGoodsTooltip);
  if (!tooltip) return;
  // The row must carry a SellbyNpcSlot, which knows the ID of its goods.
  std::int32_t id = row->GetComponent<SellbyNpcSlot>()->seletedRefId;
  showsCount ? tooltip->UpdateView(id, row, StorageType::Stuff, false)
             : tooltip->UpdateViewHideCount(id, row, StorageType::Stuff, false);
}

// Not called by this base class, so a subclass has to call it if the tab is to be open again next
// time.
void OwnGoodsScreen::RememberTab() const { UIManager::Instance().SetTabIndex(UITabs::RoadShopSell, currentTabIndex); }

void OwnGoodsScreen::SetRange(SceneObject* minus, SceneObject* plus, std::int64_t least, std::int64_t most,
                              const Core::Action<>& onStep) {
  for (SceneObject* button : {minus, plus}) {
    auto* trigger = button->GetComponent<LongKeyTrigger>();
    // The upper limit is passed before the lower one, the reverse of the order in SetRange. The
    // first argument tells the button that counts up from the one that counts down, and both move
    // by 1.
    trigger->SetDefaultValue(button == plus, most, least, 1);
    trigger->SetCallback(onStep);
  }
}
