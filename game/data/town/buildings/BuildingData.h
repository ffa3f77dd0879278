#pragma once

#include "game/foundation/LockableBase.h"
#include "game/foundation/grid/GridPos.h"
#include "game/foundation/grid/InstanceID.h"
#include "schema/design/Forward.h"
#include "schema/wire/Forward.h"

#include <string>

// How far the show of a construction is. COMPLETE... is how its end came about: by itself, with a tap, or bought.
enum class BuildingBuildState { NONE, FIRSTPLACE, CONSTRUCTSTART, COMPLETEAUTO, COMPLETECLICKED, COMPLETENOW };

// A building of the town that can be entered or talked to: houses, shops, the aquarium, the warehouse and the like.
// It keeps its BuildingId when it is upgraded; its InteriorId then changes.
class BuildingData : public LockableBase {
 public:
  virtual ~BuildingData() = default;

  void Set(const InstanceID& buildingId, const InstanceID& interiorId, std::int32_t townRefID, const Kivra::GrPos& pos,
           Kivra::Blueprint::Direction direction);
  // The room of another grade.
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
