#pragma once

#include "game/ui/framework/components/dragdrop/TDragDropItem.h"

#include <vector>

class FactoryWidget;

// A recipe of a factory. Dragged down to the products in work, it is made.
class DragDropFactorySlot final : public TDragDropItem {
 public:
  static constexpr float upItem2SlotDistance = 100;  // pixels from the recipe down to the products

 protected:
  void OnClone(engine::SceneObject* original) override;
  void OnDragDropStart() override;
  void OnDragDropMove(engine::Vector2 step) override;
  void OnDragDropRelease(engine::SceneObject* surface) override;

 private:
  static FactoryWidget* GetFactory();
  bool IsOverProducts() const;

  engine::Ref<engine::SceneObject> orginObject;  // the recipe in the list, of which only the background stays
  float orginObjectScreenPosY = 0;
  std::vector<engine::Ref<engine::SceneObject>> shrunk;  // its parts
  int tweenId = 0;
};
