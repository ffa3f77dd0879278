#pragma once

#include "engine/widgets/touch/DragDropItem.h"

// An icon that the player drags out of a screen, onto the town or to another place of the screen. What goes with the
// finger is a copy. Held at the edge of the screen, it can move the town.
class TDragDropItem : public engine::DragDropItem {
 public:
  bool cameraMoveAtEdge = false;

  void OnDragEnd() override;
  void Update() override;

 protected:
  // The copy lies under the finger all the time.
  void OnClone(engine::SceneObject* original) override;
  void OnDragDropMove(engine::Vector2 step) override;

 private:
  void MoveToFinger();
  void MoveCameraAtEdge() const;
};
