#pragma once

#include "engine/math/Vector.h"
#include "engine/scene/Ref.h"
#include "game/ui/framework/WidgetBase.h"

// The stick that appears under the player's thumb: a base, and a knob that follows the drag.
class JoyStickWidget final : public WidgetBase {
 public:
  static constexpr std::string_view kID = "Joystick Widget";

  void Start() override;

  // A place in the world of the interface's camera.
  void SetStartPos(const engine::Vector3& position);
  void SetThumBgActive(bool active);
  // For a drag of so many pixels.
  void SetThumbByDir(engine::Vector2 dir);

  float thumbRange = 100;  // the knob goes no further from the middle
  float touchMoveRang = 100;
  engine::Ref<engine::SceneObject> thumb, thumbBG;
  float threshold = 0;  // the pixels of drag at which it gets there
};
