#pragma once

#include "engine/math/Vector.h"
#include "engine/scene/Component.h"

#include <vector>

namespace engine {

// An icon that the player can drag somewhere else and let go. A game's own kind overrides what happens on the way; it
// calls the base's operation first.
class DragDropItem : public Component {
 public:
  // Which movement of the finger drags it: any; one along its row or its column only, so that a list can still be
  // scrolled the other way; or none before the finger has rested on it.
  enum class Restriction { Nothing, Horizontal, Vertical, PressAndHold };

  Restriction restriction = Restriction::Nothing;
  // What goes with the finger is a copy, which is destroyed in the end.
  bool cloneOnDrag = false;
  float pressAndHoldDelay = 1;

  bool IsDragging() const { return isDragging_; }
  // Begins to follow the finger that presses it.
  virtual void StartDragging();
  // What it is let go over, or nothing.
  void StopDragging(SceneObject* surface);

  // Notices of the touched object.
  virtual void OnPress(bool isPressed);
  virtual void OnDragStart();
  virtual void OnDrag(Vector2 pixels);
  virtual void OnDragEnd();

  void Awake() override {}
  void OnEnable() override {}
  void OnDisable() override;
  void Start() override {}
  void Update() override;

 protected:
  // On the copy, before it is dragged: what it was copied from.
  virtual void OnClone(SceneObject* /*original*/) {}
  virtual void OnDragDropStart();
  virtual void OnDragDropMove(Vector2 step);  // in points
  // A release always follows a start, even when the object vanishes under the finger: then it is over nothing.
  virtual void OnDragDropRelease(SceneObject* surface);
  virtual void OnDragDropEnd() {}

 private:
  void Follow(int finger);

  bool isDragging_ = false;
  int finger_ = -1;  // that presses it
  double pressedAt_ = 0;
  // Where it was taken from.
  Ref<SceneObject> parent_;
  Vector3 place_;
  // Switched off on the way, so that the finger meets what lies under it.
  std::vector<Ref<Component>> disabled_;
};

}  // namespace engine
