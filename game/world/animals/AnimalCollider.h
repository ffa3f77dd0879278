#pragma once

#include "game/world/animals/ProximityCollider.h"

// Makes the player's character shoot at a wild animal that the player walks into, but only once. After a refusal, the
// player has to touch the animal.
class AnimalCollider final : public ProximityCollider {
 public:
  bool kicking = false;  // cleared for each new animal, because the collider stays on a pooled model

 protected:
  void OnPlayerEnter() override;
};
