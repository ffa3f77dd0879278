#pragma once

namespace engine {
class SceneObject;
}

// An action whose button is dragged over the things that it is for: a scythe over ripe fields.
class ITargetActionDraggable {
 public:
  virtual ~ITargetActionDraggable() = default;

  virtual void DragStart() = 0;
  // What goes with the finger.
  virtual void DragMove(engine::SceneObject* handle) = 0;
  // What lies under the finger; nothing when there is nothing.
  virtual void DragRelease(engine::SceneObject* surface) = 0;
};
