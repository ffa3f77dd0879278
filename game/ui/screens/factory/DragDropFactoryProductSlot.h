#pragma once

#include "game/ui/framework/components/dragdrop/TDragDropItem.h"

#include <cstdint>

// A product in a factory's queue. While the queue is edited, dragging the product sideways changes its place.
class DragDropFactoryProductSlot final : public TDragDropItem {
 public:
  static constexpr float definePosX = 15;  // points of dragging after which the product's place is checked again

 protected:
  void OnClone(engine::SceneObject* original) override;
  void OnDragDropStart() override;
  void OnDragDropMove(engine::Vector2 step) override;
  void OnDragDropRelease(engine::SceneObject* surface) override;

 private:
  engine::Ref<engine::SceneObject> orginObject;
  float deltaABSX = 0;  // points dragged since the product's place was last checked
  std::int64_t productID = 0;
};
