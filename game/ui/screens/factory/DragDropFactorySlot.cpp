/*
 * Handles the dragging of a recipe from the list to the factory's queue. OnClone notes where the
 * slot is on the screen and hides its contents; each move compares the pointer with that height to
 * show or hide the possible place. Release restores the slot, and starts production if the pointer
 * is far enough down and the drag was not cancelled.
 */
#include "game/ui/screens/factory/DragDropFactorySlot.h"

#include "engine/render/camera/Camera.h"
#include "engine/scene/Declare.h"
#include "engine/tween/Tweens.h"
#include "engine/widgets/InterfaceRoot.h"
#include "engine/widgets/touch/InterfaceInput.h"
#include "game/ui/framework/UIManager.h"
#include "game/ui/framework/WidgetManager.h"
#include "game/ui/screens/factory/FactoryRecipeSlot.h"
#include "game/ui/screens/factory/FactoryWidget.h"

#include <utility>

using engine::SceneObject;
using engine::Vector3;

static const engine::Declares<DragDropFactorySlot, TDragDropItem> declaredDragDropFactorySlot("DragDropFactorySlot");

FactoryWidget* DragDropFactorySlot::GetFactory() { return WidgetManager::Instance().Get<FactoryWidget>(); }

bool DragDropFactorySlot::IsOverProducts() const {
  // Screen heights grow upwards, so the difference is positive below the slot. From 900 down to
  // 600 at 2 pixels per point makes 150 points, which is more than 100. At exactly 100 the recipe
  // does not join yet.
  float pixels = orginObjectScreenPosY - engine::InterfaceInput::LastPosition().y;
  return pixels / engine::InterfaceRoot::PixelsPerPoint(*object) > upItem2SlotDistance;
}

void DragDropFactorySlot::OnClone(SceneObject* original) {
  TDragDropItem::OnClone(original);
  orginObject = original;
  if (auto* camera = WidgetManager::Instance().GetCamera()) {
    orginObjectScreenPosY = camera->WorldToScreen(original->Position()).y;
  }
  for (SceneObject* part : original->Children()) {
    // Release sets the hidden parts back to a scale of one, so a part with another scale is left
    // alone, as it would come back in the wrong size.
    if (part->Name() == "BG" || part->LocalScale() != Vector3::One()) continue;
    part->SetLocalScale({});
    shrunk.emplace_back(part);
  }
}

void DragDropFactorySlot::OnDragDropStart() {
  TDragDropItem::OnDragDropStart();
  UIManager::Instance().ItemDragStart();
  constexpr float kSeconds = 0.3f;
  using engine::EaseType;
  // The second half of the pulse stores its own id, so that release can cancel whichever half is
  // running.
  auto shrink = [this] {
    tweenId = engine::Tweens::Scale(object, Vector3::One(), kSeconds).Ease(EaseType::easeInOutQuad).Id();
  };
  tweenId = engine::Tweens::Scale(object, Vector3::One() * 1.2f, kSeconds)
                .Ease(EaseType::easeInOutQuad)
                .OnComplete(shrink)
                .Id();
  if (auto* recipe = GetComponent<FactoryRecipeSlot>()) recipe->SwitchToDragView();
  if (auto* factory = GetFactory()) factory->OnDragStartFactorySlot();
}

void DragDropFactorySlot::OnDragDropMove(engine::Vector2 step) {
  TDragDropItem::OnDragDropMove(step);
  UIManager::Instance().ItemDragMove(object, false);
  auto* factory = GetFactory();
  if (!factory) return;
  factory->UpdateTooltipPos(object);
  IsOverProducts() ? factory->ShowPossibleSlot(orginObject.Get()) : factory->HidePossibleSlot();
}

void DragDropFactorySlot::OnDragDropRelease(SceneObject* surface) {
  TDragDropItem::OnDragDropRelease(surface);
  UIManager::Instance().ItemDragRelease();
  // Stops the pulse and leaves 0 behind as the id.
  engine::Tweens::Cancel(std::exchange(tweenId, 0));
  for (auto& part : shrunk) {
    if (part) part->SetLocalScale(Vector3::One());
  }
  if (orginObject) orginObject->SetActive(true);
  auto* factory = GetFactory();
  if (!factory) return;
  // The factory hears of the end of the drag wherever the recipe is dropped, and before production
  // starts.
  factory->OnDragReleaseFactorySlot();
  if (!IsOverProducts()) return;
  factory->HidePossibleSlot();
  // The copy was dragged, but production starts from the recipe of the slot in the list.
  if (!IsCancelled() && orginObject) factory->OnMakeStart(orginObject->GetComponent<FactoryRecipeSlot>());
}
