#pragma once

#include "game/data/town/buildings/BuildingData.h"

#include <memory>

// A landmark of a town. Some landmarks have a game.
class LandmarkData final : public BuildingData {
 public:
  LandmarkData& Set(std::int32_t landmarkNo, std::int32_t landmarkRefID, std::int32_t townRefID,
                    const Kivra::GrPos& pos, Kivra::Blueprint::Direction direction);
  void SetLandmarkRefID(std::int32_t landmarkRefID);

  std::shared_ptr<Kivra::Blueprint::Landmark> LandmarkRef;
};
