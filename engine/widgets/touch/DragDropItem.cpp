/*
 * Turns the messages of one finger into a drag of the object or of a copy. OnPress() remembers the
 * finger. OnDragStart(), or Update() for PressAndHold, calls StartDragging(), which goes through
 * Follow() to the OnDragDrop... operations. OnDrag() moves the item, and OnDragEnd() or
 * OnDisable() ends the drag through StopDragging().
 */
#include "engine/widgets/touch/DragDropItem.h"

#include "engine/physics/ColliderBase.h"
#include "engine/platform/time/Clock.h"
#include "engine/scene/Declare.h"
#include "engine/widgets/Grid.h"
#include "engine/widgets/InterfaceRoot.h"
#include "engine/widgets/scroll/DragScrollView.h"
#include "engine/widgets/touch/DragDropRoot.h"
#include "engine/widgets/touch/InterfaceInput.h"

#include <cmath>
#include <utility>

namespace engine {

ENUM_NAMES(DragDropItem::Restriction, Nothing, Horizontal, Vertical, PressAndHold)

static const Declares<DragDropItem> declaredDragDropItem("DragDropItem", [](auto& type) {
  type.Field("restriction", &DragDropItem::restriction);
  type.Field("cloneOnDrag", &DragDropItem::cloneOnDrag);
  type.Field("pressAndHoldDelay", &DragDropItem::pressAndHoldDelay);
  type.Operation("OnPress", &DragDropItem::OnPress);
  type.Operation("OnDragStart", &DragDropItem::OnDragStart);
  type.Operation("OnDrag", &DragDropItem::OnDrag);
  type.Operation("OnDragEnd", &DragDropItem::OnDragEnd);
});

// During a drag, finger_ stays untouched here, because OnDrag() and OnDragEnd() compare it with
// the current touch. A second finger is ignored while the first one presses.
void DragDropItem::OnPress(bool isPressed) {
  const InterfaceTouch* touch = InterfaceInput::Current();
  if (!IsEnabled() || !touch || isDragging_) return;
  if (isPressed && finger_ < 0) {
    finger_ = touch->finger;
    pressedAt_ = Clock::RealTime();
  } else if (!isPressed && finger_ == touch->finger) {
    finger_ = -1;
  }
}

void DragDropItem::Update() {
  if (isDragging_ || finger_ < 0 || restriction != Restriction::PressAndHold) return;
  const InterfaceTouch* touch = InterfaceInput::Find(finger_);
  // A finger that has moved scrolls the list instead.
  if (!touch || touch->isDragging || Clock::RealTime() - pressedAt_ < pressAndHoldDelay) return;
  StartDragging();
}

void DragDropItem::OnDragStart() {
  const InterfaceTouch* touch = InterfaceInput::Current();
  if (!IsEnabled() || isDragging_ || !touch || touch->finger != finger_) return;
  // A total movement of (30, -12) is horizontal. Equal parts count as vertical.
  bool isHorizontal = std::fabs(touch->total.x) > std::fabs(touch->total.y);
  if (restriction == Restriction::PressAndHold) return;
  if (restriction == Restriction::Horizontal && !isHorizontal) return;
  if (restriction == Restriction::Vertical && isHorizontal) return;
  StartDragging();
}

void DragDropItem::StartDragging() {
  int finger = finger_;
  if (isDragging_ || finger < 0) return;
  if (!cloneOnDrag) return Follow(finger);

  SceneObject* copy = SceneObject::Instantiate(*object, object->Parent());
  auto* item = copy->GetComponent<DragDropItem>();
  // The original gives up the finger, so that its Update() cannot start another copy while the
  // finger is still held.
  finger_ = -1;
  item->OnClone(object);
  item->Follow(finger);
}

void DragDropItem::Follow(int finger) {
  finger_ = finger;
  isDragging_ = true;
  InterfaceInput::DragInstead(finger, object);
  OnDragDropStart();
}

void DragDropItem::OnDrag(Vector2 pixels) {
  const InterfaceTouch* touch = InterfaceInput::Current();
  if (!isDragging_ || !touch || touch->finger != finger_) return;
  // The step is in points: 30 pixels at 1.5 pixels per point move the item by 20.
  OnDragDropMove(pixels / InterfaceRoot::PixelsPerPoint(*object));
}

void DragDropItem::OnDragEnd() {
  const InterfaceTouch* touch = InterfaceInput::Current();
  if (isDragging_ && touch && touch->finger == finger_) StopDragging(touch->over.Get());
}

void DragDropItem::OnDisable() {
  StopDragging(nullptr);
  // StopDragging() returns early if there is no drag, so a finger that merely presses has to be
  // forgotten here.
  finger_ = -1;
}

void DragDropItem::StopDragging(SceneObject* surface) {
  // The flag is cleared before the release runs. If the release disables the item, the call from
  // OnDisable() ends here instead of releasing twice.
  if (!std::exchange(isDragging_, false)) return;
  finger_ = -1;
  OnDragDropRelease(surface);
}

void DragDropItem::OnDragDropStart() {
  for (auto* collider : object->GetComponentsInChildren<ColliderBase>()) {
    // Components that were already disabled are not recorded, so the release does not enable them
    // by mistake.
    if (!collider->IsEnabled()) continue;
    collider->SetEnabled(false);
    disabled_.emplace_back(collider);
  }
  if (auto* scrolling = GetComponent<DragScrollView>(); scrolling && scrolling->IsEnabled()) {
    scrolling->SetEnabled(false);
    disabled_.emplace_back(scrolling);
  }
  // Both are saved before SetParent(), as the place is relative to the old parent.
  parent_ = object->Parent();
  place_ = object->LocalPosition();
  if (SceneObject* root = DragDropRoot::Root()) object->SetParent(root);
  // This comes after the change of parent, so that the grid no longer counts the item among its
  // children if there is a root.
  if (auto* grid = parent_ ? parent_->GetComponent<Grid>() : nullptr) grid->Reposition();
}

void DragDropItem::OnDragDropMove(Vector2 step) { object->SetLocalPosition(object->LocalPosition() + Vector3(step)); }

void DragDropItem::OnDragDropRelease(SceneObject* /*surface*/) {
  // With cloneOnDrag, StartDragging() lets only the copy follow the finger, so it is the copy that
  // is destroyed.
  if (cloneOnDrag) return object->Destroy();
  for (const Ref<Component>& component : std::exchange(disabled_, {})) {
    if (component) component->SetEnabled(true);
  }
  // Without its old parent, the item stays where it was dropped.
  if (!parent_) return;
  object->SetParent(parent_.Get());
  object->SetLocalPosition(place_);
  if (auto* grid = parent_->GetComponent<Grid>()) grid->Reposition();
}

bool DragDropItem::IsCancelled() {
  // No current touch also counts as cancelled, as when the drag ends outside a touch message.
  const InterfaceTouch* touch = InterfaceInput::Current();
  return !touch || touch->isCancelled;
}

}  // namespace engine
