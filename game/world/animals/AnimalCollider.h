#pragma once

#include "game/world/animals/ProximityCollider.h"

// Makes the player's character shoot at a wild animal that the player walks into, but only once.
class AnimalCollider final : public ProximityCollider {
 public:
  bool kicking = false;

 protected:
  void OnPlayerEnter() override;
};
