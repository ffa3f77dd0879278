/*
 * Handles the dragging of a product that is already in the factory's queue. OnClone divides the
 * picture between the slot and its dragged copy, and the later steps report the product's ID to
 * FactoryWidget, which does the reordering. The factory is looked up each time, and its part is
 * skipped if there is none.
 */
#include "game/ui/screens/factory/DragDropFactoryProductSlot.h"

#include "engine/scene/Declare.h"
#include "engine/widgets/TextureWidget.h"
#include "game/ui/framework/UIManager.h"
#include "game/ui/framework/WidgetManager.h"
#include "game/ui/screens/factory/FactoryProductSlot.h"
#include "game/ui/screens/factory/FactoryWidget.h"

#include <cmath>

using engine::SceneObject;

static const engine::Declares<DragDropFactoryProductSlot, TDragDropItem> declaredDragDropFactoryProductSlot(
    "DragDropFactoryProductSlot");

static FactoryWidget* GetFactory() { return WidgetManager::Instance().Get<FactoryWidget>(); }

static void Show(const SceneObject& slot, std::string_view part, bool isShown) {
  if (SceneObject* found = slot.Find(part)) found->SetActive(isShown);
}

void DragDropFactoryProductSlot::OnClone(SceneObject* original) {
  TDragDropItem::OnClone(original);
  orginObject = original;
  productID = original->GetComponent<FactoryProductSlot>()->productID;
  // The slot keeps its background but loses its icon, while the copy loses its background, so the
  // product seems to be lifted out.
  Show(*original, "Child/Icon", false);
  Show(*original, "Child/Working", false);
  Show(*object, "Child/BG", false);
  if (SceneObject* icon = object->Find("Child/Icon")) icon->GetComponent<engine::TextureWidget>()->FitToContent();
}

void DragDropFactoryProductSlot::OnDragDropStart() {
  TDragDropItem::OnDragDropStart();
  UIManager::Instance().ItemDragStart();
  if (auto* factory = GetFactory()) factory->OnDragFactoryProductSlot(productID);
}

void DragDropFactoryProductSlot::OnDragDropMove(engine::Vector2 step) {
  TDragDropItem::OnDragDropMove(step);
  UIManager::Instance().ItemDragMove(object, false);
  // Distance counts in both directions: steps of 6, 6 and -6 add up to 18, which exceeds 15 and
  // triggers a check. The sum then restarts at 0, not at the 3 left over.
  deltaABSX += std::abs(step.x);
  if (deltaABSX <= definePosX) return;
  deltaABSX = 0;
  if (auto* factory = GetFactory()) factory->OnMoveFactoryProductSlot(object->Position().x, productID);
}

void DragDropFactoryProductSlot::OnDragDropRelease(SceneObject* surface) {
  if (auto* factory = GetFactory()) factory->OnReleaseFactoryProductSlot(productID);
  TDragDropItem::OnDragDropRelease(surface);
  UIManager::Instance().ItemDragRelease();
  // OnClone hid this icon. The slot may have gone during the drag, hence the test.
  if (orginObject) Show(*orginObject, "Child/Icon", true);
}
