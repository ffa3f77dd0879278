#pragma once

#include "game/data/town/buildings/BuildingData.h"

#include <memory>

// The building of the silo or the barn. The goods in it are in the player's StorageStuffData.
class WareHouseData final : public BuildingData {
 public:
  WareHouseData& Set(std::int64_t buildingId, std::int32_t wareHouseRefId, std::int32_t townRefID,
                     const Kivra::GrPos& pos, Kivra::Blueprint::Direction direction);
  void SetWareHouseRefID(std::int32_t wareHouseRefId);

  std::shared_ptr<Kivra::Blueprint::WareHouse> WareHouseRef;
};
