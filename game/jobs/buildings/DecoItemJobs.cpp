/*
 * Applies added, moved and removed furniture to the item list of a house, then to the pieces in
 * its room. The list is updated for a known house on any land, while the scene follows just when
 * the player is in that house's room. Both steps find an item by its number, and the land in the
 * change leads to the house.
 */
#include "game/jobs/buildings/DecoItemJobs.h"

#include "game/characters/AvatarManager.h"
#include "game/data/town/buildings/FurnitureData.h"
#include "game/data/town/buildings/HouseData.h"
#include "game/data/town/buildings/HouseInteriorData.h"
#include "game/jobs/Lists.h"
#include "game/jobs/buildings/BuildingChanges.h"
#include "game/world/rooms/FurnitureController.h"
#include "game/world/rooms/FurnitureManager.h"
#include "schema/wire/Common.h"
#include "schema/wire/Interior.h"

static void UpdateDecoItemData(const Kivra::DecoItemChangeBase& change) {
  auto itemsOf = [](std::int32_t townRef) {
    auto house = BuildingChanges::HouseOf(townRef);
    return house && house->InteriorData ? &house->InteriorData->DecoList : nullptr;
  };
  if (const auto& add = change.DecoItemChangeAdd()) {
    const auto& item = add->NewDecoItem();
    if (auto* items = item ? itemsOf(item->TownRef()) : nullptr) {
      // An item with the same number is dropped first, so a repeated add replaces it instead of
      // listing it twice.
      Jobs::RemoveBy(*items, &Kivra::DecoItem::ItemNo, item->ItemNo());
      items->push_back(item);
    }
  } else if (const auto& move = change.DecoItemChangeMove()) {
    auto* items = itemsOf(move->TownRef());
    if (auto item = items ? FindBy(*items, &Kivra::DecoItem::ItemNo, move->DecoItemNo()) : nullptr) {
      // A move without a position still turns the item.
      if (move->Pos()) item->SetPos(move->Pos());
      item->SetDirection(move->Direction());
    }
  } else if (const auto& remove = change.DecoItemChangeRemove()) {
    if (auto* items = itemsOf(remove->TownRef()))
      Jobs::RemoveBy(*items, &Kivra::DecoItem::ItemNo, remove->DecoItemNo());
  }
}

// Reads the place from the piece's data, so that must be up to date before this call. Null is
// accepted, as a spawn may yield no piece.
static void SettleFurniture(const std::shared_ptr<FurnitureController>& piece) {
  if (!piece) return;
  piece->Placement.SetOrigin(piece->Data->GridPos, piece->Data->Direction, 0);
  piece->Placement.SetOriginHeight(piece->Data->PlaceHeight);
}

static void ApplyDecoItem(const Kivra::DecoItemChangeBase& change, bool notiEvent) {
  auto isInside = [](std::int32_t townRef) {
    return BuildingChanges::EnteredRoom(BuildingChanges::HouseOf(townRef)) != nullptr;
  };
  FurnitureManager& furniture = FurnitureManager::Instance();
  if (const auto& add = change.DecoItemChangeAdd()) {
    const auto& item = add->NewDecoItem();
    if (item && isInside(item->TownRef())) SettleFurniture(furniture.Spawn(*item));
  } else if (const auto& move = change.DecoItemChangeMove()) {
    // A piece that this player has moved is already in its new place.
    auto piece = furniture.Ctrls.Find({IdentifierType::Furniture, move->DecoItemNo()});
    // With notiEvent false, moves are skipped here, though adds and removals are still shown.
    if (!notiEvent || !piece || !move->Pos() || !isInside(move->TownRef())) return;
    AvatarManager::Instance().ReleaseProp(piece->ID());
    // The data is set first, because Relocate() and SettleFurniture() take the new place from it.
    piece->Data->SetPos(*move->Pos(), move->Direction());
    piece->Placement.SetDirection(move->Direction());
    piece->Relocate(piece->Data->GridPos);
    SettleFurniture(piece);
  } else if (const auto& remove = change.DecoItemChangeRemove()) {
    if (isInside(remove->TownRef())) furniture.Despawn({IdentifierType::Furniture, remove->DecoItemNo()});
  }
}

engine::Routine Jobs::ApplyDecoItemChange(Changes<Kivra::DecoItemChangeBase> changes, bool notiEvent) {
  for (const auto& change : changes) UpdateDecoItemData(*change);
  for (const auto& change : changes) ApplyDecoItem(*change, notiEvent);
  co_return;
}
