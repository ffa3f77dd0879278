#pragma once

#include "engine/platform/Log.h"
#include "game/foundation/Action.h"
#include "game/interaction/UIStateBase.h"

// The camera shows a building that has been upgraded. (The beginning of it.)
class UIStateBuildingUpgradeFx final : public UIStateBase {
 public:
  UIStateBuildingUpgradeFx(engine::SceneObject* /*target*/, float /*height*/, bool /*isGradeUp*/,
                           Core::Action<> followUp)
      : UIStateBase(UIState::Cinematic), followUp_(std::move(followUp)) {}

  void Update() override {
    engine::Pending("UIStateBuildingUpgradeFx");
    if (auto followUp = std::exchange(followUp_, {})) followUp();
  }

 private:
  Core::Action<> followUp_;
};
