#pragma once

#include "game/world/animals/ProximityCollider.h"

// Walking into an animal gathers what it has made.
class LivestockCollider final : public ProximityCollider {
 protected:
  void OnPlayerEnter() override;
};

// The player jumps over a fence.
class RanchCollider final : public ProximityCollider {
 protected:
  bool WorksInAnyTown() const override { return true; }
  void OnPlayerEnter() override;
};
