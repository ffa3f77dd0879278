/*
 * Drives the storage screen: a tab selects a list of goods, equipment or chips, from which the
 * player reaches tooltips, the upgrade view or the choice of goods for a parcel. currentTabIndex
 * is the state most parts share, since it selects the store, the rows, the texts and the
 * celebration's picture. ActivateTab() sets it and UpdateItemView() redraws from it. In package
 * mode the store lists serve a parcel, and leaving hands the chosen row, or null, to the parcel
 * screen. isPackageMode and packageSlotData have to be set before Start(), which derives the first
 * tab from them.
 */
#include "game/ui/screens/storage/StorageWidget.h"

#include "engine/animation/Animation.h"
#include "engine/scene/Declare.h"
#include "engine/tween/Tweens.h"
#include "engine/widgets/Grid.h"
#include "engine/widgets/Label.h"
#include "engine/widgets/Panel.h"
#include "engine/widgets/TextureWidget.h"
#include "engine/widgets/controls/Button.h"
#include "engine/widgets/scroll/ScrollView.h"
#include "game/core/assets/ResourceHelper.h"
#include "game/data/DataManager.h"
#include "game/data/player/ItemCounts.h"
#include "game/data/player/MyAvatarData.h"
#include "game/data/player/StorageStuffData.h"
#include "game/data/player/StorgeEquipmentData.h"
#include "game/data/player/TItemType.h"
#include "game/design/BlueprintStorage.h"
#include "game/design/EquipmentSocket.h"
#include "game/foundation/grid/InstanceID.h"
#include "game/text/Locale.h"
#include "game/text/NumberExtensions.h"
#include "game/text/StringUtil.h"
#include "game/ui/framework/GUIUtil.h"
#include "game/ui/framework/UIManager.h"
#include "game/ui/framework/WidgetManager.h"
#include "game/ui/framework/components/effects/TAnimationCurve.h"
#include "game/ui/framework/lists/UIReuseGrid.h"
#include "game/ui/framework/views/TWidgetTitle.h"
#include "game/ui/framework/views/items/ItemTexts.h"
#include "game/ui/framework/views/tooltips/TooltipStorageItem.h"
#include "game/ui/screens/avatar/EquipmentSlots.h"
#include "game/ui/screens/post/PackageWidget.h"
#include "game/ui/screens/settings/ExcitingShotWidget.h"
#include "game/ui/screens/shared/MaterialList.h"
#include "game/ui/screens/storage/StorageItemSlot.h"
#include "game/ui/screens/storage/StorageUpgradeWidget.h"
#include "game/ui/screens/storage/StorageWiAniEvent.h"
#include "game/ui/screens/town/TooltipPropAction.h"
#include "schema/design/Building.h"
#include "schema/design/Clothing.h"
#include "schema/design/Constant.h"
#include "schema/design/Stuff.h"
#include "schema/wire/Equipment.h"

#include <fmt/format.h>

#include <algorithm>
#include <tuple>

using engine::Label;
using engine::SceneObject;

static const engine::Declares<StorageWidget, PopupBaseType1> declaredStorageWidget("StorageWidget", [](auto& type) {
  type.Field("tabs", &StorageWidget::tabs);
  type.Field("packageTabs", &StorageWidget::packageTabs);
  type.Field("expandView", &StorageWidget::expandView);
  type.Field("expandComplete", &StorageWidget::expandComplete);
  type.Field("packageSelectItem", &StorageWidget::packageSelectItem);
  type.Field("uiGridStorage", &StorageWidget::uiGridStorage);
  type.Field("uiGridEquipment", &StorageWidget::uiGridEquipment);
  type.Field("seedStorageUsage", &StorageWidget::seedStorageUsage);
  type.Field("stuffStorageUsage", &StorageWidget::stuffStorageUsage);
  type.Field("seedPackageUsage", &StorageWidget::seedPackageUsage);
  type.Field("stuffPackageUsage", &StorageWidget::stuffPackageUsage);
  type.Field("equipmentStorageUsage", &StorageWidget::equipmentStorageUsage);
  type.Field("equipmentChipStorageUsage", &StorageWidget::equipmentChipStorageUsage);
  type.Field("equipmentSocketGroup", &StorageWidget::equipmentSocketGroup);
  type.Operation("OnClickTab", &StorageWidget::OnClickTab);
  type.Operation("OnClickExpandUpgradeView", &StorageWidget::OnClickExpandUpgradeView);
  type.Operation("OnClickExpandComplete", &StorageWidget::OnClickExpandComplete);
  type.Operation("OnClickPicture", &StorageWidget::OnClickPicture);
  type.Operation("OnClickPlusPackageItem", &StorageWidget::OnClickPlusPackageItem);
  type.Operation("OnClickMinusPackageItem", &StorageWidget::OnClickMinusPackageItem);
  type.Operation("OnClickSendPackage", &StorageWidget::OnClickSendPackage);
  type.Operation("OnClickClose", &StorageWidget::OnClickClose);
  type.Operation("OnNavigateBack", &StorageWidget::OnClickClose);
});

namespace {

constexpr std::string_view kGoodsTooltip = TooltipStorageItem::kID, kPropsTooltip = TooltipPropAction::kID;

bool IsPropRow(StorageType type) { return type == StorageType::Specialty || type == StorageType::Artifact; }

// Returns 0 if this kind of store has no such grade.
std::int32_t CapacityOfGrade(Kivra::Blueprint::StuffType kind, int grade) {
  std::int32_t capacity = 0;
  // The records are keyed by ID, so the grade has to be searched for. If two records matched, the
  // later one would win.
  for (const auto& [id, store] : Designs().WareHouse->Records()) {
    if (store->Type() == kind && store->Grade() == grade) capacity = store->Capacity();
  }
  return capacity;
}

void SetPlaceX(SceneObject* object, float x) {
  object->SetLocalPosition({x, object->LocalPosition().y, object->LocalPosition().z});
}

void HandToParcel(std::shared_ptr<StorageCellData> row) {
  WidgetManager& widgets = WidgetManager::Instance();
  // The parcel gets the row before this screen hides. OnClickClose() passes null, which stands for
  // leaving without a choice.
  widgets.TryWith<PackageWidget>([&](PackageWidget* parcel) { parcel->EnableView(row); });
  widgets.Hide(StorageWidget::kID);
}

}  // namespace

std::string StorageWidget::UsageText(std::int64_t count, std::int64_t capacity) {
  // A full store is already marked: 49 of 50 gives "49 / 50", while 50 of 50 puts the count
  // between colour tags.
  return count < capacity ? fmt::format("{} / {}", count, capacity)
                          : fmt::format("[FC321D]{}[-] / {}", count, capacity);
}

StorageWidget* StorageWidget::Find() {
  auto* screen = WidgetManager::Instance().Get<StorageWidget>();
  // Null covers a screen that is absent, not set up yet or not expanded, so callers need no
  // further check before they use the result.
  return screen && screen->viewInitialized && screen->IsExpanded() ? screen : nullptr;
}

void StorageWidget::OpenStore(bool isSilo, bool asExpandView) {
  // Start() takes its first tab from this index, so it is stored before the view changes.
  UIManager::Instance().SetTabIndex(UITabs::Storage, isSilo ? TabIndexSeed : TabIndexStuff);
  UIManager::Instance().ChangeToGUIView<StorageWidget>([=](StorageWidget& screen) {
    screen.hideTab = true;
    screen.startAsExpandView = asExpandView;
  });
}

void StorageWidget::Start() {
  bool packsStuff = packageSlotData && packageSlotData->StorageType == StorageType::Stuff;
  // A parcel opens at the store of the row chosen earlier, or at the silo if there is none.
  // Otherwise the tab that was stored last is used.
  currentTabIndex = !isPackageMode ? UIManager::Instance().GetTabIndex(UITabs::Storage)
                    : packsStuff   ? TabIndexStuff
                                   : TabIndexSeed;
  // UpdatePackageItem() limits the count by this number, so it has to be known before the parcel
  // layout runs.
  packageItemMaxCount = ConstantOf(Kivra::Blueprint::ConstantType::PackageItemCountMax);
  equipmentSocketGroup->onClick = [this](EquipmentSocket socket) { OnClickSelectedEquipmentSocket(socket); };
  SetupViewTransform(object->At("Child"));
}

void StorageWidget::OnUpdateView() {
  // Sets the column count of the grid, so it has to come before ActivateTab() fills that grid.
  if (isPackageMode) LayOutForPackage();
  LayOutTabs();
  // ChangeTab() would do nothing here, because the index is already the current one.
  ActivateTab(currentTabIndex);
  UpdateTitle();
  // Reading the request also clears it, so a later update of the screen does not open the upgrade
  // view again.
  if (std::exchange(startAsExpandView, false)) ShowExpandUpgradeView();

  // Makes a handler for one tab. Changes to a list that is not shown can be ignored, because
  // ActivateTab() builds the rows anew when its tab is opened.
  auto redraw = [this](int tab) {
    return [this, tab] {
      if (currentTabIndex == tab) UpdateItemView();
    };
  };
  // The first notification is skipped, as ActivateTab() has just filled the list.
  Me().Equipment->EquipmentChangedAt.Skip(1).Subscribe(redraw(TabIndexEquipment)).EndWith(whileShown);
  Me().Equipment->EquipmentChipChangedAt.Skip(1).Subscribe(redraw(TabIndexEquipmentChip)).EndWith(whileShown);
  auto redrawStore = [this] {
    if (IsExpanded()) UpdateStorageUpgrade();
  };
  StorageStuffData::StoresRenewedAt.Skip(1).Subscribe(redrawStore).EndWith(whileShown);
}

// Remembers the tab for the next Start() outside package mode.
void StorageWidget::OnEndShrink() { UIManager::Instance().SetTabIndex(UITabs::Storage, currentTabIndex); }

void StorageWidget::OnClickClose() {
  // Stops the celebration's routine and slide before the screen is left.
  ShowExpandCompleteView(false);
  isPackageMode ? HandToParcel(nullptr) : UIManager::Instance().ChangeToBasicState();
}

// ---- Tabs

void StorageWidget::UpdateTitle() {
  // With the tabs hidden, the title names the silo or the barn. The equipment tabs have no such
  // title, so the present one stays.
  if (hideTab && !ShowsStore()) return;
  viewTransform->At<TWidgetTitle>("Title")->StringID = !hideTab                          ? "Title_Asset"
                                                       : currentTabIndex == TabIndexSeed ? "Title_Silo"
                                                                                         : "Title_Barn";
}

void StorageWidget::LayOutTabs() {
  tabs->SetActive(!isPackageMode);
  packageTabs->SetActive(isPackageMode);
  SceneObject* bar = isPackageMode ? packageTabs.Get() : tabs.Get();
  // The position in the bar is compared with currentTabIndex, so the order of the children must
  // match the tab constants.
  for (int index = 0; SceneObject * tab : bar->Children()) {
    tab->SetActive(isPackageMode || !hideTab || index == currentTabIndex);
    tab->At("Label")->SetActive(Locale::Current().Lang() != "en");
    index++;
  }
  bar->GetComponent<engine::Grid>()->Reposition();
}

void StorageWidget::OnClickTab(SceneObject* tab) { ChangeTab(GUIUtil::NumberOf(*tab)); }

void StorageWidget::ChangeTab(int index) {
  // A tap on the open tab is ignored, which spares a refill and leaves a running celebration
  // alone.
  if (index != currentTabIndex) ActivateTab(index);
}

void StorageWidget::ActivateTab(int index) {
  GUIUtil::MarkChosen(*(isPackageMode ? packageTabs : tabs), index);
  // Must precede UpdateItemView(), which reads the index to choose the list.
  currentTabIndex = index;
  UpdateItemView();
  // Ends a celebration that belongs to the tab just left, and removes the picture button with it.
  ShowExpandCompleteView(false);
}

void StorageWidget::OnClickSelectedEquipmentSocket(EquipmentSocket socket) {
  // Both EquipmentRows() and EquipmentChipRows() read this filter, so it stays in force when the
  // player changes between their tabs.
  curSocketFilter = socket;
  UpdateItemView();
}

// ---- Lists

StorageStuffData& StorageWidget::ShownStore() const {
  // Tabs other than the silo's give the barn, even the equipment tabs. Use ShowsStore() to find
  // out whether a store is shown at all.
  return currentTabIndex == TabIndexSeed ? *Me().Seed : *Me().Stuff;
}

void StorageWidget::UpdateItemView() {
  UpdateStorageUsage();
  // An open tooltip belongs to a slot that the refill below may give to another row.
  HideTooltip();
  UpdateExpandButton();
  // The parent is switched rather than the grid, because it also holds the "Empty" label of that
  // list.
  uiGridStorage->object->Parent()->SetActive(ShowsStore());
  uiGridEquipment->object->Parent()->SetActive(!ShowsStore());
  equipmentSocketGroup->object->SetActive(!ShowsStore());

  UIReuseGrid& grid = ShowsStore() ? *uiGridStorage : *uiGridEquipment;
  // The rows are built anew from the player's data each time, so callers just change the state and
  // call this method.
  grid.Fill(ShowsStore() ? StoreRows() : currentTabIndex == TabIndexEquipment ? EquipmentRows() : EquipmentChipRows());
  auto* empty = grid.object->Parent()->At<Label>("Empty");
  empty->object->SetActive(grid.Items().empty());
  empty->text = StringUtil::GetUIString(!ShowsStore()                     ? "Empty_Facility"
                                        : currentTabIndex == TabIndexSeed ? "Storage_EmptySilo"
                                                                          : "Storage_EmptyBarn");
}

void StorageWidget::UpdateStorageUpgrade() {
  UpdateItemView();
  // The player's barn may have been replaced with a new object, and the upgrade view watches the old one.
  UpgradeView().ViewIsDirty = true;
}

void StorageWidget::UpdateStorageUsage() {
  const MyAvatarData& player = Me();
  std::int64_t seeds = player.Seed->TotalCount();
  for (const auto& [id, item] : player.Seed->Items) {
    // StoreRows() leaves out seeds that cannot be dealt when a parcel is packed, so the count does
    // too: 40 seeds with 5 of that kind show 35.
    if (isPackageMode && item->StuffRef && !item->StuffRef->CanDeal()) seeds -= item->Count();
  }
  // Labels of both tab bars are written, so it does not matter which bar is visible.
  seedStorageUsage->text = seedPackageUsage->text = UsageText(seeds, player.Seed->Capacity());
  stuffStorageUsage->text = stuffPackageUsage->text = UsageText(player.Stuff->TotalCount(), player.Stuff->Capacity());
  equipmentStorageUsage->text = std::to_string(player.Equipment->EquipmentTotalCount());
  equipmentChipStorageUsage->text = std::to_string(player.Equipment->EquipmentChipTotalCount());
}

void StorageWidget::UpdateExpandButton() {
  bool isExpandable = ShowsStore() && !isPackageMode;
  SetPlaceX(viewTransform->At("BtnPanel/ClosePopUp2"), isExpandable ? 235 : 0);
  // The next grade is null at the highest grade, on an equipment tab and in package mode, and each
  // of these hides the button.
  auto next = isExpandable ? StorageUpgradeWidget::NextGradeOf(currentTabIndex == TabIndexSeed) : nullptr;
  viewTransform->At("BtnPanel/Expand")->SetActive(next != nullptr);
  // The mark tells that the materials for the next grade are already held.
  viewTransform->At("BtnPanel/Expand/New")->SetActive(next && MaterialList::Of(*next).IsHeld());
}

StorageWidget::Rows StorageWidget::StoreRows() const {
  auto type = currentTabIndex == TabIndexSeed ? StorageType::Crop : StorageType::Stuff;
  Rows rows;
  for (const auto& [id, item] : ShownStore().Items) {
    // Leaves out goods without a design record, used-up goods and, for a parcel, goods that cannot
    // be dealt.
    if (!item->StuffRef || item->Count() < 1 || (isPackageMode && !item->StuffRef->CanDeal())) continue;
    // The used count starts at 0. UpdatePackageItem() takes that as a sign that the row is newly
    // chosen and fills in a count.
    auto row = std::make_shared<StorageCellData>(id, 0, item->StuffRef->Name(), 0, item->Count(), type, isPackageMode);
    // Rows hide the tag by default. Here the slot may show it, if the workers' list contains the
    // item.
    row->HideAutoSupplyTag = false;
    rows.push_back(row);
  }
  return rows;
}

// Lists the equipment that is worn first, then the rest from the best to the worst.
StorageWidget::Rows StorageWidget::EquipmentRows() const {
  const StorgeEquipmentData& store = *Me().Equipment;
  // Body is looked up through set parts, the other sockets directly.
  auto pieces = curSocketFilter == EquipmentSocket::Body ? store.GetEquipmentsBySetParts(curSocketFilter)
                                                         : store.GetEquipments(curSocketFilter);
  // Has to come before the sort, whose key reads the design of each piece.
  std::erase_if(pieces, [](const auto& piece) { return !piece->EquipmentRef; });
  std::ranges::sort(pieces, {}, [](const auto& piece) {
    const auto& design = *piece->EquipmentRef;
    // Keys are compared in ascending order. False sorts before true, so pieces with an owner lead,
    // and negated numbers put the highest first: prosperity 50 and 30 become -50 and -30. Rarity
    // breaks ties, and the two IDs make the order stable between redraws.
    return std::tuple(piece->Data->Owner() == Kivra::EquipOwner::None, -design.Prosperity(),
                      -static_cast<int>(design.Rarity()), design.ID(), piece->ID());
  });
  Rows rows;
  for (const auto& piece : pieces) rows.push_back(std::make_shared<EquipmentCellData>(piece));
  return rows;
}

StorageWidget::Rows StorageWidget::EquipmentChipRows() const {
  const StorgeEquipmentData& store = *Me().Equipment;
  auto chips = curSocketFilter == EquipmentSocket::Body ? store.GetEquipmentChipsBySetParts(curSocketFilter)
                                                        : store.GetEquipmentChips(curSocketFilter);
  // The sort below reads the target's design, so chips without one must be gone by then.
  std::erase_if(chips, [](const auto& chip) { return !chip->TargetEquipmentRef || !chip->EquipmentChipRef; });
  std::ranges::sort(chips, {}, [](const auto& chip) {
    const auto& design = *chip->TargetEquipmentRef;
    // The rarest target comes first, then chips for the same target stay together by its ID.
    return std::tuple(-static_cast<int>(design.Rarity()), design.ID(), chip->RefID());
  });
  Rows rows;
  for (const auto& chip : chips) rows.push_back(std::make_shared<EquipmentCellData>(chip));
  return rows;
}

// ---- Tooltips

void StorageWidget::ShowTooltip(SceneObject* slot, std::int32_t refId, StorageType type) {
  // Props are left to ShowClickTooltip(), which in turn ignores goods. A slot can thus call both,
  // one on press and one on click, and get a single tooltip.
  if (IsPropRow(type)) return;
  WidgetManager::Instance().Hide(kGoodsTooltip);
  auto* tooltip = WidgetManager::Instance().Show<TooltipStorageItem>(
      kGoodsTooltip, [this](TooltipStorageItem* shown) { shown->isShowDetail = !isPackageMode; });
  if (!tooltip) return;
  tooltip->UpdateViewHideCount(refId, slot, type, true);
  tooltip->isShowDetail = true;
}

void StorageWidget::ShowClickTooltip(SceneObject* slot, std::int32_t refId, StorageType type, bool isExchange) {
  if (!IsPropRow(type)) return;
  // A props tooltip that is already open is reused and moved to the new slot, whereas the goods
  // tooltip is closed and shown again.
  auto* tooltip = WidgetManager::Instance().Get<TooltipPropAction>(kPropsTooltip);
  if (!tooltip) tooltip = WidgetManager::Instance().Show<TooltipPropAction>(kPropsTooltip);
  auto kind = type == StorageType::Artifact ? IdentifierType::FieldDeco : IdentifierType::SpecialtyMaker;
  if (tooltip) tooltip->UpdateView(refId, slot, kind, isExchange, false);
}

void StorageWidget::HideTooltip() {
  // Covers the tooltips of both kinds of list, so callers need not know which one is open.
  for (auto tooltip : {kPropsTooltip, kGoodsTooltip, EquipmentItemSlot::kInfoID})
    WidgetManager::Instance().Hide(tooltip);
}

// ---- A larger store

StorageUpgradeWidget& StorageWidget::UpgradeView() const { return *expandView->GetComponent<StorageUpgradeWidget>(); }

void StorageWidget::OnClickExpandUpgradeView() {
  // The upgrade cannot be opened twice, nor during the celebration of the last one.
  if (UpgradeView().IsExpanded() || isEffectPlay) return;
  HideTooltip();
  ShowExpandUpgradeView();
}

void StorageWidget::ShowExpandUpgradeView() {
  expandView->SetActive(true);
  // The barn is locked while an upgrade waits for its answer. Until then the same upgrade would be offered again.
  if (Me().Stuff->IsLocked()) return;
  // The upgrade view reads the next grade without a check, so it must not be shown when there is
  // none.
  if (!ShowsStore() || !StorageUpgradeWidget::NextGradeOf(currentTabIndex == TabIndexSeed)) return;
  // Set before Show(), because the view loads its grades and materials by this flag.
  UpgradeView().isSeed = currentTabIndex == TabIndexSeed;
  UpgradeView().Show();
}

// Takes the same path as the view's own close button, and does nothing if the view is not
// expanded.
void StorageWidget::SubHide() { UpgradeView().OnClickExpandClose(); }

void StorageWidget::ShowExpandCompleteView(bool show) {
  // Clears what an earlier celebration left, whether a new one starts or not. An old routine that
  // kept running would hide the new card too early.
  StopAllRoutines();
  isEffectPlay = show;
  expandComplete->SetActive(show);
  // The button that takes a picture stays after the celebration, until the player opens another tab.
  viewTransform->At("BtnPanel/Picture")->SetActive(show && !Me().IsNewcomer());
  SceneObject* card = expandComplete->At("Child");
  // The frame and the text stay hidden during the slide. PlayExpandComplete() turns them on.
  card->At("BackFrame")->SetActive(false);
  card->At("Text")->SetActive(false);
  engine::Tweens::Cancel(card);
  if (!show) return;

  card->At("Texture")->SetActive(currentTabIndex == TabIndexStuff);
  card->At("Texture2")->SetActive(currentTabIndex == TabIndexSeed);
  engine::Curve heightCurve = TAnimationCurve::Load("AnimCurves/PopupExpandSlideV");
  auto height = static_cast<float>(WidgetManager::Instance().GetHeight());
  // Puts the card at its starting point before the tween's first step. With a curve that starts at
  // 0 and a height of 1280 the card begins at y = 1280, and as the part falls from 1 to 0 it
  // slides to y = 0.
  card->SetLocalPosition({0, (heightCurve.At(0) + 1) * height, 0});
  engine::Tweens::Value(card, 1.0f, 0.0f, 0.95f, [card, height](float part) {
    card->SetLocalPosition({0, part * height, 0});
  }).Ease(heightCurve);
  StartRoutine(PlayExpandComplete());
}

engine::Routine StorageWidget::PlayExpandComplete() {
  // Lets the slide of 0.95 seconds finish before the text appears.
  co_yield engine::WaitForSeconds(1);
  SceneObject* card = expandComplete->At("Child");
  auto store = Designs().WareHouse->Item(ShownStore().WareHouseRef());
  // The store already has its new grade, so the old capacity is that of the grade below: at grade
  // 4 the labels show grades 3 and 4. A missing design record gives 0 for both.
  card->At<Label>("Text/Before")->text = ToNumberString(store ? CapacityOfGrade(store->Type(), store->Grade() - 1) : 0);
  card->At<Label>("Text/After")->text = ToNumberString(store ? CapacityOfGrade(store->Type(), store->Grade()) : 0);
  card->At("BackFrame")->SetActive(true);
  card->At("Text")->SetActive(true);
  if (auto* animation = expandComplete->GetComponent<StorageWiAniEvent>()) animation->PlayFirstAni();
  co_yield engine::WaitForSeconds(2);
  // Hides the card directly, since ShowExpandCompleteView(false) would also remove the picture
  // button.
  expandComplete->SetActive(false);
  isEffectPlay = false;
}

void StorageWidget::OnClickExpandComplete() {
  // A tap cannot cut the celebration short, because the flag stays set until the routine ends.
  if (!isEffectPlay) ShowExpandCompleteView(false);
}

void StorageWidget::OnClickPicture() {
  using enum ExcitingShotWidget::ExcitingShotType;
  ExcitingShotWidget::Open(currentTabIndex == TabIndexSeed ? GranaryUpgrade : BarnUpgrade,
                           static_cast<std::int32_t>(ShownStore().Capacity()));
}

// ---- For a parcel

void StorageWidget::LayOutForPackage() {
  viewTransform->At("Title/Help")->SetActive(false);  // the help would replace the parcel screen below
  SetPlaceX(uiGridStorage->object, -160);
  // The grid is filled later, by ActivateTab(), and then uses this number of columns.
  uiGridStorage->m_Column = 5;
  auto* panel = viewTransform->At<engine::Panel>("Panel");
  panel->clipCenter = {220, -25};
  panel->clipSize = {750, 430};
  panel->GetComponent<engine::ScrollView>()->movement = engine::ScrollView::Movement::Vertical;
  packageSelectItem->SetActive(true);
  // Shows the row that was chosen before the screen opened, or the hint if there is none.
  UpdatePackageItem(packageSlotData);
}

void StorageWidget::UpdatePackageItem(std::shared_ptr<StorageCellData> row) {
  // The row is shared with the list and the parcel, so a count changed here is seen there too.
  // Null clears the choice.
  packageSlotData = row;
  packageSelectItem->At("Desc")->SetActive(!row);
  packageSelectItem->At("Item")->SetActive(row != nullptr);
  if (row && Designs().Stuff->Item(row->RefID)) {
    // A newly chosen row starts with as many as allowed: 30 in store and a limit of 10 give 10. A
    // count of at least 1 that was chosen earlier is kept.
    if (row->UsedCount < 1) row->UsedCount = std::min<std::int64_t>(row->TotalCount, packageItemMaxCount);
    packageSelectItem->At<Label>("Item/ItemBG/Label")->text = ItemTexts::Of(TItemType::Stuff, row->RefID).name;
    packageSelectItem->At<engine::TextureWidget>("Item/ItemBG/Icon")->texture =
        ResourceHelper::GetItemIconTextureByName(row->TextureName);
  }
  ShowPackageCount();
}

void StorageWidget::ChangePackageCount(int step) {
  if (!packageSlotData) return;
  std::int64_t most = std::min<std::int64_t>(packageSlotData->TotalCount, packageItemMaxCount);
  // Keeps the count between 0 and the smaller of stock and limit. With 4 in store and a limit of
  // 10, a step up from 4 stays at 4, and a step down from 0 stays at 0.
  packageSlotData->UsedCount = std::max<std::int64_t>(std::min(packageSlotData->UsedCount + step, most), 0);
  ShowPackageCount();
}

void StorageWidget::ShowPackageCount() {
  std::int64_t count = packageSlotData ? packageSlotData->UsedCount : 0;
  // Without a row both numbers are 0, which disables all three buttons below.
  std::int64_t most = packageSlotData ? std::min<std::int64_t>(packageSlotData->TotalCount, packageItemMaxCount) : 0;
  packageSelectItem->At<Label>("Item/Count")->text = ToNumberString(count);
  packageSelectItem->At<engine::Button>("Item/Button-Plus")->SetEnabled(count < most);
  packageSelectItem->At<engine::Button>("Item/Button-Minus")->SetEnabled(count > 0);
  // A parcel needs at least one item, so a count of 0 cannot be sent.
  packageSelectItem->At<engine::Button>("Button-Select")->SetEnabled(count > 0);
}

void StorageWidget::OnClickSendPackage() {
  ShowExpandCompleteView(false);
  if (!packageSlotData) return;
  // Sends at once unless DataHelper reports that this count would leave none of the crop. In that
  // case the player has to confirm first.
  if (!DataHelper::IsEmptyCropAfterSupply(packageSlotData->RefID, packageSlotData->UsedCount, 0)) return SendPackage();
  WidgetManager::Instance().CropSeedConfirm({packageSlotData->RefID},
                                            GOAction<>::New(object)->OnLive([this] { SendPackage(); }), nullptr,
                                            GetComponent<engine::Panel>()->depth);
}

void StorageWidget::SendPackage() { HandToParcel(packageSlotData); }
