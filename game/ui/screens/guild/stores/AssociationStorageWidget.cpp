/*
 * Shows either the guild's goods or the player's own, one tab at a time, and sends gifts from the
 * player to the guild. `assStorageState` and `currentTabIndex` together decide which store is read
 * and which grid is filled, so both must be set before UpdateItemView() runs. Rows are built anew
 * at each redraw, and the chosen one is carried over by its `RefID`. A gift runs from
 * UpdatePackageItem() through the amount chooser to OnClickSave(), and EndOperation() ends the
 * wait.
 */
#include "game/ui/screens/guild/stores/AssociationStorageWidget.h"

#include "engine/scene/Declare.h"
#include "engine/scene/Guarded.h"
#include "engine/widgets/Grid.h"
#include "engine/widgets/Label.h"
#include "engine/widgets/TextureWidget.h"
#include "game/core/assets/ResourceHelper.h"
#include "game/data/DataManager.h"
#include "game/data/player/MyAvatarData.h"
#include "game/data/player/StorageStuffData.h"
#include "game/data/social/AssoicationData.h"
#include "game/design/BlueprintExtensions.h"
#include "game/design/BlueprintStorage.h"
#include "game/net/requests/AssociationRequests.h"
#include "game/text/Locale.h"
#include "game/text/StringUtil.h"
#include "game/ui/framework/GUIUtil.h"
#include "game/ui/framework/UIManager.h"
#include "game/ui/framework/WidgetManager.h"
#include "game/ui/framework/views/tooltips/TooltipStorageItem.h"
#include "game/ui/screens/guild/GuildScreens.h"
#include "game/ui/screens/guild/records/GuildDonateRecordWidget.h"
#include "game/ui/screens/guild/stores/AmountChooser.h"
#include "game/ui/screens/guild/stores/AssStorageItemSlot.h"
#include "game/ui/screens/guild/stores/FetchWidget.h"
#include "game/ui/screens/storage/StorageWidget.h"
#include "schema/design/Stuff.h"
#include "schema/text/Item.h"
#include "schema/wire/Association.h"
#include "schema/wire/WareHouse.h"

#include <algorithm>
#include <utility>

static const engine::Declares<AssociationStorageWidget, PopupBaseType1> declaredAssociationStorageWidget(
    "AssociationStorageWidget", [](auto& type) {
      type.Field("tabs", &AssociationStorageWidget::tabs);
      type.Field("UIGridFetch", &AssociationStorageWidget::UIGridFetch);
      type.Field("UIGridSave", &AssociationStorageWidget::UIGridSave);
      type.Field("packageSelectItem", &AssociationStorageWidget::packageSelectItem);
      type.Field("seedStorageUsage", &AssociationStorageWidget::seedStorageUsage);
      type.Field("stuffStorageUsage", &AssociationStorageWidget::stuffStorageUsage);
      type.Field("amount", &AssociationStorageWidget::amount);
      type.Operation("OnClickTab", &AssociationStorageWidget::OnClickTab);
      type.Operation("OnClickToSave", &AssociationStorageWidget::OnClickToSave);
      type.Operation("OnClickSave", &AssociationStorageWidget::OnClickSave);
      type.Operation("OnClickInquire", &AssociationStorageWidget::OnClickInquire);
      type.Operation("OnClickClose", &AssociationStorageWidget::OnClickClose);
      type.Operation("OnNavigateBack", &AssociationStorageWidget::OnClickClose);
    });

using Kivra::AssociationPermission;

void AssociationStorageWidget::Open() {
  UIManager::Instance().ChangeToGUIView<AssociationStorageWidget>(
      [](AssociationStorageWidget& screen) { screen.isSeed = true; });
}

void AssociationStorageWidget::Start() {
  // `isSeed` picks the first tab. The two permissions are stored here, and Rows() and
  // ChangeState() use these copies, while the right to query the records is asked for at each
  // ChangeState().
  currentTabIndex = isSeed ? TabIndexSeed : TabIndexStuff;
  isTake = Guild().IsPermission(AssociationPermission::Take);
  isStore = Guild().IsPermission(AssociationPermission::Store);
  SetupViewTransform(object->At("Child"));
}

void AssociationStorageWidget::OnUpdateView() {
  // Makes a handler that redraws when the changed store is the one on view. News of the player's
  // own stores, for instance, is ignored while the guild's goods are shown. The list keeps its
  // place.
  auto redraw = [this](AssStorageState whose) {
    return [this, whose] {
      if (assStorageState == whose) UpdateItemView(UIReuseGrid::Place::Kept);
    };
  };
  const MyAvatarData& player = Me();
  // The first value of each of these three is skipped, since ChangeState() below draws the whole
  // view anyway.
  Guild().StoresChangedAt.Skip(1).Subscribe(redraw(AssStorageState::Fetch)).EndWith(whileShown);
  player.Seed->ChangedAt.Skip(1).Subscribe(redraw(AssStorageState::Save)).EndWith(whileShown);
  player.Stuff->ChangedAt.Skip(1).Subscribe(redraw(AssStorageState::Save)).EndWith(whileShown);
  // The result is not looked at: success and failure both end the wait. EndOperation() returns at
  // once if no gift is waiting, so an operation that was not started here changes nothing.
  Guild().StoreOperationEnded.Subscribe([this](bool) { EndOperation(); }).EndWith(whileShown);
  ChangeState(assStorageState);
}

// Stores the state first, because SetTabActivate() at the end reaches StoreOf() and CurrGrid(),
// which both read it. Entering a state drops the chosen goods and shows the list from its start.
void AssociationStorageWidget::ChangeState(AssStorageState state) {
  assStorageState = state;
  bool saves = state == AssStorageState::Save;
  engine::SceneObject* bar = viewTransform->At("BtnPanel");
  bar->SetActive(!saves);
  bar->At("BtnInquire")->SetActive(Guild().IsPermission(AssociationPermission::QueryStore));
  bar->At("BtnSave")->SetActive(isStore);
  // Has to follow the SetActive() calls, so that the layout takes account of the buttons that are
  // now hidden.
  bar->GetComponent<engine::Grid>()->Reposition();
  UIGridSave->object->Parent()->SetActive(saves);
  UIGridFetch->object->Parent()->SetActive(!saves);
  packageSelectItem->SetActive(saves);
  for (engine::SceneObject* tab : tabs->Children()) tab->At("Label")->SetActive(Locale::Current().Lang() != "en");
  tabs->GetComponent<engine::Grid>()->Reposition();
  SetTabActivate(currentTabIndex);
}

void AssociationStorageWidget::OnClickTab(engine::SceneObject* tab) {
  int index = tab->Name() == "0" ? TabIndexSeed : TabIndexStuff;
  // A touch on the open tab is ignored; otherwise it would drop the chosen goods and move the list
  // back to its start.
  if (index != currentTabIndex) SetTabActivate(index);
}

void AssociationStorageWidget::SetTabActivate(int index) {
  currentTabIndex = index;
  GUIUtil::MarkChosen(*tabs, index);
  // Cleared before the redraw, or UpdateItemView() would look for goods of the former tab or state
  // among the new rows.
  packageSlotData = nullptr;
  UpdateItemView(UIReuseGrid::Place::Start);
}

// ---- The goods in the store

UIReuseGrid& AssociationStorageWidget::CurrGrid() const {
  return assStorageState == AssStorageState::Save ? *UIGridSave : *UIGridFetch;
}

// Returns a reference to the live store, not a copy: the player's own in the Save state, the
// guild's in the Fetch state.
const StorageStuffData& AssociationStorageWidget::StoreOf(int tab) const {
  const MyAvatarData& player = Me();
  if (assStorageState == AssStorageState::Save) return tab == TabIndexSeed ? *player.Seed : *player.Stuff;
  return tab == TabIndexSeed ? *Guild().AssSilo : *Guild().AssBarn;
}

void AssociationStorageWidget::UpdateItemView(UIReuseGrid::Place place) {
  UpdateStorageUsage();
  auto rows = Rows();
  // Keeps the chosen goods selected while there are any left.
  if (auto chosen = std::exchange(packageSlotData, nullptr)) {
    // The former row is not part of the new list, so its successor is found by `RefID` and takes
    // over the mark and the amount. If 5 of 8 were chosen and 3 are left, the amount becomes 3. If
    // the goods are gone, `packageSlotData` stays null and nothing is selected.
    auto same = std::ranges::find(rows, chosen->RefID, [](const auto& row) { return row->RefID; });
    if (same != rows.end()) {
      packageSlotData = *same;
      packageSlotData->isSelected = true;
      packageSlotData->UsedCount = std::min(chosen->UsedCount, packageSlotData->TotalCount);
    }
  }
  CurrGrid().Fill(rows, place);
  auto* empty = CurrGrid().object->Parent()->At<engine::Label>("Empty");
  empty->object->SetActive(rows.empty());
  empty->text = StringUtil::GetUIString(currentTabIndex == TabIndexSeed ? "Storage_EmptySilo" : "Storage_EmptyBarn");
  // Has to come after the search above, as it hands the new row to the amount chooser. With the
  // old row, the buttons would change an object that OnClickSave() no longer reads.
  if (assStorageState == AssStorageState::Save) ShowSelected();
}

void AssociationStorageWidget::UpdateStorageUsage() const {
  // Both labels are written whichever tab is open. The player's stores show their capacity too,
  // the guild's just the count.
  for (auto [tab, label] : {std::pair(TabIndexSeed, seedStorageUsage), std::pair(TabIndexStuff, stuffStorageUsage)}) {
    const StorageStuffData& store = StoreOf(tab);
    label->text = assStorageState == AssStorageState::Save
                      ? StorageWidget::UsageText(store.TotalCount(), store.Capacity())
                      : std::to_string(store.TotalCount());
  }
}

std::vector<std::shared_ptr<AssStorageItemData>> AssociationStorageWidget::Rows() const {
  auto type = currentTabIndex == TabIndexSeed ? StorageType::Crop : StorageType::Stuff;
  std::vector<std::shared_ptr<AssStorageItemData>> rows;
  for (const auto& [id, item] : StoreOf(currentTabIndex).Items) {
    // Leaves out goods without a design entry, goods that cannot be dealt and those with none in
    // stock. A store can therefore show the "Empty" text while its total is above 0.
    if (!item->StuffRef || !item->StuffRef->CanDeal() || item->Count() < 1) continue;
    // The last argument becomes `PackageMode`, by which a slot knows that a touch chooses goods to
    // give. It is checked before `isTake`, so `isTake` has no effect on the player's own goods.
    auto row = std::make_shared<AssStorageItemData>(id, 0, item->StuffRef->Name(), 0, item->Count(), type,
                                                    assStorageState == AssStorageState::Save);
    row->isTake = isTake;
    rows.push_back(std::move(row));
  }
  return rows;
}

void AssociationStorageWidget::ShowTooltip(engine::SceneObject* slot, std::int32_t refId, StorageType type) {
  // Hides a tooltip that may still be open for other goods before showing the new one. Show() can
  // return null, hence the check.
  WidgetManager::Instance().Hide(TooltipStorageItem::kID);
  auto* tooltip = WidgetManager::Instance().Show<TooltipStorageItem>();
  if (tooltip) tooltip->UpdateViewHideCount(refId, slot, type, true);
}

void AssociationStorageWidget::OnClickShowFetch(const std::shared_ptr<AssStorageItemData>& goods) {
  if (IsExpanded()) FetchWidget::Open(goods);
}

// ---- Giving goods to the guild

void AssociationStorageWidget::OnClickToSave() {
  if (IsExpanded()) ChangeState(AssStorageState::Save);
}

void AssociationStorageWidget::UpdatePackageItem(const std::shared_ptr<AssStorageItemData>& goods) {
  // The choice is frozen while a gift waits for its answer.
  if (isOperation) return;
  auto former = std::exchange(packageSlotData, goods);
  // The old mark is removed before the new one is set. If the same goods are touched twice,
  // `former` and `goods` are one object, and the reverse order would leave it unmarked.
  if (former) former->isSelected = false;
  goods->isSelected = true;
  CurrGrid().UpdateAll();
  ShowSelected();
}

// Shows the hint "Desc" while nothing is chosen, else the name, icon and amount of the goods. The
// chooser gets the row itself, so the amount set there is the `UsedCount` that OnClickSave()
// sends.
void AssociationStorageWidget::ShowSelected() const {
  packageSelectItem->At("Desc")->SetActive(!packageSlotData);
  engine::SceneObject* item = packageSelectItem->At("Item");
  item->SetActive(packageSlotData != nullptr);
  if (!packageSlotData) return;
  auto stuff = Designs().Stuff->Item(packageSlotData->RefID);
  GuildScreens::Write(item, "ItemBG/Label", BlueprintExtensions::L10N(stuff)->ExtName());
  item->At<engine::TextureWidget>("ItemBG/Icon")->texture =
      ResourceHelper::GetItemIconTextureByName(packageSlotData->TextureName);
  amount->Choose(packageSlotData);
}

void AssociationStorageWidget::OnClickSave() {
  if (!IsExpanded() || !packageSlotData || packageSlotData->UsedCount < 1 || isOperation) return;
  // Both flags are set before the request goes out: `isOperation` blocks a second gift and a
  // change of goods, `isWaiting` keeps the button disabled even if a redraw calls Choose()
  // meanwhile.
  isOperation = amount->isWaiting = true;
  amount->SetBtnType();
  NetworkHelper::AssociationStorageItemAdd(
      Guild().AssociationId(), FetchWidget::WarehouseOf(packageSlotData->StorageType), packageSlotData->RefID,
      static_cast<std::int32_t>(packageSlotData->UsedCount))
      ->Releasing(NetworkHelper::Guard(engine::Guarded(this, [this] { EndOperation(); })));
}

// Can be reached from the subscription in OnUpdateView() and from the request itself. The first
// call clears `isOperation`, so a second one does nothing. The choice is dropped, and the next
// Choose() sets the buttons again.
void AssociationStorageWidget::EndOperation() {
  if (!isOperation) return;
  isOperation = amount->isWaiting = false;
  packageSlotData = nullptr;
  UpdateItemView(UIReuseGrid::Place::Kept);
}

// ---- Leaving the screen

void AssociationStorageWidget::OnClickInquire() {
  if (IsExpanded()) GuildDonateRecordWidget::Open();
}

void AssociationStorageWidget::OnClickClose() {
  if (!IsExpanded()) return;
  // Closing works in two steps: from giving goods back to the guild's stores, and from there out
  // of the screen.
  if (assStorageState == AssStorageState::Save) return ChangeState(AssStorageState::Fetch);
  UIManager::Instance().ChangeToBasicState();
}
