#pragma once

#include "engine/routine/Routine.h"
#include "engine/scene/Component.h"

#include <cstdint>

// What pops up where the player has gained something. Each of these starts by itself and is gone after a moment.

// An icon that grows and rises.
class FloatingBonus final : public engine::Component {
 public:
  float startDelayInSec = 0;

  void Awake() override;
  void Start() override;

 private:
  engine::Routine PlayFX();
  engine::Ref<engine::SceneObject> child;
};

// A number that rises. It may belong to an effect that counts up what the player has; that is free to go on when the
// number has risen.
class FloatingGain : public engine::Component {
 public:
  std::int64_t fxID = 0;  // 0 for none

  void Awake() override;
  void Start() override;
  void OnDestroy() override { ReleaseFX(); }

 protected:
  explicit FloatingGain(const char* childName) : childName_(childName) {}

 private:
  engine::Routine PlayFX();
  void ReleaseFX();

  const char* childName_;
  engine::Ref<engine::SceneObject> child;
};

class FloatingExp final : public FloatingGain {
 public:
  FloatingExp() : FloatingGain("Exp") {}
};

class FloatingFieldPoint final : public FloatingGain {
 public:
  FloatingFieldPoint() : FloatingGain("Happy") {}
};

// Effects that move by themselves, and only have to end.
class FloatingCoin final : public engine::Component {
 public:
  float duration = 0;
  void Start() override;
};

class FloatingRuby final : public engine::Component {
 public:
  float duration = 0;
  void Start() override;
};
