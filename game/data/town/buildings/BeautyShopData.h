#pragma once

#include "engine/platform/time/DateTime.h"
#include "game/data/town/buildings/BuildingData.h"

#include <memory>

class BeautyShopInteriorData;

// The town's beauty shop, where players change their hair and face.
class BeautyShopData final : public BuildingData {
 public:
  BeautyShopData& Set(std::int32_t buildingGroupID, std::int32_t buildingRefID, std::int32_t townRefID,
                      const Kivra::GrPos& pos, Kivra::Blueprint::Direction direction);
  void SetBeautyShopRefID(std::int32_t buildingRefID);
  void SetBuildingState(engine::DateTime buildAt, Kivra::BeautyShopState state);
  void SetInteriorData(std::shared_ptr<BeautyShopInteriorData> interiorData) { InteriorData.swap(interiorData); }

  // IsWaitForBuild() is true during the construction, IsWaitForBuildComplete() after it until the player completes the
  // shop.
  bool IsWaitForBuild() const;
  bool IsWaitForBuildComplete() const;

  std::shared_ptr<Kivra::Blueprint::BeautyShop> BeautyShopRef;  // the design of the present grade
  engine::DateTime BuildAt;
  Kivra::BeautyShopState BuildingState{};
  std::shared_ptr<BeautyShopInteriorData> InteriorData;
};
