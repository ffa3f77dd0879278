#pragma once

#include "engine/platform/time/DateTime.h"
#include "game/foundation/grid/InstanceID.h"
#include "schema/design/Forward.h"
#include "schema/wire/Forward.h"

#include <memory>
#include <vector>

class VisitorData;

// The room inside a building.
class InteriorData {
 public:
  virtual ~InteriorData() = default;
  void Set(const InstanceID& buildingId, const InstanceID& interiorId);

  InstanceID BuildingId, InteriorId;
};

class ShopInteriorData final : public InteriorData {
 public:
  void Set(std::int32_t buildingGroupId, std::int32_t buildingRefId);

  std::shared_ptr<Kivra::Blueprint::Shop> BuildingInteriorRef;
};

class BeautyShopInteriorData final : public InteriorData {
 public:
  void Set(std::int32_t buildingGroupId, std::int32_t buildingRefId);

  std::shared_ptr<Kivra::Blueprint::BeautyShop> BuildingInteriorRef;
};

// The fish tanks, and the coins that visiting townsfolk leave for looking at the fish.
class AquariumInteriorData final : public InteriorData {
 public:
  void Set(std::int32_t buildingGroupId, std::int32_t buildingRefId);

  std::shared_ptr<Kivra::Blueprint::Aquarium> BuildingInteriorRef;
  std::vector<std::shared_ptr<Kivra::Fish>> FishList;
  std::int32_t RemainFishReward = 0;  // coins that were earned before FishRewardStartAt
  float FishRewardPerTime = 0;        // coins per minute
  engine::DateTime FishRewardStartAt;
  std::vector<std::shared_ptr<VisitorData>> VisitorList;
  std::shared_ptr<Kivra::FishTank> RiverFishTank, SeaFishTank;
};
