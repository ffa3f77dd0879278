/*
 * Fills an item button with the icon and stored number of a seed or barn item, and opens a tooltip
 * when it is pressed. SetupStuffItem() looks up the stock and passes it to SetupQty1(), which
 * keeps the item's ID for the press handler. Nothing here watches the stores, so a changed stock
 * shows after another call.
 */
#include "game/ui/screens/storage/StorageItemChooseButton.h"

#include "engine/scene/Declare.h"
#include "game/core/assets/ResourceHelper.h"
#include "game/data/DataManager.h"
#include "game/data/player/AssetBasketData.h"
#include "game/data/player/MyAvatarData.h"
#include "game/data/player/StorageStuffData.h"
#include "game/ui/framework/UIManager.h"
#include "game/ui/framework/WidgetManager.h"
#include "game/ui/screens/actionmenu/ActionTooltips.h"
#include "game/world/helpers/Identity.h"
#include "schema/design/Stuff.h"

using Kivra::Blueprint::StuffType;

static const engine::Declares<StorageItemChooseButton, ItemChooseButton> declaredStorageItemChooseButton(
    "StorageItemChooseButton");

const StorageStuffData* StorageItemChooseButton::GetSilo() const { return Me().Seed.get(); }

std::int64_t StorageItemChooseButton::CountStored(std::int32_t stuffRefID, StuffType stuffType) const {
  const StorageStuffData* storage = stuffType == StuffType::Barn ? Me().Stuff.get() : GetSilo();
  // A store that is missing counts as holding none.
  return storage ? storage->FindItemByRefID(stuffRefID) : 0;
}

void StorageItemChooseButton::SetupStuffItem(const Kivra::Blueprint::Stuff& stuffRef,
                                             const Kivra::Blueprint::LandCrop* landCrop, std::int32_t element) {
  // SetupQty1() ends by clearing the element, so the crop and element have to be set after it.
  SetupQty1(stuffRef, CountStored(stuffRef.ID(), stuffRef.Type()));
  UpdateElement(landCrop, element);
}

void StorageItemChooseButton::SetupQty1(const Kivra::Blueprint::Stuff& stuffRef, std::int64_t qty) {
  stuffRefId = stuffRef.ID();
  UpdateQty1View(stuffRef.Name(), qty);
  UpdateState();
  UpdateElement(nullptr, 0);
}

void StorageItemChooseButton::UpdateQty1View(std::string_view textureName, std::int64_t qty) {
  ShowItem(ResourceHelper::GetItemIconTextureByName(textureName), qty);
}

void StorageItemChooseButton::UpdateQty1InProgress(std::int32_t stuffRefID, StuffType stuffType) {
  const AssetBasketData* basket = FindStrokeBasket();
  // The basket's count is added to the stock: 10 stored and a count of -3 show 7.
  UpdateQty1Value(CountStored(stuffRefID, stuffType) + (basket ? basket->GetItemCount(stuffRefID) : 0));
}

void StorageItemChooseButton::SetStorageCount(std::int32_t stuffRefID) {
  ShowStorageCount(Me().GetStuffCount(stuffRefID));
}

void StorageItemChooseButton::OnItemPress() {
  ItemChooseButton::OnItemPress();
  // An ID of 0 means that SetupQty1() has given the button no item yet.
  if (stuffRefId == 0 || !target || UIManager::Instance().IsCinematicMode()) return;
  auto* identity = target->GetComponent<Identity>();
  if (auto* tooltip = WidgetManager::Instance().Show<TooltipActionButton>()) {
    tooltip->UpdateView(object, stuffRefId, identity ? static_cast<std::int32_t>(identity->ID().id) : 0);
  }
}
