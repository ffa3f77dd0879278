#pragma once

#include "engine/math/Vector.h"
#include "engine/scene/Ref.h"
#include "game/ui/framework/WidgetBase.h"

// The joystick that appears under the player's thumb: a base, and a knob that follows the drag.
class JoyStickWidget final : public WidgetBase {
 public:
  static constexpr std::string_view kID = "Joystick Widget";

  void Start() override;

  // Places the joystick. `position` is in world coordinates of the interface.
  void SetStartPos(const engine::Vector3& position);
  void SetThumBgActive(bool active);
  // Moves the knob for a drag of `dir` pixels.
  void SetThumbByDir(engine::Vector2 dir);

  float thumbRange = 100;  // greatest distance of the knob from the middle
  float touchMoveRang = 100;
  engine::Ref<engine::SceneObject> thumb, thumbBG;
  float threshold = 0;  // pixels of drag at which the knob reaches `thumbRange`
};
