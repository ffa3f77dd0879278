#pragma once

#include "engine/routine/Routine.h"
#include "game/ui/framework/locators/Locator.h"

// Points to one of the townsfolk. Appears while the player drags the camera and the character is out of view, and for
// some seconds after SetHideTimer().
class CallDwellerLocatorWidget final : public Locator {
 public:
  engine::Ref<engine::SceneObject> bg;  // rotated so that it points to the character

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
