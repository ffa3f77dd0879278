#include "game/ui/screens/guild/stores/AssStorageItemSlot.h"

#include "engine/scene/Declare.h"
#include "game/data/DataManager.h"
#include "game/data/player/MyAvatarData.h"
#include "game/ui/framework/WidgetManager.h"
#include "game/ui/screens/guild/stores/AssociationStorageWidget.h"

static const engine::Declares<AssStorageItemSlot, StorageItemSlot> declaredAssStorageItemSlot("AssStorageItemSlot");

void AssStorageItemSlot::UpdateData(const std::shared_ptr<IReuseCellData>& cellData) {
  StorageItemSlot::UpdateData(cellData);
  auto goods = std::dynamic_pointer_cast<AssStorageItemData>(data);
  object->At("Child/Select")->SetActive(goods && goods->isSelected);
}

// Returns the level that decides which goods are locked: the player's own for the guild's goods, and an empty optional
// for goods that the player gives.
std::optional<std::int32_t> AssStorageItemSlot::LevelOfUser() const {
  if (data->PackageMode) return {};
  return Me().Level;
}

void AssStorageItemSlot::OnClickItemSlot() {
  auto goods = std::dynamic_pointer_cast<AssStorageItemData>(data);
  if (!goods || !isEnableTouch) return;
  WidgetManager::Instance().TryWith<AssociationStorageWidget>([&](AssociationStorageWidget* screen) {
    if (goods->PackageMode) {
      screen->UpdatePackageItem(goods);
    } else if (goods->isTake) {
      screen->OnClickShowFetch(goods);
    } else {
      screen->ShowTooltip(object, goods->RefID, goods->StorageType);
    }
  });
}
