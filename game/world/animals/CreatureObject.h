#pragma once

#include "game/world/objects/OverlayObject.h"

// A creature in the scene, and the base of the pets. (The beginning of it.)
class CreatureObject : public OverlayObject {
 public:
  // Of the idle clip that plays; 0 is the usual one.
  int IdleIndex() const { return idleIndex; }

 private:
  int idleIndex = 0;
};
