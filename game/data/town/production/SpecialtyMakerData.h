/*
 * Describes one specialty maker: its place, what it makes and until when, and who helps. The
 * setters just store single values, so a complete update takes several calls, and HasProduct()
 * works from FinishAt alone.
 */
#pragma once

#include "engine/platform/time/DateTime.h"
#include "engine/reactive/Stamp.h"
#include "game/foundation/LockableBase.h"
#include "game/foundation/grid/GridPos.h"
#include "schema/design/Forward.h"
#include "schema/wire/Forward.h"

#include <memory>

// A workshop where another player can help. Both players are rewarded for it.
class SpecialtyMakerData final : public LockableBase {
 public:
  // Leaves position, finish time, product and helper as they were; reusing an object for another
  // workshop means setting those too.
  void Set(std::int64_t specialtyMakerID, std::int32_t specialtyRefID, std::int32_t townRefID);
  void SetTownRefID(std::int32_t townRefID) { TownRefID = townRefID; }
  void SetPos(const Kivra::GrPos& pos, Kivra::Blueprint::Direction direction);
  // Passing the earliest DateTime marks the workshop as idle, and HasProduct() is then false.
  void SetFinishAt(engine::DateTime finishAt) { FinishAt = finishAt; }
  void SetHanderTarget(Kivra::SpecialtyMakerHanderTargetType target) { HanderTargetType = target; }
  void SetHanderId(std::int64_t handerId) { HanderId = handerId; }
  void SetHanderAccept(bool accept) { HanderAccept = accept; }
  void SetProductRef(std::int32_t productRef) { ProductRef = productRef; }
  void SetProductCount(std::int16_t count) { ProductCount = count; }

  bool HasProduct() const;

  std::int64_t SpecialtyMakerID = 0;
  std::shared_ptr<Kivra::Blueprint::Specialty> SpecialtyMakerRef;
  // HanderTarget can be constructed from these bits to check whether the player is admitted.
  Kivra::SpecialtyMakerHanderTargetType HanderTargetType{};  // who may help
  std::int64_t HanderId = 0;                                 // the avatar who helps
  bool HanderAccept = false;
  engine::DateTime FinishAt;  // the earliest DateTime if nothing is being made
  std::int32_t TownRefID = 0;
  ::GridPos GridPos;
  Kivra::Blueprint::Direction Direction{};
  std::int32_t ProductRef = 0;
  std::int16_t ProductCount = 0;
  // Not changed by the setters above.
  engine::Stamp UpdatedAt;
};
