#pragma once

#include "engine/routine/Routine.h"
#include "engine/scene/Component.h"
#include "game/foundation/scene/GOAction.h"

namespace engine {
class Camera;
class Panel;
}  // namespace engine

// A picture over the whole screen with something worth knowing, while a place is loaded.
class SceneTransitionTipScreen final : public engine::Component {
 public:
  static constexpr float FadeSpeed = 1;  // of the opacity, in a second

  // With another tip each time, unless it is there already.
  void Show();
  void Hide();
  void FadeOut(GOAction<>::Pointer onFinish);
  void FadeIn(GOAction<>::Pointer onFinish);

  void Awake() override;

 private:
  engine::Routine Fade(float from, float to, GOAction<>::Pointer onFinish);
  void ShowTip();

  // The screen is there while this camera's object is active.
  engine::Ref<engine::Camera> uiCamera;
  engine::Ref<engine::Panel> uiPanel;
};
