/*
 * Holds the state, identity, design and grid position of one treasure box. The constructor fills
 * them together, and SetState later changes the state alone.
 */
#pragma once

#include "game/foundation/grid/GridPos.h"
#include "game/foundation/grid/InstanceID.h"
#include "schema/design/Forward.h"
#include "schema/wire/Forward.h"

#include <memory>

// A treasure box on a field slot.
class TreasureBoxData {
 public:
  // The slot's position is copied and slotID is not kept.
  TreasureBoxData(const Kivra::TreasureBoxNew& treasureBox, std::int32_t slotID);
  void SetState(Kivra::TreasureBoxNewState state) { TreasureBoxState = state; }
  std::shared_ptr<Kivra::GrSize> Area() const;
  std::shared_ptr<Kivra::Vector2f> PivotOffset() const;

  Kivra::TreasureBoxNewState TreasureBoxState{};
  ::InstanceID InstanceID;
  std::shared_ptr<Kivra::Blueprint::TreasureBox> TreasureBoxRef;
  ::GridPos GridPos;
};
