#pragma once

#include "game/world/animals/ProximityCollider.h"

// Collects an animal's product when the player walks into the animal.
class LivestockCollider final : public ProximityCollider {
 protected:
  void OnPlayerEnter() override;
};

// Makes the player jump over the fence of a ranch.
class RanchCollider final : public ProximityCollider {
 protected:
  bool WorksInAnyTown() const override { return true; }
  void OnPlayerEnter() override;
};
