#pragma once

#include "game/data/town/buildings/BuildingData.h"

#include <memory>

class HouseInteriorData;

// The house on one of a town's lands. It stays the same building through all its grades.
class HouseData final : public BuildingData {
 public:
  HouseData& Set(std::int64_t buildingId, std::int32_t houseRefID, std::int32_t townRefID, const Kivra::GrPos& pos,
                 Kivra::Blueprint::Direction direction);
  void SetHouseRefID(std::int32_t houseRefID);
  void SetInteriorData(std::shared_ptr<HouseInteriorData> interiorData) { InteriorData.swap(interiorData); }
  void SetInteriorPoint(std::int32_t interiorPoint) { InteriorPoint = interiorPoint; }

  std::shared_ptr<Kivra::Blueprint::House> HouseRef;
  std::int32_t InteriorPoint = 0;  // points for the furniture in the house
  std::shared_ptr<HouseInteriorData> InteriorData;
  std::string TutorialResource;  // the model that a tutorial shows instead of the house; empty if none
};
