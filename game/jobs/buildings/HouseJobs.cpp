/*
 * Fills the data of houses and their rooms, shows the houses, and applies later changes to both.
 * Moves and upgrades go through two passes, all data first and the scene after, while changes to
 * linoleum, wallpaper and partitions update data and room one change at a time. For these, the
 * data changes whether or not the house is shown, and the room is redrawn just when the player is
 * in it. The open room and the house share one interior object, so a redraw reads what was just
 * changed.
 */
#include "game/jobs/buildings/HouseJobs.h"

#include "game/data/DataManager.h"
#include "game/data/player/MyAvatarData.h"
#include "game/data/town/buildings/HouseData.h"
#include "game/data/town/buildings/HouseInteriorData.h"
#include "game/design/BlueprintStorage.h"
#include "game/jobs/buildings/BuildingChanges.h"
#include "game/jobs/town/TownObjects.h"
#include "game/world/rooms/FurnitureManager.h"
#include "game/world/rooms/HouseInteriorController.h"
#include "schema/design/Building.h"
#include "schema/wire/House.h"
#include "schema/wire/Interior.h"

#include <functional>
#include <map>

static std::shared_ptr<HouseInteriorData> MakeInterior(const Kivra::House& house, std::int32_t group) {
  auto interior = std::make_shared<HouseInteriorData>();
  interior->Set(group, house.HouseRef(), house.TownRef());
  interior->SetLinoleums(house.LinoleumList());
  interior->SetWallpapers(house.WallPaperList());
  interior->SetParitions(house.PartitionList());
  interior->SetDecoItems(house.DecoItemList());
  return interior;
}

static void SetHouse(const Kivra::House& house) {
  auto design = Designs().House->Item(house.HouseRef());
  DataManager& data = DataManager::Instance();
  // Houses are keyed by the design's group and the land. A ref without a design is skipped, and
  // the other houses are still set.
  auto building = design ? data.AddHouse(design->GroupID(), house.TownRef()) : nullptr;
  if (!building) return;
  building->Set(design->GroupID(), house.HouseRef(), house.TownRef(), TownObjects::PlaceOf(house), house.Direction());
  building->SetInteriorData(MakeInterior(house, design->GroupID()));
  building->SetInteriorPoint(house.InteriorPoint());
  building->BuildState = BuildingBuildState::FIRSTPLACE;
  // Me() keeps a second copy of the ref for the house on the current land of the player's own
  // town, so setting a house and upgrading it must both update that copy.
  if (data.IsInMyTown() && building->TownRefID == data.Town->TownRefID) {
    Me().HouseInteriorRef = house.HouseRef();
  }
}

void Jobs::SetHouseData(const std::vector<std::shared_ptr<Kivra::House>>& houseList) {
  for (const auto& house : houseList) SetHouse(*house);
}

void Jobs::ApplyHouse() { TownObjects::SpawnBuildings<HouseData>(); }

static void UpgradeHouse(HouseData& house, std::int32_t houseRef) {
  house.SetHouseRefID(houseRef);
  // The interior object is changed in place rather than replaced, so an open room still points to
  // it. EnteredRoom() then notices that the room's ID no longer matches and leaves the old room as
  // it is.
  if (house.InteriorData) house.InteriorData->Set(house.BuildingId.No(), houseRef, house.TownRefID);
  DataManager& data = DataManager::Instance();
  if (data.IsInMyTown() && house.TownRefID == data.Town->TownRefID) Me().HouseInteriorRef = houseRef;
}

static void UpdateHouseData(const Kivra::HouseChangeBase& change) {
  using BuildingChanges::HouseOf;
  if (const auto& move = change.HouseChangeMove()) {
    if (auto house = HouseOf(move->TownRef())) house->SetLocalGridPos(TownObjects::PlaceOf(*move), move->Direction());
  } else if (const auto& state = change.HouseChangeState()) {
    if (auto house = HouseOf(state->TownRef())) UpgradeHouse(*house, state->HouseRef());
  } else if (const auto& points = change.HouseChangeInteriorPoint()) {
    if (auto house = HouseOf(points->TownRef())) house->SetInteriorPoint(points->NewInteriorPoint());
  } else if (auto house = HouseOf(0); change.HouseChangeInteriorRemoveAll() && house && house->InteriorData) {
    // No land is read from this change, so HouseOf(0) picks the house on the shown land.
    house->InteriorData->RemoveAllLinoleums();
    house->InteriorData->RemoveAllWallpapers();
    house->InteriorData->RemoveAllParitions();
    house->InteriorData->SetDecoItems({});
  }
}

// A new interior point has no case here, since it changes the data alone.
static void ShowHouseChange(const Kivra::HouseChangeBase& change) {
  using namespace BuildingChanges;
  if (const auto& move = change.HouseChangeMove()) {
    // The land in the change is also the key of the lookup, so a house off the shown land has
    // nothing to move in the scene.
    if (auto house = HouseOf(move->TownRef()); IsShown(house)) FollowMove(house);
  } else if (const auto& state = change.HouseChangeState()) {
    auto house = HouseOf(state->TownRef());
    if (house && house->HouseRef) Rebuild(house, house->HouseRef->Area(), house->HouseRef->PivotOffset());
  } else if (auto room = EnteredRoom(HouseOf(0)); change.HouseChangeInteriorRemoveAll() && room) {
    // Empty lists clear the room, matching the data that UpdateHouseData() has emptied.
    room->SetLinoleum({});
    room->SetWallpaper({});
    room->SetPartition({});
    FurnitureManager::Instance().ClearAll();
  }
}

engine::Routine Jobs::ApplyHouseChange(Changes<Kivra::HouseChangeBase> changes) {
  for (const auto& change : changes) UpdateHouseData(*change);
  for (const auto& change : changes) ShowHouseChange(*change);
  co_return;
}

// Changes the data of the room in the house on this land. If the player is in the room, also shows the change.
template <class Change, class Show>
static void Redecorate(std::int32_t townRef, Change change, Show show) {
  auto house = BuildingChanges::HouseOf(townRef);
  if (!house || !house->InteriorData) return;
  // The data comes first, because a `show` that redraws reads the lists back through the room.
  change(*house->InteriorData);
  if (auto room = BuildingChanges::EnteredRoom(house)) show(*room);
}

// Like Redecorate(), for slots that may belong to houses on several lands.
template <class Slots, class Change, class Show>
static void RedecorateSlots(const Slots& slots, Change change, Show show) {
  // Groups the slots by land so that a house is changed and drawn once per call. Slots on lands 3,
  // 5 and 3 give two groups, land 3 with two slots and land 5 with one, handled in that order
  // because the map is sorted.
  std::map<std::int32_t, Slots> byPage;
  for (const auto& slot : slots) byPage[slot->TownRef()].push_back(slot);
  for (const auto& page : byPage) {
    Redecorate(
        page.first, [&](auto& data) { (data.*change)(page.second); }, [&](auto& room) { show(room, page.second); });
  }
}

engine::Routine Jobs::ApplyLinoleumChange(Changes<Kivra::LinoleumChangeBase> changes) {
  auto redraw = [](HouseInteriorController& room) { room.SetLinoleum(room.Data->LinoleumList); };
  for (const auto& change : changes) {
    if (const auto& some = change->LinoleumChangeReplace()) {
      // Hands the same slots to the data and to the room, without passing the rest of the list.
      RedecorateSlots(some->LinoleumList(), &HouseInteriorData::AddLinoleums,
                      std::mem_fn(&HouseInteriorController::SetLinoleum));
    } else if (const auto& all = change->LinoleumChangeAddAll()) {
      Redecorate(
          all->TownRef(), [&](auto& data) { data.SetAllLinoleumByRef(all->FurnitureRef()); },
          [&](auto& room) { room.SetLinoleumAll(all->FurnitureRef()); });
    } else if (const auto& kind = change->LinoleumChangeRemoveByRef()) {
      // A removal redraws from the list that is left, since the change names a kind and not the
      // slots to clear.
      Redecorate(kind->TownRef(), [&](auto& data) { data.RemoveLinoleumByRef(kind->FurnitureRef()); }, redraw);
    } else if (const auto& none = change->LinoleumChangeRemoveAll()) {
      Redecorate(none->TownRef(), [](auto& data) { data.RemoveAllLinoleums(); }, redraw);
    }
  }
  co_return;
}

engine::Routine Jobs::ApplyWallpaperChange(Changes<Kivra::WallPaperChangeBase> changes) {
  auto redraw = [](HouseInteriorController& room) { room.SetWallpaper(room.Data->WallpaperList); };
  for (const auto& change : changes) {
    if (const auto& some = change->WallPaperChangeReplace()) {
      RedecorateSlots(some->WallPaperList(), &HouseInteriorData::AddWallpapers,
                      std::mem_fn(&HouseInteriorController::SetWallpaper));
    } else if (const auto& all = change->WallPaperChangeAddAll()) {
      Redecorate(
          all->TownRef(), [&](auto& data) { data.SetAllWallpaperByRef(all->FurnitureRef()); },
          [&](auto& room) { room.SetWallpaperAll(all->FurnitureRef()); });
    } else if (const auto& kind = change->WallPaperChangeRemoveByRef()) {
      Redecorate(kind->TownRef(), [&](auto& data) { data.RemoveWallpaperByRef(kind->FurnitureRef()); }, redraw);
    } else if (const auto& none = change->WallPaperChangeRemoveAll()) {
      Redecorate(none->TownRef(), [](auto& data) { data.RemoveAllWallpapers(); }, redraw);
    }
  }
  co_return;
}

engine::Routine Jobs::ApplyPartitionChange(Changes<Kivra::PartitionChangeBase> changes) {
  // Partitions are redrawn from the full list even when just some are replaced. RedecorateSlots()
  // calls this with the room and the slots, Redecorate() with the room alone, and the trailing
  // pack accepts both.
  auto redraw = [](HouseInteriorController& room, const auto&...) { room.SetPartition(room.Data->PartitionList); };
  for (const auto& change : changes) {
    if (const auto& some = change->PartitionChangeReplace()) {
      RedecorateSlots(some->PartitionList(), &HouseInteriorData::AddParitions, redraw);
    } else if (const auto& kind = change->PartitionChangeRemoveByRef()) {
      Redecorate(kind->TownRef(), [&](auto& data) { data.RemoveParitionByRef(kind->FurnitureRef()); }, redraw);
    } else if (const auto& none = change->PartitionChangeRemoveAll()) {
      Redecorate(none->TownRef(), [](auto& data) { data.RemoveAllParitions(); }, redraw);
    }
  }
  co_return;
}
