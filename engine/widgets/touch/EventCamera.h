#pragma once

#include "engine/math/Vector.h"
#include "engine/scene/Component.h"

#include <vector>

namespace engine {

class Camera;

// Lets the player touch what the Camera on the same object shows. A touch goes to the camera with the highest depth
// first, and to the next one if it meets no collider there.
class EventCamera final : public Component {
 public:
  // Touches are ignored if useMouse and useTouch are both false, and keys if no camera has useKeyboard.
  bool useMouse = true, useTouch = true, useKeyboard = true, useController = true;

  engine::Camera* Camera() const;
  // Returns the enabled event cameras, sorted by depth, the highest first.
  static std::vector<EventCamera*> All();
  // Returns the camera through which a touch or the mouse last met an object, or else the one with the highest depth.
  // nullptr if there is none.
  static EventCamera* Current();

  void OnEnable() override;
  void OnDisable() override;
};

}  // namespace engine
