#pragma once

#include "engine/math/Vector.h"
#include "engine/scene/Component.h"

#include <vector>

namespace engine {

class Camera;

// A camera through which the player can touch things: on the same object as the Camera. What the higher cameras show
// is touched first, and each lets pass what it has no collider for.
class EventCamera final : public Component {
 public:
  // Which devices it listens to.
  bool useMouse = true, useTouch = true, useKeyboard = true, useController = true;

  engine::Camera* Camera() const;
  // The enabled ones, the highest first.
  static std::vector<EventCamera*> All();
  // Through which the latest touch met something, or else the highest; nothing when there is none.
  static EventCamera* Current();

  void OnEnable() override;
  void OnDisable() override;
};

}  // namespace engine
