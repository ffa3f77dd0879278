#pragma once

#include "game/ui/framework/components/dragdrop/TDragDropItem.h"

#include <cstdint>

// A product in work. Dragged sideways, it changes places with its neighbours.
class DragDropFactoryProductSlot final : public TDragDropItem {
 public:
  static constexpr float definePosX = 15;  // after so many points the factory hears of it

 protected:
  void OnClone(engine::SceneObject* original) override;
  void OnDragDropStart() override;
  void OnDragDropMove(engine::Vector2 step) override;
  void OnDragDropRelease(engine::SceneObject* surface) override;

 private:
  engine::Ref<engine::SceneObject> orginObject;
  float deltaABSX = 0;  // dragged since then
  std::int64_t productID = 0;
};
