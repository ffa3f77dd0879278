#pragma once

namespace engine {
class SceneObject;
}

// An action whose button is dragged over its targets, such as the sickle over ripe fields.
class ITargetActionDraggable {
 public:
  virtual ~ITargetActionDraggable() = default;

  virtual void DragStart() = 0;
  // `handle` is the button that follows the finger.
  virtual void DragMove(engine::SceneObject* handle) = 0;
  // `surface` is the object under the finger, nullptr if there is none.
  virtual void DragRelease(engine::SceneObject* surface) = 0;
};
