#pragma once

#include "game/world/props/FixedProp.h"

// Props that show a padlock, in the player's own town, until the player reaches a certain level.

class BrokenBridge final : public FixedProp {
 public:
  BrokenBridge();
};

// The house of the hired workers.
class MasterHouse final : public FixedProp {
 public:
  MasterHouse();
};

// The guilds' flag.
class Assoication final : public FixedProp {
 public:
  Assoication();
};

// The stand of the fishing contest.
class PondFishing final : public FixedProp {
 public:
  PondFishing();
};

// The place where goods are packed into tokens. The servers' settings can hide it.
class Packing final : public FixedProp {
 public:
  Packing();
  void Start() override;

 private:
  bool IsLocked() const override;
};

// The paper with the offers of the road shops. It is never locked while an app store reviews the game.
class TestAdPeper final : public FixedProp {
 public:
  TestAdPeper();

 private:
  bool IsLocked() const override;
};
