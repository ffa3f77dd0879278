/*
 * Applies item counts from the server to the stores of the player and the guild, and answers
 * questions about the stock. The changes carry the new count and not a difference, so each Change
 * function overwrites what is held, adds an entry for an item that was not there, or removes one
 * that has run out. Silo and barn, for the player and the guild, go through ChangeStuffCount;
 * furniture, artifacts and specialties go through ChangeHeldCount. Several of these functions also
 * raise flags or touch time stamps beside the store itself. The stores must exist before a change
 * arrives, because their pointers are used without a check.
 */
#include "game/data/player/ItemCounts.h"

#include "game/data/DataManager.h"
#include "game/data/HudNews.h"
#include "game/data/player/MyAvatarData.h"
#include "game/data/player/StorageArtifactData.h"
#include "game/data/player/StorageFurnitureData.h"
#include "game/data/player/StorageSpecialtyData.h"
#include "game/data/player/StorageStuffData.h"
#include "game/data/player/StorageTicketData.h"
#include "game/data/social/AssoicationData.h"
#include "game/design/BlueprintStorage.h"
#include "game/foundation/ServerTime.h"
#include "game/foundation/containers/FindBy.h"
#include "game/services/TipIconManager.h"
#include "game/world/fields/FarmManager.h"
#include "schema/design/Artifact.h"
#include "schema/design/Constant.h"
#include "schema/design/Crop.h"
#include "schema/design/Furniture.h"
#include "schema/design/Specialty.h"
#include "schema/design/Stuff.h"
#include "schema/design/Ticket.h"
#include "schema/wire/Artifact.h"
#include "schema/wire/Barn.h"
#include "schema/wire/ClothBag.h"
#include "schema/wire/Common.h"
#include "schema/wire/Furniture.h"
#include "schema/wire/Silo.h"
#include "schema/wire/Specialty.h"
#include "schema/wire/Ticket.h"

#include <algorithm>
#include <cmath>

namespace DataHelper {

// A count of 0 removes the entry, so a store has no entry for stuff that has just run out. The
// total is set in all three cases, since it comes from the server and is not computed from the
// entries.
static void ChangeStuffCount(StorageStuffData& storage, std::int32_t stuffRefID, std::int64_t newCount,
                             std::int64_t newTotal) {
  auto item = storage.Items.Find(stuffRefID);
  if (newCount == 0) {
    storage.Items.Remove(stuffRefID);
  } else if (item) {
    (*item)->SetCount(newCount);
  } else {
    storage.Items.Add(stuffRefID, std::make_shared<StorageStuffItemData>(Designs().Stuff->Item(stuffRefID), newCount));
  }
  storage.SetTotalCount(newTotal);
}

void ChangeSiloCount(MyAvatarData& avatarData, const Kivra::SiloItemChangeCount& change) {
  ChangeStuffCount(*avatarData.Seed, change.SiloItemRef(), change.NewItemCount(), change.NewTypeCount());
}

void ChangeBarnCount(MyAvatarData& avatarData, const Kivra::BarnItemChangeCount& change) {
  ChangeStuffCount(*avatarData.Stuff, change.BarnItemRef(), change.NewItemCount(), change.NewTypeCount());
  // Rare stuff is needed to open sites, so a site's icon may have to appear or go.
  auto stuff = Designs().Stuff->Item(change.BarnItemRef());
  // Stuff without a design record, or with no rarity, cannot affect a site. For the rest only a
  // flag is set here.
  if (stuff && stuff->Rare() != Kivra::Blueprint::StuffRare::Undefined) {
    TipIconManager::Instance().DirtySiteOpen = true;
  }
}

void ChangeAssoicaSiloCount(AssoicationData& assoicationData, const Kivra::SiloItemChangeCount& change) {
  auto& silo = *assoicationData.AssSilo;
  // If the item has run out, FxTotalCount keeps its old value while the total count below still
  // changes. The guild's barn and the player's own silo do not set this field here.
  if (change.NewItemCount() != 0) silo.FxTotalCount = change.NewTypeCount();
  ChangeStuffCount(silo, change.SiloItemRef(), change.NewItemCount(), change.NewTypeCount());
}

void ChangeAssoicaBarnCount(AssoicationData& assoicationData, const Kivra::BarnItemChangeCount& change) {
  ChangeStuffCount(*assoicationData.AssBarn, change.BarnItemRef(), change.NewItemCount(), change.NewTypeCount());
}

// Sets the count of an item that the player has, or removes the item if the count is 0. Returns false if the player
// does not have the item. For furniture, artifacts and specialties.
template <class Storage>
static bool ChangeHeldCount(Storage& storage, std::int32_t refID, std::int32_t newCount) {
  // An item that is not held gives false even if the new count is 0. The caller decides whether to
  // add an entry, because each store has its own item type.
  auto item = storage.Items.Find(refID);
  if (!item) return false;
  if (newCount == 0) {
    storage.Items.Remove(refID);
  } else {
    (*item)->Count = newCount;
  }
  return true;
}

void ChangeFurnitureCount(MyAvatarData& avatarData, const Kivra::FurnitureItemChangeCount& change) {
  std::int32_t id = change.FurnitureRef(), count = change.NewItemCount();
  // The second check keeps a count of 0 for furniture that is not held from creating an empty
  // entry. ChangeHeldCount has to run first, as it does the update for furniture that is held.
  if (!ChangeHeldCount(*avatarData.Furniture, id, count) && count != 0) {
    avatarData.Furniture->Items.Add(id, std::make_shared<StorageFurnitureItemData>(
                                            StorageFurnitureItemData{id, count, Designs().Furniture->Item(id)}));
  }
  HudNews::NewIcon = true;
}

// Besides the icon flag, artifacts also touch ChangedAt, on every change and not only when an
// entry is added or removed.
void ChangeArtifactCount(MyAvatarData& avatarData, const Kivra::ArtifactItemChangeCount& change) {
  std::int32_t id = change.ArtifactRef(), count = change.NewItemCount();
  if (!ChangeHeldCount(*avatarData.Artifact, id, count)) {
    avatarData.Artifact->Items.Add(id, std::make_shared<StorageArtifactItemData>(
                                           StorageArtifactItemData{id, count, Designs().Artifact->Item(id)}));
  }
  HudNews::NewIcon = true;
  avatarData.Artifact->ChangedAt.Touch();
}

// Unlike furniture and artifacts, specialties leave the icon flag alone and only touch ChangedAt.
void ChangeSpecialtyCount(MyAvatarData& avatarData, const Kivra::SpecialtyItemChangeCount& change) {
  std::int32_t id = change.SpecialtyRef(), count = change.NewItemCount();
  if (!ChangeHeldCount(*avatarData.Specialty, id, count)) {
    avatarData.Specialty->Items.Add(id, std::make_shared<StorageSpecialtyItemData>(
                                            StorageSpecialtyItemData{id, count, Designs().Specialty->Item(id)}));
  }
  avatarData.Specialty->ChangedAt.Touch();
}

// Works on the bag's own list, so the caller must pass a reference to it and not a copy. Erasing
// makes the iterator invalid, which is why each branch uses it only once.
static void ChangeClothBagItemCount(std::vector<std::shared_ptr<Kivra::ClothBagItem>>& items, std::int32_t equipmentRef,
                                    std::int32_t newCount) {
  auto item =
      std::find_if(items.begin(), items.end(), [&](const auto& held) { return held->EquipmentRef() == equipmentRef; });
  if (item == items.end()) {
    auto added = std::make_shared<Kivra::ClothBagItem>();
    added->SetEquipmentRef(equipmentRef);
    added->SetItemCount(newCount);
    items.push_back(std::move(added));
  } else if (newCount < 1) {
    items.erase(item);
  } else {
    (*item)->SetItemCount(newCount);
  }
}

void ChangeClothBagItemCount(MyAvatarData& avatarData, const Kivra::ClothBagChangeItemCount& change) {
  // A change for a bag type that the player does not have is dropped, though the icon flag is
  // still set.
  auto bag = FindBy(avatarData.ClothBagList, &Kivra::ClothBag::ClothBagType, change.ClothBagType());
  if (bag) ChangeClothBagItemCount(bag->ItemList(), change.EquipmentRef(), change.NewItemCount());
  HudNews::NewIcon = true;
}

void ChangeTicketCount(MyAvatarData& avatarData, const Kivra::TicketItemChangeCount& change) {
  auto& storage = *avatarData.Ticket;
  std::int32_t id = change.TicketRef(), count = change.NewCount();
  // Tickets that are kept by day are looked up with the whole change instead of the number alone,
  // and a new entry for them records when they were created. For other tickets the number is
  // enough and the creation time stays at its default.
  bool isKeptByDay = StorageTicketData::IsKeptByDay(id);
  auto ticket = isKeptByDay ? storage.TryGetRouletteCoin(change) : storage.TryGetTicket(id);
  if (ticket) {
    // The count is written even if the entry is about to be erased, so whoever still holds the
    // shared pointer sees 0 and not the old count.
    ticket->Count = count;
    if (count == 0) std::erase(storage.Items, ticket);
  } else {
    auto createdAt = isKeptByDay ? change.CreatedAt() : engine::DateTime();
    storage.Items.push_back(std::make_shared<StorageTicketItemData>(
        StorageTicketItemData{id, count, Designs().Ticket->Item(id), createdAt}));
  }
  // Tickets kept by day end here: they neither touch ChangedAt nor raise the two news flags.
  if (isKeptByDay) return;
  storage.ChangedAt.Touch();
  HudNews::SubMenu = true;
  HudNews::NewIcon = true;
}

// Every type except Silo leads to the barn. SetMyAssetData replaces both stores with new objects,
// so a pointer kept from before that shows the old stock.
std::shared_ptr<StorageStuffData> GetStorage(Kivra::Blueprint::StuffType type) {
  const auto& avatar = Me();
  return type == Kivra::Blueprint::StuffType::Silo ? avatar.Seed : avatar.Stuff;
}

// If 5 are needed, 3 in the silo and 3 in the barn are not enough, but 5 in either one are.
bool IsEnoughOrder(const StorageStuffData& seedData, const StorageStuffData& storageData, std::int32_t itemRefID,
                   std::int32_t count) {
  return seedData.FindItemByRefID(itemRefID) >= count || storageData.FindItemByRefID(itemRefID) >= count;
}

bool IsEnoughOrder(const StorageStuffData& seedData, const StorageStuffData& storageData,
                   const std::vector<std::shared_ptr<Kivra::MaterialItem>>& items) {
  return std::all_of(items.begin(), items.end(), [&](const auto& item) {
    // An item number of 0 marks an unused slot and passes. An empty list passes as well.
    return item->ItemRef() == 0 || IsEnoughOrder(seedData, storageData, item->ItemRef(), item->Count());
  });
}

static bool IsTreeFruit(std::int32_t stuffRefID) {
  const auto& trees = Designs().Tree->Records();
  return std::any_of(trees.begin(), trees.end(),
                     [&](const auto& tree) { return tree.second->FruitID() == stuffRefID; });
}

bool IsEmptyCropAfterSupply(std::int32_t stuffRefID, std::int64_t count, std::int32_t reservedCount) {
  auto stuff = Designs().Stuff->Item(stuffRefID);
  // Only silo stuff that also has a crop record can be used as seed, so anything else is answered
  // with false at once.
  if (!stuff || stuff->Type() != Kivra::Blueprint::StuffType::Silo || !Designs().Crop->Item(stuffRefID)) return false;
  auto& data = DataManager::Instance();
  auto item = Me().Seed->Items.Find(stuffRefID);
  // True needs an exact match: with 10 held and 2 reserved, giving away 8 leaves no seeds, while 7
  // leaves one. Fruit that grows on a tree is left out even if it has a crop record. Outside the
  // player's own town the fields are not asked, and the crop counts as not growing.
  if (!item || (*item)->Count() - reservedCount != count || IsTreeFruit(stuffRefID)) return false;
  // A crop that is still growing will bring new seeds.
  return !data.IsInMyTown() || !FarmManager::Instance().IsExistCrop(stuffRefID);
}

// Each ticket covers a fixed number of minutes, and a started portion costs a whole ticket. If a
// ticket covers 30 minutes, 60 remaining minutes need 2 tickets and 61 need 3. Work whose end has
// passed needs none. The lower bound of 1 minute prevents a division by zero.
std::int32_t NeedLightningTicketCount(engine::DateTime endAt) {
  auto remaining = endAt - ServerNow();
  if (remaining.Ticks <= 0) return 0;
  auto minutes = ConstantOf(Kivra::Blueprint::ConstantType::LightningTicketFactorySkipTimeMinute);
  return static_cast<std::int32_t>(
      std::ceil(static_cast<float>(remaining.TotalSeconds() / (std::max(minutes, 1) * 60.0))));
}

}  // namespace DataHelper
