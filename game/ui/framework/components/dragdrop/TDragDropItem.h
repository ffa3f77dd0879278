#pragma once

#include "engine/widgets/touch/DragDropItem.h"

// An icon that the player drags out of a screen, onto the town or to another part of the screen. The finger moves a
// copy of the icon. If `cameraMoveAtEdge` is set, holding the copy at the edge of the screen moves the town.
class TDragDropItem : public engine::DragDropItem {
 public:
  bool cameraMoveAtEdge = false;

  void OnDragEnd() override;
  void Update() override;

 protected:
  // These two keep the copy under the finger.
  void OnClone(engine::SceneObject* original) override;
  void OnDragDropMove(engine::Vector2 step) override;

 private:
  void MoveToFinger();
  void MoveCameraAtEdge() const;
};
