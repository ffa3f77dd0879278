#pragma once

#include "game/interaction/UIStateBase.h"

class WidgetBase;

// Base of the states in which the player is on the way to another place and touches have no effect. These states do not
// end by themselves.
class UIStateOnTheWay : public UIStateBase {
 public:
  using UIStateBase::UIStateBase;

  void Leave() override;
  InputResult OnTouchBegin(engine::SceneObject*, const Ray&, const Vector3&) override {
    return InputResult::OverrideAndReturn;
  }
  std::uint32_t GetTouchLayerMask() const override;

 protected:
  // Blocks touches on the interface, too, until the state ends.
  void BlockInput();

 private:
  engine::Ref<WidgetBase> inputBlockScreen;
};

// Active while the old place is being hidden.
class UIStateTransitionPre final : public UIStateOnTheWay {
 public:
  UIStateTransitionPre() : UIStateOnTheWay(UIState::TransitionPre) {}

  void Enter() override;
  bool HasCameraStateControl() const override { return true; }
};

// Active while the places are exchanged and the player sees neither of them.
class UIStateTransition final : public UIStateOnTheWay {
 public:
  UIStateTransition() : UIStateOnTheWay(UIState::Transition) {}

  void Enter() override;
  void Leave() override;
  bool HasCameraStateControl() const override { return true; }
};

// Active while the new place appears.
class UIStateTransitionPost final : public UIStateOnTheWay {
 public:
  UIStateTransitionPost() : UIStateOnTheWay(UIState::TransitionPost) {}

  engine::Routine Run() override;

 private:
  // Chooses the camera's first view of the new place.
  static void CheckCameraState();
};
