/*
 * Connects the drag of a copied button with the action that the button carries. OnClone first
 * hands the original's action to the copy; when the drag starts, TakeAction switches the copy to
 * its drag look and returns that action, which is kept for the rest of the drag. Moves and the
 * release then go to the action's draggable part. The subclasses differ in the button type they
 * copy and in the menus they close at the start.
 */
#include "game/ui/screens/actionmenu/DragDropActionItem.h"

#include "engine/scene/Declare.h"
#include "engine/widgets/TextureWidget.h"
#include "game/foundation/scene/WidgetExtensions.h"
#include "game/interaction/ITargetActionDraggable.h"
#include "game/interaction/TargetActionBase.h"
#include "game/interaction/TargetActionController.h"
#include "game/ui/framework/UIManager.h"
#include "game/ui/framework/WidgetManager.h"
#include "game/ui/screens/actionmenu/TargetActionButton.h"
#include "game/ui/screens/storage/GuildStorageItemChooseButton.h"
#include "game/ui/screens/storage/LuckyItemChooseButton.h"
#include "game/ui/screens/storage/StorageItemChooseButton.h"
#include "game/ui/screens/storage/StorageTicketChooseButton.h"

using engine::SceneObject;

static const engine::Declares<DragDropTargetActionItem, TDragDropItem> declaredAction("DragDropTargetActionItem");
static const engine::Declares<DragDropStorageItemChooseItem, TDragDropItem> declaredStorage(
    "DragDropStorageItemChooseItem");
static const engine::Declares<DragDropGuildStorageItemChooseItem, TDragDropItem> declaredGuild(
    "DragDropGuildStorageItemChooseItem");
static const engine::Declares<DragDropLuckyItemChooseItem, TDragDropItem> declaredLucky("DragDropLuckyItemChooseItem");
static const engine::Declares<DragDropStorageTicketChooseItem, TDragDropItem> declaredTicket(
    "DragDropStorageTicketChooseItem");

namespace {

// Both objects must have a Button component. Copying the action and target makes the copy act for
// the same thing as the original, and has to happen before SwitchToDragView reads the action from
// the copy.
template <class Button>
void CopyButton(const SceneObject& original, const SceneObject& copy) {
  auto *from = original.GetComponent<Button>(), *to = copy.GetComponent<Button>();
  to->action = from->action;
  to->target = from->target;
}

template <class Button>
std::shared_ptr<ITargetAction> SwitchToDragView(const SceneObject& copy) {
  auto* button = copy.GetComponent<Button>();
  button->SwitchToDragView();
  return button->action;
}

// Closes the action menu if the player is choosing a fishing rod.
void HideMenuOfFishing() {
  // The widget may not exist or may be collapsed. In both cases the action menu belongs to
  // something else and stays open.
  auto* floats = WidgetManager::Instance().Get<WidgetBaseEx>("Fishing Rod Widget");
  if (floats && floats->IsExpanded()) UIManager::Instance().ActionCtrl->HideActionMenu();
}

}  // namespace

// Asks the action anew at each step of the drag. The result is nullptr if there is no action or it
// can't be dragged, and the callers then skip the step.
std::shared_ptr<ITargetActionDraggable> DragDropActionItem::GetDraggable() const {
  return action ? action->GetDraggable() : nullptr;
}

void DragDropActionItem::OnDragDropStart() {
  TDragDropItem::OnDragDropStart();
  // Taken before OnBegin, which may close the menu that the button came from. The shared pointer
  // keeps the action alive until the drag is over, and GetDraggable below depends on it.
  action = TakeAction();
  OnBegin();
  WidgetManager::Instance().Hide(WidgetInTheWay());
  if (auto draggable = GetDraggable()) draggable->DragStart();
}

void DragDropActionItem::OnDragDropMove(engine::Vector2 step) {
  TDragDropItem::OnDragDropMove(step);
  // While moving, the action gets the dragged copy itself; on release it gets the surface that the
  // drag ended on.
  if (auto draggable = GetDraggable()) draggable->DragMove(object);
}

void DragDropActionItem::OnDragDropRelease(SceneObject* surface) {
  TDragDropItem::OnDragDropRelease(surface);
  if (auto draggable = GetDraggable()) draggable->DragRelease(surface);
}

void DragDropTargetActionItem::OnClone(SceneObject* original) {
  DragDropActionItem::OnClone(original);
  GetComponent<TargetActionButton>()->action = original->GetComponent<TargetActionButton>()->action;
}
std::shared_ptr<ITargetAction> DragDropTargetActionItem::TakeAction() {
  return SwitchToDragView<TargetActionButton>(*object);
}
// In cinematic mode the selection is left alone, so dragging doesn't end it there.
void DragDropTargetActionItem::OnBegin() {
  if (!UIManager::Instance().IsCinematicMode()) UIManager::Instance().DeselectObject();
}

void DragDropStorageItemChooseItem::OnClone(SceneObject* original) {
  DragDropActionItem::OnClone(original);
  CopyButton<StorageItemChooseButton>(*original, *object);
  // The icon is optional: a copy without one still has its action and can be dragged.
  if (SceneObject* icon = object->Find("Icon")) {
    WidgetExtensions::SetColoredShader(icon->GetComponent<engine::TextureWidget>());
  }
}
std::shared_ptr<ITargetAction> DragDropStorageItemChooseItem::TakeAction() {
  return SwitchToDragView<StorageItemChooseButton>(*object);
}
void DragDropStorageItemChooseItem::OnBegin() { HideMenuOfFishing(); }

void DragDropGuildStorageItemChooseItem::OnClone(SceneObject* original) {
  DragDropActionItem::OnClone(original);
  CopyButton<GuildStorageItemChooseButton>(*original, *object);
}
std::shared_ptr<ITargetAction> DragDropGuildStorageItemChooseItem::TakeAction() {
  return SwitchToDragView<GuildStorageItemChooseButton>(*object);
}
void DragDropGuildStorageItemChooseItem::OnBegin() { HideMenuOfFishing(); }

void DragDropLuckyItemChooseItem::OnClone(SceneObject* original) {
  DragDropActionItem::OnClone(original);
  CopyButton<LuckyItemChooseButton>(*original, *object);
}
std::shared_ptr<ITargetAction> DragDropLuckyItemChooseItem::TakeAction() {
  return SwitchToDragView<LuckyItemChooseButton>(*object);
}
void DragDropLuckyItemChooseItem::OnBegin() { HideMenuOfFishing(); }

// This item keeps the empty OnBegin of the base class, so dragging a ticket leaves the menu of the
// fishing rods open, unlike the other storage items.
void DragDropStorageTicketChooseItem::OnClone(SceneObject* original) {
  DragDropActionItem::OnClone(original);
  CopyButton<StorageTicketChooseButton>(*original, *object);
}
std::shared_ptr<ITargetAction> DragDropStorageTicketChooseItem::TakeAction() {
  return SwitchToDragView<StorageTicketChooseButton>(*object);
}
