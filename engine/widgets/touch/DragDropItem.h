#pragma once

#include "engine/math/Vector.h"
#include "engine/scene/Component.h"

#include <vector>

namespace engine {

// An icon that the player can drag somewhere else and drop. Derived classes override the OnDragDrop... operations and
// also call those of the base class.
class DragDropItem : public Component {
 public:
  // Which movement of the finger drags the item. Nothing: any movement. Horizontal and Vertical: only a movement in
  // that direction, so that a list can still be scrolled in the other one. PressAndHold: any movement after the finger
  // has rested on the item.
  enum class Restriction { Nothing, Horizontal, Vertical, PressAndHold };

  Restriction restriction = Restriction::Nothing;
  // Whether a copy is dragged instead of the item. The copy is destroyed when it is dropped.
  bool cloneOnDrag = false;
  float pressAndHoldDelay = 1;

  bool IsDragging() const { return isDragging_; }
  // Starts a drag with the finger that presses the item.
  virtual void StartDragging();
  // Drops the item on `surface`, the object under the finger, or nullptr if there is none.
  void StopDragging(SceneObject* surface);

  // Messages to the touched object, as listed in InterfaceInput.h.
  virtual void OnPress(bool isPressed);
  virtual void OnDragStart();
  virtual void OnDrag(Vector2 pixels);
  virtual void OnDragEnd();

  void OnDisable() override;
  void Update() override;

 protected:
  // OnClone() is called on the copy before it is dragged, with the object that it was copied from.
  virtual void OnClone(SceneObject* /*original*/) {}
  virtual void OnDragDropStart();
  virtual void OnDragDropMove(Vector2 step);  // in points
  // Called at the end of every drag. `surface` is nullptr if the item is over no object, or was hidden while it was
  // dragged.
  virtual void OnDragDropRelease(SceneObject* surface);
  // Whether the drag that is ending was cancelled, because the item was hidden or another window took the focus. The
  // player has then dropped nothing.
  static bool IsCancelled();

 private:
  void Follow(int finger);

  bool isDragging_ = false;
  int finger_ = -1;  // the finger that presses the item, or -1
  double pressedAt_ = 0;
  // Where the item was before the drag.
  Ref<SceneObject> parent_;
  Vector3 place_;
  // Components that are disabled during the drag, so that the finger touches what lies under the item.
  std::vector<Ref<Component>> disabled_;
};

}  // namespace engine
