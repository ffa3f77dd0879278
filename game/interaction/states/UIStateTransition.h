#pragma once

#include "game/interaction/UIStateBase.h"

class WidgetBase;

// The player is on the way to another place, and touches mean nothing. The screen that hides the way leads through
// these states; they time nothing themselves.
class UIStateOnTheWay : public UIStateBase {
 public:
  using UIStateBase::UIStateBase;

  void Leave() override;
  InputResult OnTouchBegin(engine::SceneObject*, const Ray&, const Vector3&) override {
    return InputResult::OverrideAndReturn;
  }
  std::uint32_t GetTouchLayerMask() const override;

 protected:
  // Keeps the fingers from the interface, too, until the state is left.
  void BlockInput();

 private:
  engine::Ref<WidgetBase> inputBlockScreen;
};

// The old place is being hidden.
class UIStateTransitionPre final : public UIStateOnTheWay {
 public:
  UIStateTransitionPre() : UIStateOnTheWay(UIState::TransitionPre) {}

  void Enter() override;
  bool HasCameraStateControl() const override { return true; }
};

// Nothing is seen while the places are exchanged.
class UIStateTransition final : public UIStateOnTheWay {
 public:
  UIStateTransition() : UIStateOnTheWay(UIState::Transition) {}

  void Enter() override;
  void Leave() override;
  bool HasCameraStateControl() const override { return true; }
};

// The new place appears.
class UIStateTransitionPost final : public UIStateOnTheWay {
 public:
  UIStateTransitionPost() : UIStateOnTheWay(UIState::TransitionPost) {}

  engine::Routine Run() override;

 private:
  // Chooses how the camera first looks at it.
  static void CheckCameraState();
};
