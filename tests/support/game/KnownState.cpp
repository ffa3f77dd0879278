#include "tests/support/game/KnownState.h"

#include "engine/thrift/Json.h"
#include "game/data/DataManager.h"
#include "game/data/avatar/AvatarAppearenceData.h"
#include "game/data/avatar/AvatarMoneyData.h"
#include "game/data/avatar/AvatarStatData.h"
#include "game/data/events/MasterData.h"
#include "game/data/pets/FieldPetData.h"
#include "game/data/player/MyAvatarData.h"
#include "game/data/player/StorageArtifactData.h"
#include "game/data/player/StorageFacilityData.h"
#include "game/data/player/StorageFurnitureData.h"
#include "game/data/player/StorageSpecialtyData.h"
#include "game/data/player/StorageStuffData.h"
#include "game/data/player/StorageTicketData.h"
#include "game/data/player/StorgeEquipmentData.h"
#include "game/data/town/ArtifactData.h"
#include "game/data/town/BoardOrderData.h"
#include "game/data/town/BoatData.h"
#include "game/data/town/SiteData.h"
#include "game/data/town/TownData.h"
#include "game/data/town/buildings/AquariumData.h"
#include "game/data/town/buildings/HouseData.h"
#include "game/data/town/buildings/HouseInteriorData.h"
#include "game/data/town/buildings/InteriorData.h"
#include "game/data/town/production/ArtifactMixerData.h"
#include "game/data/town/production/FacilityData.h"
#include "game/data/town/production/FactoryData.h"
#include "game/data/town/production/FactoryProductData.h"
#include "game/data/town/production/FarmData.h"
#include "game/data/town/production/LivestockData.h"
#include "game/data/town/production/RanchData.h"
#include "game/data/town/production/SpecialtyMakerData.h"
#include "game/data/town/production/TreeData.h"
#include "schema/wire/Boat.h"
#include "schema/wire/Equipment.h"
#include "schema/wire/FactoryProduct.h"
#include "schema/wire/Fish.h"
#include "schema/wire/Interior.h"
#include "schema/wire/Landmark.h"
#include "schema/wire/MasterWork.h"

#include <fmt/format.h>
#include <nlohmann/json.hpp>

#include <algorithm>

namespace {

class StateLines {
 public:
  template <class... Facts>
  void Add(std::string_view what, const Facts&... facts) {
    std::string line(what);
    ((line += " " + Text(facts)), ...);
    lines.push_back(std::move(line));
  }

  template <class Thing, class... Facts>
  void AddPlaced(std::string_view what, std::int64_t number, const Thing& thing, const Facts&... facts) {
    Add(what, number, "on page", thing.TownRefID, thing.GridPos, facts...);
  }

  template <class Items>
  void AddCounts(std::string_view what, const Items& items) {
    for (const auto& [id, item] : items) {
      if (item->Count != 0) Add(what, id, item->Count);
    }
  }

  std::vector<std::string> lines;

 private:
  template <class T>
  static std::string Text(const T& value) {
    if constexpr (std::is_enum_v<T>) {
      return std::to_string(static_cast<int>(value));
    } else if constexpr (std::is_same_v<T, GridPos>) {
      return fmt::format("({}, {})", value.gridX, value.gridY);
    } else if constexpr (std::is_same_v<T, engine::DateTime>) {
      return std::to_string(value.ToUnixSeconds());
    } else if constexpr (std::is_base_of_v<engine::thrift::Record, T>) {
      return engine::thrift::ToJson(value).dump();
    } else {
      return fmt::format("{}", value);
    }
  }
};

void AddPossessions(StateLines& state, const MyAvatarData& me) {
  const AvatarMoneyData& money = *me.Money;
  state.Add("money", money.Coin(), money.Heart(), money.Crystal());
  state.Add("money shown", money.FxCoin.Value(), money.FxHeart.Value(), money.FxCrystal.Value());
  state.Add("level", me.Level, me.Stat->Exp(), "shown", me.FXLevel, me.Stat->FxExp);
  for (auto [name, storage] : {std::pair("silo", me.Seed), std::pair("barn", me.Stuff)}) {
    state.Add(name, storage->TotalCount(), "of", storage->Capacity(), "shown", storage->FxTotalCount, "locked",
              storage->IsLocked());
    for (const auto& [id, item] : storage->Items) {
      if (item->Count() != 0) state.Add(name, "has", id, item->Count());
    }
  }
  state.AddCounts("furniture", me.Furniture->Items);
  state.AddCounts("decoration", me.Artifact->Items);
  state.AddCounts("specialty", me.Specialty->Items);
  state.AddCounts("stored facility", me.Facility->Items);
  for (const auto& ticket : me.Ticket->Items) {
    if (ticket->Count != 0) state.Add("ticket", ticket->RefID, ticket->Count);
  }
  for (const auto& piece : me.Equipment->GetEquipments(EquipmentSocket::Undefined)) state.Add("owns", piece->ID());
  for (const auto& piece : me.Equipment->GetMyEquipments()) state.Add("wears", piece->ID());
  for (const auto& master : me.MasterData->List) {
    state.Add("master", master->MasterID(), master->Level(), master->InWorkHouse(), master->IsWorking());
    for (auto [item, count] : master->WorkBag()) state.Add("master", master->MasterID(), "carries", item, count);
  }
  for (const auto& room : me.MasterData->WorkHouseSlots()) {
    state.Add("master's room", room->SlotNo(), room->IsUnLock(), room->MasterId());
  }
  for (const auto& fish : me.Keepnet) state.Add("in the net", *fish);
  state.Add("board locked", me.BoardOrder->IsLocked());
  for (const auto& order : me.BoardOrder->Orders) state.Add("order", order->SlotNo, order->State);
}

void AddProduction(StateLines& state, const DataManager& data, engine::DateTime now) {
  for (const auto& [no, farm] : data.Farms) {
    state.AddPlaced("plot", no, *farm, farm->CropRef ? farm->GrowAt : engine::DateTime(), farm->LuckyPowderCount);
  }
  for (const auto& [no, tree] : data.Trees) state.AddPlaced("tree", no, *tree, tree->RemainCount, tree->IsWilted());
  for (const auto& [no, ranch] : data.Ranches) {
    state.AddPlaced("ranch", no, *ranch, ranch->Direction, ranch->RanchState, ranch->IsLocked());
  }
  for (const auto& animal : data.Livestocks)
    state.Add("livestock", animal->RanchNo, animal->AnimalNo, animal->ProduceAt);
  for (const auto& [no, factory] : data.Factories) {
    state.AddPlaced("factory", no, *factory, factory->Direction, factory->FactoryState, factory->Capacity,
                    factory->IsLocked());
  }
  for (const auto& [no, queue] : data.FactoryProducts) {
    for (const auto& product : queue->Products) {
      state.Add("product", no, product->ProductNo(), std::max(product->FinishAt(), now));
    }
    for (std::int64_t product : queue->Locks) state.Add("product locked", no, product);
  }
  for (const auto& [no, maker] : data.SpecialtyMakers) {
    state.AddPlaced("maker", no, *maker, maker->FinishAt, maker->HanderTargetType, maker->HanderId, maker->HanderAccept,
                    maker->IsLocked());
  }
  for (const auto& [no, mixer] : data.ArtifactMixers)
    state.Add("mixer", no, mixer->State, mixer->SlotCount, mixer->HelperIdList.size(), mixer->IsLocked());
  for (const auto& [no, boat] : data.Boats) {
    state.Add("boat", no, boat->BoatState.Value());
    for (const auto& box : boat->BoxList) state.Add("box", no, box->BoxNo(), box->BoxState());
  }
}

void AddBuildings(StateLines& state, const DataManager& data) {
  state.Add("town", data.Town->ID, data.Town->Name.Value());
  for (const auto& [no, thing] : data.FieldDecos) state.AddPlaced("deco", no, *thing, thing->Direction);
  for (const auto& [no, thing] : data.Facilities) {
    state.AddPlaced("facility", no, *thing, thing->Direction, thing->FacilityState, thing->IsLocked());
  }
  for (const auto& [no, site] : data.Sites) {
    if (site->IsLocked()) state.Add("site locked", no);
  }
  for (const auto& [page, opened] : data.Town->OpenedSiteDic) {
    for (std::int32_t site : opened->FieldSlotRefs()) state.Add("site", site, "is open on page", page);
  }
  for (const auto& [no, pet] : data.FieldPets) state.Add("pet", no, pet->Exp, pet->WillFeedPutAt);
  for (const auto& [id, building] : data.Buildings) {
    state.Add("building", id.Type(), building->TownRefID, building->LocalGridPos, building->Direction,
              building->IsLocked());
  }
  if (auto aquarium = data.GetBuilding<AquariumData>(); aquarium && aquarium->InteriorData) {
    for (const auto& fish : aquarium->InteriorData->FishList) state.Add("in the aquarium", *fish);
  }
  if (data.MyHouse && data.MyHouse->InteriorData) {
    for (const auto& piece : data.MyHouse->InteriorData->DecoList) state.Add("in the house", *piece);
  }
}

}  // namespace

std::vector<std::string> KnownState(engine::DateTime now) {
  const DataManager& data = DataManager::Instance();
  StateLines state;
  AddPossessions(state, *data.MyAvatar);
  AddProduction(state, data, now);
  AddBuildings(state, data);
  std::ranges::sort(state.lines);
  return std::move(state.lines);
}
