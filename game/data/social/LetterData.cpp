/*
 * Fills in a letter in two independent steps: number, town, state and removal time in one, the
 * grid position in the other.
 */
#include "game/data/social/LetterData.h"

#include "game/foundation/VectorExtensions.h"

void LetterData::Set(std::int64_t letterNo, std::int32_t townRefID, Kivra::LetterState state,
                     engine::DateTime removeAt) {
  LetterNo = letterNo;
  TownRefID = townRefID;
  State = state;
  RemoveAt = removeAt;
}

void LetterData::SetPos(const Kivra::GrPos& pos) { GridPos = ToGridPos(pos); }
