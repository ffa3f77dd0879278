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
  // Creates the padlock again. It is removed together with the town's effects, but the room may be reused.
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
