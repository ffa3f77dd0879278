#pragma once

#include "game/world/props/FixedProp.h"

// The three stations in the craft shop. Only the first one is open.

class CraftMaking final : public FixedProp {
 public:
  CraftMaking() : FixedProp({.identity = IdentifierType::CraftMaking, .runsInMapTool = true}) {}
};

class LockedCraftStation : public FixedProp {
 public:
  void CreateLockSign();
  void DestroyLockSign() { DestroyLevelLock(); }

  void OnDisable() override;

 protected:
  explicit LockedCraftStation(IdentifierType identity) : FixedProp({.identity = identity, .runsInMapTool = true}) {}

  void OnStart() override { CreateLockSign(); }
  // The padlock goes with the town's effects, while the room may serve again.
  void OnTownLoaded() override { CreateLockSign(); }
};

class CraftEvolution final : public LockedCraftStation {
 public:
  CraftEvolution() : LockedCraftStation(IdentifierType::CraftEvolution) {}
};

class CraftDismantle final : public LockedCraftStation {
 public:
  CraftDismantle() : LockedCraftStation(IdentifierType::CraftDismantle) {}
};
