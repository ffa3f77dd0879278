#pragma once

#include "game/interaction/UIStateBase.h"

// The player walks about in the town, looks around and does things with what is there.
class UIStateNormal final : public UIStateBase {
 public:
  // Who comes back from a gesture finds the gestures still open.
  explicit UIStateNormal(bool emotionView = false) : UIStateBase(UIState::Normal), emotionView(emotionView) {}
  explicit UIStateNormal(UIState id) : UIStateBase(id) {}

  void Enter() override;
  void Leave() override;
  InputResult OnTouchBegin(engine::SceneObject*, const Ray&, const Vector3&) override;
  bool IsTargetActionAllowed() const override { return true; }
  // From high up, the upper edge of the screen is further away than elsewhere.
  float GetMaxTouchDistance() const override { return 100; }

 private:
  bool emotionView = false;
};
