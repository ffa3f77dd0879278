#pragma once

#include "game/ui/framework/components/dragdrop/TDragDropItem.h"

#include <vector>

class FactoryWidget;

// A recipe of a factory. Dragging it down to the queue starts its production.
class DragDropFactorySlot final : public TDragDropItem {
 public:
  static constexpr float upItem2SlotDistance = 100;  // points below its slot from which a recipe joins the queue

 protected:
  void OnClone(engine::SceneObject* original) override;
  void OnDragDropStart() override;
  void OnDragDropMove(engine::Vector2 step) override;
  void OnDragDropRelease(engine::SceneObject* surface) override;

 private:
  static FactoryWidget* GetFactory();
  bool IsOverProducts() const;

  engine::Ref<engine::SceneObject> orginObject;  // the slot in the list, of which only the background stays visible
  float orginObjectScreenPosY = 0;
  // Parts of orginObject that are hidden while its copy is dragged.
  std::vector<engine::Ref<engine::SceneObject>> shrunk;
  int tweenId = 0;
};
