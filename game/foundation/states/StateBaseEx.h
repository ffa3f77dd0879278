#pragma once

#include "engine/routine/Routine.h"
#include "game/foundation/states/StateBase.h"

// A state whose behaviour can be written as one routine with pauses. The routine then takes the place of Update, a step
// a frame; to pause for longer it yields a StateWaitForSeconds.
class StateBaseEx : public StateBase {
 public:
  using StateBase::StateBase;

  // Tells kinds of one state apart.
  virtual int GetTag() const { return 0; }
  virtual engine::Routine Run() { return {}; }
};
