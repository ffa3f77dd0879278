/*
 * Sums up how much silo, barn and wardrobe room a list of items takes, and checks it against the
 * player's stores. The constructor does the summing and settles the wardrobe at once. Fits and
 * Fault ask the silo and barn at the time of the call, so their answers can change while the sums
 * stay the same.
 */
#include "game/ui/framework/views/items/StoreRoom.h"

#include "game/data/DataManager.h"
#include "game/data/player/MyAvatarData.h"
#include "game/data/player/StorageStuffData.h"
#include "game/design/BlueprintStorage.h"
#include "game/design/EquipmentSocket.h"
#include "game/ui/framework/views/items/TItem.h"
#include "schema/design/Clothing.h"
#include "schema/design/Stuff.h"

#include <algorithm>

bool StoreRoom::GoesIntoSilo(const TItem& item) {
  if (item.type != TItemType::Stuff) return false;
  // Goods without a design row are not silo goods, so they count for the barn.
  auto stuff = Designs().Stuff->Item(item.itemRef);
  return stuff && stuff->Type() == Kivra::Blueprint::StuffType::Silo;
}

StoreRoom::StoreRoom(std::span<const TItem> items) {
  // The wardrobe has separate room for hats, for accessories of the body, and for clothes.
  struct {
    EquipmentSocket sockets;
    std::int32_t count;
  } compartments[] = {{EquipmentSocket::HeadAcc, 0}, {EquipmentSocket::BodyAcc, 0}, {EquipmentSocket::Body, 0}};
  for (const TItem& item : items) {
    if (item.type == TItemType::Stuff) (GoesIntoSilo(item) ? inSilo_ : inBarn_) += item.count;
    auto piece = item.type == TItemType::Equipment ? Designs().Equipment->Item(item.itemRef) : nullptr;
    if (!piece) continue;
    // Takes the first match only: a piece that overlaps two compartments counts in the earlier
    // one.
    auto compartment = std::ranges::find_if(compartments, [&](const auto& each) {
      return Overlaps(each.sockets, EquipmentExtensionMethods::GetSocket(*piece));
    });
    if (compartment == std::end(compartments)) continue;
    compartment->count += item.count;
    // Asks with the running count: two hats of count 1 ask for 1, then for 2. One refusal is
    // final.
    fitsWardrobe_ = fitsWardrobe_ && Me().IsEnableAddClothBag(item.itemRef, compartment->count);
  }
}

bool StoreRoom::Fits(const TItem& item) const {
  if (item.type != TItemType::Stuff) return true;
  return GoesIntoSilo(item) ? Me().Seed->CanInsertToStorage(inSilo_) : Me().Stuff->CanInsertToStorage(inBarn_);
}

std::string_view StoreRoom::Fault() const {
  const MyAvatarData& player = Me();
  // A full store is no fault if nothing on the list goes there.
  bool isFull = (inSilo_ > 0 && !player.Seed->CanInsertToStorage(inSilo_)) ||
                (inBarn_ > 0 && !player.Stuff->CanInsertToStorage(inBarn_));
  return isFull ? "Alert_StorageFull" : fitsWardrobe_ ? "" : "Alert_NotEnoughClothBag";
}
