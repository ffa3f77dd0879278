#pragma once

#include "engine/platform/time/DateTime.h"
#include "game/data/town/buildings/BuildingData.h"

#include <memory>

class BeautyShopInteriorData;

// The town's beauty shop, where hair and faces are changed.
class BeautyShopData final : public BuildingData {
 public:
  BeautyShopData& Set(std::int32_t buildingGroupID, std::int32_t buildingRefID, std::int32_t townRefID,
                      const Kivra::GrPos& pos, Kivra::Blueprint::Direction direction);
  void SetBeautyShopRefID(std::int32_t buildingRefID);
  void SetBuildingState(engine::DateTime buildAt, Kivra::BeautyShopState state);
  void SetInteriorData(std::shared_ptr<BeautyShopInteriorData> interiorData) { InteriorData.swap(interiorData); }

  // While it is built; and afterwards, until the player completes it.
  bool IsWaitForBuild() const;
  bool IsWaitForBuildComplete() const;

  std::shared_ptr<Kivra::Blueprint::BeautyShop> BeautyShopRef;  // of its present grade
  engine::DateTime BuildAt;
  Kivra::BeautyShopState BuildingState{};
  std::shared_ptr<BeautyShopInteriorData> InteriorData;
};
