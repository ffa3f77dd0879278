#pragma once

#include "game/ui/framework/components/dragdrop/TDragDropItem.h"

#include <memory>
#include <string_view>

class ITargetAction;
class ITargetActionDraggable;

// What is dragged onto the things of the town that it is for: a seed over fields, a saw over trees. The action knows
// what it does there.
class DragDropActionItem : public TDragDropItem {
 protected:
  void OnDragDropStart() override;
  void OnDragDropMove(engine::Vector2 step) override;
  void OnDragDropRelease(engine::SceneObject* surface) override;

  // Of the copy's button, which looks different from now on.
  virtual std::shared_ptr<ITargetAction> TakeAction() = 0;
  // Others make room for it.
  virtual void OnBegin() {}
  // A widget that would be in the way.
  virtual std::string_view WidgetInTheWay() const { return "Tooltip Action Button"; }

 private:
  std::shared_ptr<ITargetActionDraggable> GetDraggable() const;

  std::shared_ptr<ITargetAction> action;
};

// From the menu of what can be done with a thing.
class DragDropTargetActionItem final : public DragDropActionItem {
 protected:
  void OnClone(engine::SceneObject* original) override;
  std::shared_ptr<ITargetAction> TakeAction() override;
  void OnBegin() override;
};

// From the storage.
class DragDropStorageItemChooseItem final : public DragDropActionItem {
 protected:
  void OnClone(engine::SceneObject* original) override;
  std::shared_ptr<ITargetAction> TakeAction() override;
  void OnBegin() override;
};

// From the guild's storage.
class DragDropGuildStorageItemChooseItem final : public DragDropActionItem {
 protected:
  void OnClone(engine::SceneObject* original) override;
  std::shared_ptr<ITargetAction> TakeAction() override;
  void OnBegin() override;
};

// A lucky powder.
class DragDropLuckyItemChooseItem final : public DragDropActionItem {
 protected:
  void OnClone(engine::SceneObject* original) override;
  std::shared_ptr<ITargetAction> TakeAction() override;
  void OnBegin() override;
  std::string_view WidgetInTheWay() const override { return "Crop Info Widget"; }
};

// A ticket.
class DragDropStorageTicketChooseItem final : public DragDropActionItem {
 protected:
  void OnClone(engine::SceneObject* original) override;
  std::shared_ptr<ITargetAction> TakeAction() override;
};
