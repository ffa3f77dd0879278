#pragma once

#include "game/interaction/UIStateBase.h"

// Something is shown; the player watches. Two fingers still reach the camera.
class UIStateCinematic final : public UIStateBase {
 public:
  UIStateCinematic() : UIStateBase(UIState::Cinematic) {}

  void Enter() override;
  InputResult OnTouchBegin(engine::SceneObject*, const Ray&, const Vector3&) override {
    return InputResult::OverrideAndReturn;
  }
  InputResult OnTouchMove(const Ray&, const Vector3&) override { return InputResult::OverrideAndReturn; }
  InputResult OnTouchEnd(const Ray&, const Vector3&) override { return InputResult::OverrideAndReturn; }
};
