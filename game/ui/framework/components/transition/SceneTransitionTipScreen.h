#pragma once

#include "engine/routine/Routine.h"
#include "engine/scene/Component.h"
#include "game/foundation/scene/GOAction.h"

namespace engine {
class Camera;
class Panel;
}  // namespace engine

// Covers the whole screen with a picture and a tip while a place is loading.
class SceneTransitionTipScreen final : public engine::Component {
 public:
  static constexpr float FadeSpeed = 1;  // change of the opacity per second

  // Show() chooses a new tip. It does nothing if the screen is already visible.
  void Show();
  void Hide();
  void FadeOut(GOAction<>::Pointer onFinish);
  void FadeIn(GOAction<>::Pointer onFinish);

  void Awake() override;

 private:
  engine::Routine Fade(float from, float to, GOAction<>::Pointer onFinish);
  void ShowTip();

  // The tip screen is visible while this camera's object is active.
  engine::Ref<engine::Camera> uiCamera;
  engine::Ref<engine::Panel> uiPanel;
};
