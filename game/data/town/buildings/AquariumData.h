#pragma once

#include "engine/platform/time/DateTime.h"
#include "game/data/town/buildings/BuildingData.h"

#include <memory>

class AquariumInteriorData;

// The town's aquarium, where the player shows the fish.
class AquariumData final : public BuildingData {
 public:
  AquariumData& Set(std::int32_t buildingGroupID, std::int32_t buildingRefID, std::int32_t townRefID,
                    const Kivra::GrPos& pos, Kivra::Blueprint::Direction direction);
  void SetAquariumRefID(std::int32_t buildingRefID);
  void SetBuildingState(engine::DateTime buildAt, Kivra::AquariumState state);
  void SetInteriorData(std::shared_ptr<AquariumInteriorData> interiorData) { InteriorData.swap(interiorData); }

  // While it is built; and afterwards, until the player completes it.
  bool IsWaitForBuild() const;
  bool IsWaitForBuildComplete() const;

  std::shared_ptr<Kivra::Blueprint::Aquarium> AquariumRef;  // of its present grade
  engine::DateTime BuildAt;
  Kivra::AquariumState BuildingState{};
  std::shared_ptr<AquariumInteriorData> InteriorData;
};
