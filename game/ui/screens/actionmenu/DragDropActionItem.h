#pragma once

#include "game/ui/framework/components/dragdrop/TDragDropItem.h"

#include <memory>
#include <string_view>

class ITargetAction;
class ITargetActionDraggable;

// An item that the player drags onto things of the town: a seed over fields, a saw over trees. Its action decides what
// happens there.
class DragDropActionItem : public TDragDropItem {
 protected:
  void OnDragDropStart() override;
  void OnDragDropMove(engine::Vector2 step) override;
  void OnDragDropRelease(engine::SceneObject* surface) override;

  // Returns the action of the dragged copy's button, and gives the copy its look for dragging.
  virtual std::shared_ptr<ITargetAction> TakeAction() = 0;
  // Called when the drag begins, to close menus that are in the way.
  virtual void OnBegin() {}
  // Returns the name of the widget that is hidden when the drag begins.
  virtual std::string_view WidgetInTheWay() const { return "Tooltip Action Button"; }

 private:
  std::shared_ptr<ITargetActionDraggable> GetDraggable() const;

  std::shared_ptr<ITargetAction> action;
};

// A button that is dragged from the menu of a thing of the town.
class DragDropTargetActionItem final : public DragDropActionItem {
 protected:
  void OnClone(engine::SceneObject* original) override;
  std::shared_ptr<ITargetAction> TakeAction() override;
  void OnBegin() override;
};

// An item that is dragged from the player's storage.
class DragDropStorageItemChooseItem final : public DragDropActionItem {
 protected:
  void OnClone(engine::SceneObject* original) override;
  std::shared_ptr<ITargetAction> TakeAction() override;
  void OnBegin() override;
};

// An item that is dragged from the guild's storage.
class DragDropGuildStorageItemChooseItem final : public DragDropActionItem {
 protected:
  void OnClone(engine::SceneObject* original) override;
  std::shared_ptr<ITargetAction> TakeAction() override;
  void OnBegin() override;
};

// A lucky powder that is dragged.
class DragDropLuckyItemChooseItem final : public DragDropActionItem {
 protected:
  void OnClone(engine::SceneObject* original) override;
  std::shared_ptr<ITargetAction> TakeAction() override;
  void OnBegin() override;
  std::string_view WidgetInTheWay() const override { return "Crop Info Widget"; }
};

// A ticket that is dragged.
class DragDropStorageTicketChooseItem final : public DragDropActionItem {
 protected:
  void OnClone(engine::SceneObject* original) override;
  std::shared_ptr<ITargetAction> TakeAction() override;
};
