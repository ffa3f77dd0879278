#pragma once

#include "game/foundation/states/StateBaseEx.h"
#include "game/foundation/states/StateManager.h"
#include "game/world/sky/SkyStates.h"

class EnvironmentController;

// One sky: it is there at once, or comes out of the one before over so many seconds.
class SkyState final : public StateBaseEx {
 public:
  SkyState(E_SKY_STATE state, float variationTime);

  E_SKY_STATE State() const { return static_cast<E_SKY_STATE>(ID); }

  void Enter() override;
  void Update() override;

  E_SKY_STATE LastState = E_SKY_STATE::None;
  engine::Ref<EnvironmentController> controller;

 private:
  float variationTime_;  // 0 once it is all there
};

// Tells each sky which one it follows.
class SkyStateManager final : public StateManager {
 public:
  explicit SkyStateManager(engine::Ref<EnvironmentController> skyController) : skyController_(skyController) {}

 private:
  void OnSetupState(const std::shared_ptr<StateBase>& state, bool reset) override;

  engine::Ref<EnvironmentController> skyController_;
  E_SKY_STATE lastState_ = E_SKY_STATE::None;
};
