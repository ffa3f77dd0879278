/*
 * The touch handlers answer OverrideAndReturn without looking at what was hit or where, so the
 * result is the same wherever the finger lands or moves.
 */
#pragma once

#include "game/interaction/UIStateBase.h"

// The player watches a scene. Touches have no effect.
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
