#pragma once

#include "game/foundation/states/StateBaseEx.h"
#include "game/foundation/states/StateManager.h"
#include "game/world/sky/SkyStates.h"

class EnvironmentController;

// One state of the sky. It is shown at once, or replaces the previous one within `variationTime` seconds.
class SkyState final : public StateBaseEx {
 public:
  SkyState(E_SKY_STATE state, float variationTime);

  E_SKY_STATE State() const { return static_cast<E_SKY_STATE>(ID); }

  void Enter() override;
  void Update() override;

  E_SKY_STATE LastState = E_SKY_STATE::None;
  engine::Ref<EnvironmentController> controller;

 private:
  float variationTime_;  // seconds; 0 after the change is complete
};

// Tells each new state of the sky which state was before it.
class SkyStateManager final : public StateManager {
 public:
  explicit SkyStateManager(engine::Ref<EnvironmentController> skyController) : skyController_(skyController) {}

 private:
  void OnSetupState(const std::shared_ptr<StateBase>& state, bool reset) override;

  engine::Ref<EnvironmentController> skyController_;
  E_SKY_STATE lastState_ = E_SKY_STATE::None;
};
