/*
 * Keeps the coverings of a house's numbered slots. Floors and wallpapers share the same helpers:
 * removing one by its reference empties the slot but keeps its entry, whereas a removed partition
 * loses its entry. Set must run before the functions that fill all slots, because they take the
 * slot count from HouseRef.
 */
#include "game/data/town/buildings/HouseInteriorData.h"

#include "game/design/BlueprintStorage.h"
#include "schema/design/Building.h"
#include "schema/wire/Interior.h"

#include <algorithm>

namespace {

template <class T>
using List = HouseInteriorData::List<T>;

// With slots 1 and 2 holding 10, a covering of 30 for slot 2 changes that entry in place, while
// one for slot 3 is appended. An appended entry is the caller's own object, so later changes to it
// show on both sides.
template <class Covering>
void Cover(List<Covering>& slots, const std::shared_ptr<Covering>& covering) {
  auto slot = std::ranges::find_if(slots, [&](const auto& s) { return s->SlotNo() == covering->SlotNo(); });
  if (slot == slots.end()) {
    slots.push_back(covering);
  } else {
    (*slot)->SetFurnitureRef(covering->FurnitureRef());
  }
}

template <class Covering>
void CoverAll(List<Covering>& slots, int count, std::int32_t furnitureRef) {
  // Old entries are dropped, then slots are numbered from 1: a count of 3 gives slots 1, 2 and 3.
  // A count of 0, as without a HouseRef, leaves the list empty.
  slots.clear();
  for (int slotNo = 1; slotNo <= count; ++slotNo) {
    auto& covering = slots.emplace_back(std::make_shared<Covering>());
    covering->SetSlotNo(static_cast<std::int16_t>(slotNo));
    covering->SetFurnitureRef(furnitureRef);
  }
}

template <class Covering>
void Uncover(List<Covering>& slots, std::int32_t furnitureRef) {
  for (const auto& slot : slots) {
    if (slot->FurnitureRef() == furnitureRef) slot->SetFurnitureRef(0);
  }
}

}  // namespace

// The town goes into both identities here. The covering lists are not touched, so a new grade
// keeps the old entries until they are replaced.
void HouseInteriorData::Set(std::int64_t buildingGroupID, std::int32_t houseRefID, std::int32_t townRefId) {
  InteriorData::Set({IdentifierType::House, buildingGroupID, townRefId},
                    {IdentifierType::HouseInterior, houseRefID, townRefId});
  HouseRef = Designs().House->Item(houseRefID);
}

void HouseInteriorData::AddLinoleums(const List<Kivra::Linoleum>& linoleums) {
  for (const auto& linoleum : linoleums) Cover(LinoleumList, linoleum);
}

void HouseInteriorData::SetAllLinoleumByRef(std::int32_t furnitureRef) {
  CoverAll(LinoleumList, HouseRef ? HouseRef->LinoleumSlotCount() : 0, furnitureRef);
}

void HouseInteriorData::RemoveLinoleumByRef(std::int32_t furnitureRef) { Uncover(LinoleumList, furnitureRef); }

void HouseInteriorData::AddWallpapers(const List<Kivra::WallPaper>& wallpapers) {
  for (const auto& wallpaper : wallpapers) Cover(WallpaperList, wallpaper);
}

void HouseInteriorData::SetAllWallpaperByRef(std::int32_t furnitureRef) {
  CoverAll(WallpaperList, HouseRef ? HouseRef->WallPaperSlotCount() : 0, furnitureRef);
}

void HouseInteriorData::RemoveWallpaperByRef(std::int32_t furnitureRef) { Uncover(WallpaperList, furnitureRef); }

void HouseInteriorData::AddParitions(const List<Kivra::Partition>& partitions) {
  // Do not pass PartitionList itself, because an erase would invalidate this loop.
  for (const auto& partition : partitions) {
    if (partition->FurnitureRef() == 0) {
      RemoveParitionSlot(partition->SlotNo());
    } else {
      Cover(PartitionList, partition);
    }
  }
}

void HouseInteriorData::RemoveParitionSlot(std::int16_t slotNo) {
  auto slot = std::ranges::find_if(PartitionList, [&](const auto& s) { return s->SlotNo() == slotNo; });
  // Slot number 0 is ignored even if an entry carries it.
  if (slotNo != 0 && slot != PartitionList.end()) PartitionList.erase(slot);
}

void HouseInteriorData::RemoveParitionByRef(std::int32_t furnitureRef) {
  std::erase_if(PartitionList, [&](const auto& slot) { return slot->FurnitureRef() == furnitureRef; });
}
