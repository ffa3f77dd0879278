#pragma once

#include "game/interaction/UIStateBase.h"

// The player walks about in the town, looks around and does things with what is there.
class UIStateNormal final : public UIStateBase {
 public:
  // If `emotionView` is true, the list of emotions stays open.
  explicit UIStateNormal(bool emotionView = false) : UIStateBase(UIState::Normal), emotionView(emotionView) {}
  explicit UIStateNormal(UIState id) : UIStateBase(id) {}

  void Enter() override;
  void Leave() override;
  InputResult OnTouchBegin(engine::SceneObject*, const Ray&, const Vector3&) override;
  bool IsTargetActionAllowed() const override { return true; }
  // When the camera is high up, the ground at the upper edge of the screen is further away than in other states.
  float GetMaxTouchDistance() const override { return 100; }

 private:
  bool emotionView = false;
};
