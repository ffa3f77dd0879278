/*
 * Moves a pointing hand to a target, or plays a press and drag gesture there. In drag mode,
 * Update() keeps the whole object at the target while a routine moves the finger inside it.
 * Otherwise the object is placed once at the start, and from then on only the finger travels
 * towards the target at a limited speed. Both ways get the position from FindPlace(), which turns
 * places in the town into places in the interface.
 */
#include "game/ui/framework/locators/FingerWidget.h"

#include "engine/physics/BoxCollider2D.h"
#include "engine/platform/time/Clock.h"
#include "engine/scene/Declare.h"
#include "engine/widgets/InterfaceRoot.h"
#include "engine/widgets/controls/Button.h"
#include "engine/widgets/controls/EventTrigger.h"
#include "game/ui/framework/GUIUtil.h"
#include "game/ui/framework/WidgetManager.h"
#include "game/ui/framework/components/buttons/TButtonEnabler.h"
#include "game/ui/framework/locators/DragView.h"
#include "game/world/objects/PhysicalObject.h"

using engine::SceneObject;
using engine::Vector3;

static const engine::Declares<FingerWidget> declaredFingerWidget("FingerWidget", [](auto& type) {
  type.Field("selfTarget", &FingerWidget::selfTarget);
  type.Field("height", &FingerWidget::height);
  type.Field("side", &FingerWidget::side);
  type.Field("dragMode", &FingerWidget::dragMode);
  type.Field("StartDist", &FingerWidget::StartDist);
  type.Field("DestDist", &FingerWidget::DestDist);
  type.Field("MoveDelta", &FingerWidget::MoveDelta);
  type.Field("PressSec", &FingerWidget::PressSec);
  type.Field("LoopCount", &FingerWidget::LoopCount);
  type.Field("DelaySec", &FingerWidget::DelaySec);
});

void FingerWidget::Awake() {
  finger_ = object->Find("Child/Finger");
  // Has to be set before Start(), which can already call Show() and Hide() through
  // UpdatePosition().
  if (!selfTarget) selfTarget = object;
}

void FingerWidget::Start() {
  if (dragMode) {
    StartRoutine(PlayDragAnim());
  } else {
    UpdatePosition();
  }
}

void FingerWidget::Update() {
  if (!target) return;
  // In drag mode PlayDragAnim() owns the finger's local position. moveToTarget() would work
  // against it, so only the parent object follows the target.
  dragMode ? UpdatePosition() : moveToTarget();
}

void FingerWidget::Show() { selfTarget->SetActive(true); }
void FingerWidget::Hide() { selfTarget->SetActive(false); }

// ---- The hand's look

void FingerWidget::ShowPoses(bool isPressed) const {
  finger_->At("Normal")->SetActive(!isPressed);
  finger_->At("Press")->SetActive(isPressed);
}

void FingerWidget::press() { ShowPoses(true); }

void FingerWidget::release() {
  ShowPoses(false);
  finger_->At("Drag")->SetActive(false);
}

Vector3 FingerWidget::GetFingerPos() const { return finger_->Position(); }

template <class T>
static void DisableAll(const SceneObject* object) {
  for (T* component : object->GetComponentsInChildren<T>(true)) component->SetEnabled(false);
}

SceneObject* FingerWidget::SetDragIcon(const SceneObject* item) {
  SceneObject* copy = SceneObject::Instantiate(*item, finger_.Get());
  copy->SetLocalPosition({});
  // The copy is just a picture in the hand. With its buttons, triggers and colliders disabled, it
  // cannot react to touches itself.
  if (auto* button = copy->GetComponent<DragView>()) button->SwitchToDragView();
  DisableAll<TButtonEnabler>(copy);
  DisableAll<engine::BoxCollider2D>(copy);
  DisableAll<engine::Button>(copy);
  DisableAll<engine::EventTrigger>(copy);
  return copy;
}

// ---- Position and movement

bool FingerWidget::FindPlace(Vector3& place) const {
  place = target->Position();
  // A target inside an interface root already has a position in the interface's world, so neither
  // the conversion nor the offset applies to it.
  if (engine::InterfaceRoot::Of(*target)) return true;
  if (auto* thing = target->GetComponent<PhysicalObject>()) {
    if (!thing->object->IsActive()) return false;
    place = thing->GetTargetLookAtPosition();
  }
  // The offset is in units of the town and must be added before the projection. The result is a
  // point of the interface, which the next line turns into a world position.
  place = Vector3(GUIUtil::TownWorldToUIScreenPoint(place + Vector3(side, height)));
  place = WidgetManager::Instance().GetUIRoot()->object->PointToWorld(place);
  return true;
}

void FingerWidget::UpdatePosition() {
  Show();
  if (!target) return;
  Vector3 place;
  if (!FindPlace(place)) return Hide();
  object->SetPosition(place);
}

void FingerWidget::moveToTarget() {
  bool isOnScreen = engine::InterfaceRoot::Of(*target) != nullptr;
  // The hand moves fast over the town and slowly on a screen, where it also need not arrive exactly.
  float speed = isOnScreen ? 360 : 600, near = isOnScreen ? 36 : 1;
  Vector3 place, from = finger_->Position();
  // If the target cannot be pointed at now, the hand waits and oldTarget stays set, so the hand
  // does not count as arrived.
  if (!FindPlace(place)) return;
  // Keeps the finger's own depth, so that a difference in z neither moves it nor prevents its
  // arrival.
  place.z = from.z;
  if (Distance(from, place) < near) {
    oldTarget = nullptr;
  } else {
    finger_->SetPosition(MoveTowards(from, place, speed * engine::Clock::DeltaTime()));
  }
}

// ---- The repeated gesture

engine::Routine FingerWidget::MoveFinger(Vector3 to) {
  while (Distance(finger_->LocalPosition(), to) > 0.1f) {
    // MoveDelta must be above 0, or the loop does not end. At 150 points per second, the default
    // way in from (50, 50) is about 71 points long and takes nearly half a second.
    finger_->SetLocalPosition(MoveTowards(finger_->LocalPosition(), to, MoveDelta * engine::Clock::DeltaTime()));
    co_yield nullptr;
  }
}

engine::Routine FingerWidget::PlayDragAnim() {
  SceneObject* view = object->Find("Child");
  view->SetActive(false);
  co_yield engine::WaitForSeconds(DelaySec);
  view->SetActive(true);
  for (int i = 0; i < LoopCount; i++) {
    release();
    // Each round starts at the same point, since the last one left the finger at DestDist. With
    // the defaults a round takes about 2.1 seconds: 0.47 to come in, 1 to press and 0.67 to drag.
    finger_->SetLocalPosition(StartDist);
    view->At("Sprite")->SetLocalPosition(StartDist);
    co_yield MoveFinger(Vector3());
    press();
    co_yield engine::WaitForSeconds(PressSec);
    drag();
    co_yield MoveFinger(DestDist);
  }
  WidgetManager::Instance().Hide("Finger Widget");
}
