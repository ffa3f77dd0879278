#pragma once

#include "engine/routine/Routine.h"
#include "game/foundation/states/StateBase.h"

// A state whose behaviour can be written as a routine. Run() then replaces Update() and is continued every frame; to
// pause for longer it yields a StateWaitForSeconds.
class StateBaseEx : public StateBase {
 public:
  using StateBase::StateBase;

  // Distinguishes states that have the same ID.
  virtual int GetTag() const { return 0; }
  virtual engine::Routine Run() { return {}; }
};
