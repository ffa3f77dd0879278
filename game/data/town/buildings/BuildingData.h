#pragma once

#include "game/foundation/LockableBase.h"
#include "game/foundation/grid/GridPos.h"
#include "game/foundation/grid/InstanceID.h"
#include "schema/design/Forward.h"
#include "schema/wire/Forward.h"

#include <string>

// Which step of a building's construction is shown. COMPLETEAUTO: the construction time is over. COMPLETECLICKED: the
// player has tapped the finished building. COMPLETENOW: the player has paid to finish it at once.
enum class BuildingBuildState { NONE, FIRSTPLACE, CONSTRUCTSTART, COMPLETEAUTO, COMPLETECLICKED, COMPLETENOW };

// A building of the town, such as a house, a shop, the aquarium or a landmark. An upgrade keeps the BuildingId.
class BuildingData : public LockableBase {
 public:
  virtual ~BuildingData() = default;

  void Set(const InstanceID& buildingId, const InstanceID& interiorId, std::int32_t townRefID, const Kivra::GrPos& pos,
           Kivra::Blueprint::Direction direction);
  // Call this after an upgrade: gives the building the room of its new grade.
  void SetInteriorId(std::int32_t buildingRefId);
  void SetLocalGridPos(const Kivra::GrPos& pos, Kivra::Blueprint::Direction direction);
  void SetTownRefID(std::int32_t townRefID) { TownRefID = townRefID; }

  InstanceID BuildingId, InteriorId;
  std::int32_t TownRefID = 0;
  GridPos LocalGridPos;
  Kivra::Blueprint::Direction Direction{};
  std::string BGM;
  BuildingBuildState BuildState = BuildingBuildState::NONE;
};
