#pragma once

#include "game/world/animals/ProximityCollider.h"

// Makes the player's character shoot at a wild animal that the player walks into, unless the character is shooting
// already.
class AnimalCollider final : public ProximityCollider {
 protected:
  void OnPlayerEnter() override;
};
