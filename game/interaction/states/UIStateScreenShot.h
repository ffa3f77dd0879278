#pragma once

#include "game/interaction/UIStateBase.h"

// The player takes pictures of the town. Until one is taken, the camera can be moved to frame it.
class UIStateScreenShot final : public UIStateBase {
 public:
  UIStateScreenShot() : UIStateBase(UIState::ScreenShot) {}

  void Enter() override;
  void Leave() override;
  void Update() override;
  InputResult OnTouchBegin(engine::SceneObject*, const Ray&, const Vector3&) override;
};
