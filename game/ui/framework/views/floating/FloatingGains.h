#pragma once

#include "engine/routine/Routine.h"
#include "engine/scene/Component.h"

#include <cstdint>

// Effects that appear where the player has gained something. Each starts by itself and is destroyed after a moment.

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

// A number that rises. It may belong to an effect of AssetChangesetManager, which continues when the number has risen.
class FloatingGain : public engine::Component {
 public:
  std::int64_t fxID = 0;  // id of that effect, or 0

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

// Effects that move by themselves, and are destroyed after `duration` seconds.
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
