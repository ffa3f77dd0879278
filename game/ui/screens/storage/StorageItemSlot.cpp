/*
 * Draws one row of goods in a reused list slot and passes presses and clicks on to the open
 * storage screen. UpdateData() drops what belonged to the previous row, then redraws icon, lock,
 * count and tag. isEnableTouch outlives the row: it tells the next redraw whether the background
 * is grey, and a click whether the goods may go into a parcel.
 */
#include "game/ui/screens/storage/StorageItemSlot.h"

#include "engine/scene/Declare.h"
#include "engine/widgets/Label.h"
#include "engine/widgets/TextureWidget.h"
#include "game/core/assets/ResourceHelper.h"
#include "game/data/DataManager.h"
#include "game/data/people/MasterData.h"
#include "game/data/player/MyAvatarData.h"
#include "game/data/player/StorageStuffData.h"
#include "game/data/town/ResidentData.h"
#include "game/design/BlueprintStorage.h"
#include "game/text/NumberExtensions.h"
#include "game/text/StringUtil.h"
#include "game/ui/framework/GUIUtil.h"
#include "game/ui/screens/storage/StorageWidget.h"
#include "schema/design/Stuff.h"

#include <algorithm>

static const engine::Declares<StorageItemSlot> declaredStorageItemSlot("StorageItemSlot", [](auto& type) {
  type.Operation("OnPressItemSlot", &StorageItemSlot::OnPressItemSlot);
  type.Operation("OnClickItemSlot", &StorageItemSlot::OnClickItemSlot);
});

void StorageItemSlot::UpdateData(const std::shared_ptr<IReuseCellData>& cellData) {
  // A row of another type gives null here. The slot then keeps its look, but the handlers below
  // ignore it.
  data = std::dynamic_pointer_cast<StorageCellData>(cellData);
  // The callback holds the previous row's ID and would go on switching the tag of this reused
  // slot, so it ends before the redraw.
  autoSupply_.End();
  if (data) UpdateView();
}

void StorageItemSlot::UpdateView() {
  object->At("Child")->SetActive(data->TotalCount > 0);
  object->At<engine::TextureWidget>("Child/Icon")->texture = Icon();
  ShowLevelLock();
  ShowCount();

  engine::SceneObject* tag = object->At("Child/AutoSupplyTag");
  // Hidden first, because the early return below would otherwise leave the tag of the previous row
  // visible.
  tag->SetActive(false);
  MasterData* masters = Me().MasterData.get();
  if (data->HideAutoSupplyTag || !masters) return;
  autoSupply_ = masters->AutoEatItemListChangedAt.Subscribe(
      [tag, masters, id = data->RefID] { tag->SetActive(std::ranges::count(masters->AutoEatItemList(), id) > 0); });
}

std::shared_ptr<engine::Texture> StorageItemSlot::Icon() const {
  switch (data->StorageType) {
    case StorageType::Ticket:
      return ResourceHelper::GetTicketIconTextureById(data->RefID);
    case StorageType::Specialty:
    case StorageType::Artifact:
      return ResourceHelper::GetFieldDecoIconTextureByName(data->BundleNumber, data->TextureName);
    default:
      return ResourceHelper::GetItemIconTextureByName(data->TextureName);
  }
}

// Goods in a parcel go to the owner of the town, who must have the level for them.
std::optional<std::int32_t> StorageItemSlot::LevelOfUser() const {
  const auto& receiver = DataManager::Instance().Resident;
  if (!data->PackageMode || !receiver) return {};
  return receiver->Level;
}

void StorageItemSlot::ShowLevelLock() {
  auto level = LevelOfUser();
  auto stuff = level ? Designs().Stuff->Item(data->RefID) : nullptr;
  // Goods without a receiver or a design record count as unlocked. A receiver at level 12 is
  // refused goods that need 15, and gets them from level 15 on.
  bool isLocked = stuff && *level < stuff->LevLimit();
  engine::SceneObject* background = object->At("Child/BG");
  // isEnableTouch still describes the previous row, so the two are equal just when the lock
  // changes: true and true turns grey, false and false restores the colour. The assignment below
  // has to come after this test.
  if (isLocked == isEnableTouch)
    isLocked ? GUIUtil::SetNodeToGray(background, true) : GUIUtil::SetNodeToColor(background);
  isEnableTouch = !isLocked;
  background->At("FG")->SetActive(!isLocked);
  object->At("Child/Dim")->SetActive(isLocked);
  if (!isLocked) return;
  object->At<engine::Label>("Child/Dim/LimitLevel")->text =
      StringUtil::GetUIString("PondFishing_Grade", std::to_string(stuff->LevLimit()));
}

// Props show their number against the number that an exchange asks for, which is always 0.
void StorageItemSlot::ShowCount() {
  bool isProp = data->StorageType == StorageType::Specialty || data->StorageType == StorageType::Artifact;
  // OnClickItemSlot() reads IsExchange back from the row, so the row must have been drawn before
  // it is clicked.
  data->IsBrandShop = data->IsExchange = isProp;
  object->At<engine::Label>("Child/Count")->text = ToNumberString(data->TotalCount) + (isProp ? " / 0" : "");
}

void StorageItemSlot::OnPressItemSlot() {
  auto* screen = StorageWidget::Find();
  if (screen && data) screen->ShowTooltip(object, data->RefID, data->StorageType);
}

void StorageItemSlot::OnClickItemSlot() {
  auto* screen = StorageWidget::Find();
  if (!screen || !data) return;
  screen->ShowClickTooltip(object, data->RefID, data->StorageType, data->IsExchange);
  // Locked goods still show their tooltip above, but cannot be chosen for the parcel.
  if (isEnableTouch && data->PackageMode) screen->UpdatePackageItem(data);
}

void StorageItemSlot::OnDestroy() {
  // An unlocked slot has no grey to clear.
  if (!isEnableTouch) GUIUtil::ClearGrayByNode(object->Find("Child/BG"));
}
