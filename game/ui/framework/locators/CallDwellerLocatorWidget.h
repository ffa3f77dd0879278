#pragma once

#include "engine/routine/Routine.h"
#include "game/ui/framework/locators/Locator.h"

// Points back to somebody from whom the player drags the camera away, or calls the player there for a while.
class CallDwellerLocatorWidget final : public Locator {
 public:
  engine::Ref<engine::SceneObject> bg;  // turns to where it points

  void SetHideTimer(float time);
  void OnClick();

  void Start() override;
  void LateUpdate() override;

 private:
  bool MayShow() const;
  engine::Routine HideLater(float time);

  float circleRadius = 0;
  bool showByTimer = false;
};
