#pragma once

#include "game/interaction/UIStateBase.h"

namespace engine {
class Panel;
}

// The player looks at the town from high above, and can still walk. The buttons fade out a few seconds after the last
// touch.
class UIStateBirdsEyeView final : public UIStateBase {
 public:
  UIStateBirdsEyeView() : UIStateBase(UIState::BirdsEyeView) {}

  void Enter() override;
  void Leave() override;
  InputResult OnTouchBegin(engine::SceneObject*, const Ray&, const Vector3&) override;
  bool HasCameraStateControl() const override { return true; }
  std::uint32_t GetTouchLayerMask() const override;

 private:
  void ShowButtonsForAWhile();
  void FadeButtons(float alpha);

  engine::Ref<engine::Panel> buttons;
  int tweenID = 0;
  engine::SubscriptionSet hideTimer_;
};
