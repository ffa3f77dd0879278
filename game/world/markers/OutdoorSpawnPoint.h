#pragma once

#include "engine/scene/Component.h"

// Marks a place where characters appear outdoors: at the town's entry, before a building, or at the station.
class OutdoorSpawnPoint final : public engine::Component {
 public:
  enum class PointType { TownEntry = 0, BuildingEntry = 1, StationEntry = 2 };

  PointType spotType = PointType::TownEntry;
  int buidlingRefID = 0;
};
