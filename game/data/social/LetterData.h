/*
 * Plain record of one letter. Set() and SetPos() fill different fields, so until both have run,
 * the rest keep their initial values.
 */
#pragma once

#include "engine/platform/time/DateTime.h"
#include "game/foundation/grid/GridPos.h"
#include "schema/wire/Forward.h"

#include <cstdint>

// A letter that lies in a town's field.
class LetterData {
 public:
  void Set(std::int64_t letterNo, std::int32_t townRefID, Kivra::LetterState state, engine::DateTime removeAt);
  void SetPos(const Kivra::GrPos& pos);
  bool IsOutdoor() const { return true; }

  std::int64_t LetterNo = 0;
  std::int32_t TownRefID = 0;
  ::GridPos GridPos;
  Kivra::LetterState State{};
  engine::DateTime RemoveAt;
};
