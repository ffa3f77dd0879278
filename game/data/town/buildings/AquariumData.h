#pragma once

#include "engine/platform/time/DateTime.h"
#include "game/data/town/buildings/BuildingData.h"

#include <memory>

class AquariumInteriorData;

// The town's aquarium, where its owner keeps fish on show.
class AquariumData final : public BuildingData {
 public:
  AquariumData& Set(std::int32_t buildingGroupID, std::int32_t buildingRefID, std::int32_t townRefID,
                    const Kivra::GrPos& pos, Kivra::Blueprint::Direction direction);
  void SetAquariumRefID(std::int32_t buildingRefID);
  void SetBuildingState(engine::DateTime buildAt, Kivra::AquariumState state);
  void SetInteriorData(std::shared_ptr<AquariumInteriorData> interiorData) { InteriorData.swap(interiorData); }

  // IsWaitForBuild() is true during the construction, IsWaitForBuildComplete() after it until the player completes the
  // aquarium.
  bool IsWaitForBuild() const;
  bool IsWaitForBuildComplete() const;

  std::shared_ptr<Kivra::Blueprint::Aquarium> AquariumRef;  // the design of the present grade
  engine::DateTime BuildAt;
  Kivra::AquariumState BuildingState{};
  std::shared_ptr<AquariumInteriorData> InteriorData;
};
