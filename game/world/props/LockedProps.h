#pragma once

#include "game/world/props/FixedProp.h"

// Props that show nothing but a padlock, in the player's own town, until a level is reached.

class BrokenBridge final : public FixedProp {
 public:
  BrokenBridge();
};

// Where the hired workers live.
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

// Where goods are packed into tokens. The operators may hide it.
class Packing final : public FixedProp {
 public:
  Packing();
  void Start() override;

 private:
  bool IsLocked() const override;
};

// The paper with the road shops' offers. A store's reviewer finds it open.
class TestAdPeper final : public FixedProp {
 public:
  TestAdPeper();

 private:
  bool IsLocked() const override;
};
