#pragma once

#include "engine/math/Vector.h"
#include "engine/scene/Component.h"

namespace engine {
class Sprite;
}

// Keeps an object on another element of the interface, for example an arrow on a button. The child "Child" is visible
// while that element is.
class TFollowTransform final : public engine::Component {
 public:
  engine::Ref<engine::SceneObject> target;
  engine::Ref<engine::SceneObject> selfTarget;  // the object that is moved; nullptr: this object
  engine::Vector2 offset;                       // in pixels of the screen
  engine::Ref<engine::Sprite> sprite;           // GetAboveSlotLocalPosition() uses its size
  float padding = 0;

  void SetTarget(engine::SceneObject* newTarget, engine::Vector2 newOffset = {});
  void UpdatePosition();
  // Returns the sprite's position above a slot, or beside the slot if there is no room above it.
  engine::Vector3 GetAboveSlotLocalPosition(const engine::Vector3& slot) const;

  void Start() override;
  void Update() override;
};
