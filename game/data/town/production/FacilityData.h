#pragma once

#include "engine/platform/time/DateTime.h"
#include "game/foundation/LockableBase.h"
#include "game/foundation/grid/GridPos.h"
#include "schema/design/Forward.h"
#include "schema/wire/Forward.h"

#include <memory>

// Which step of a facility's construction is shown. COMPLETEAUTO: the construction time is over, or the player has paid
// to skip it. COMPLETECLICKED: the player has completed the facility.
enum class FacilityBuildState { NONE, FIRSTPLACE, CONSTRUCTSTART, COMPLETEAUTO, COMPLETECLICKED };

// A facility of the town. It takes time to build and materials to complete.
class FacilityData final : public LockableBase {
 public:
  void Set(std::int64_t facilityID, std::int32_t facilityRefID, std::int32_t townRefID);
  void SetPos(const Kivra::GrPos& pos, Kivra::Blueprint::Direction direction);
  void SetState(Kivra::FacilityState state, engine::DateTime buildAt);
  void SetTownRefID(std::int32_t townRefID) { TownRefID = townRefID; }

  // IsWaitForBuild() is true during the construction, IsWaitForBuildComplete() after it until the player completes the
  // facility.
  bool IsWaitForBuild() const;
  bool IsWaitForBuildComplete() const;
  // Whether the player can complete the facility now: its construction time is over, and the player has the materials.
  bool CheckMatForComplete() const;

  std::int64_t FacilityID = 0;
  std::shared_ptr<Kivra::Blueprint::Facility> FacilityRef;
  std::int32_t TownRefID = 0;
  ::GridPos GridPos;
  Kivra::Blueprint::Direction Direction{};
  engine::DateTime BuildAt;
  Kivra::FacilityState FacilityState{};
  FacilityBuildState BuildState = FacilityBuildState::NONE;
};
