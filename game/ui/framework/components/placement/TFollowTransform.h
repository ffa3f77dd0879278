#pragma once

#include "engine/math/Vector.h"
#include "engine/scene/Component.h"

namespace engine {
class Sprite;
}

// Keeps something on another element of the interface: an arrow on a button. Its child "Child" is seen while the other
// element is.
class TFollowTransform final : public engine::Component {
 public:
  engine::Ref<engine::SceneObject> target;
  engine::Ref<engine::SceneObject> selfTarget;  // what is moved; this object when none is given
  engine::Vector2 offset;                       // in pixels of the screen
  engine::Ref<engine::Sprite> sprite;           // as large as what is put above a slot
  float padding = 0;

  void SetTarget(engine::SceneObject* newTarget, engine::Vector2 newOffset = {});
  void UpdatePosition();
  // Where the sprite lies above a slot at that point; beside it when there is no room.
  engine::Vector3 GetAboveSlotLocalPosition(const engine::Vector3& slot) const;

  void Start() override;
  void Update() override;
};
