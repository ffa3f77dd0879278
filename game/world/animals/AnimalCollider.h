#pragma once

#include "game/world/animals/ProximityCollider.h"

// Walking into a wild animal chases it away, once.
class AnimalCollider final : public ProximityCollider {
 public:
  bool kicking = false;

 protected:
  void OnPlayerEnter() override;
};
