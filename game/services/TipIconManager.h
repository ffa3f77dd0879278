#pragma once

#include "engine/reactive/ReactiveValue.h"
#include "game/core/ManagerBase.h"

// The small marks that point the player at something to do. (The beginning of it.)
class TipIconManager final : public ManagerBase<TipIconManager> {
 public:
  // Whether a site can be opened has to be looked at anew.
  engine::ReactiveValue<bool> DirtySiteOpen;
};
