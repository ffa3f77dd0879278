/*
 * Plays the parent's door clips according to whether the player is inside the trigger. The trigger
 * events record the wish in doOpen, and Update() acts on it once no clip is playing.
 */
#include "game/world/markers/ElevatorPoint.h"

#include "engine/animation/Animation.h"
#include "engine/physics/BoxCollider.h"
#include "engine/scene/Declare.h"

static const engine::Declares<ElevatorPoint> declaredElevatorPoint("ElevatorPoint", [](auto& d) {
  d.Operation("OnTriggerEnter", &ElevatorPoint::OnTriggerEnter);
  d.Operation("OnTriggerExit", &ElevatorPoint::OnTriggerExit);
});

void ElevatorPoint::Awake() {
  if (object->Parent()) elevatorAnim = object->Parent()->GetComponent<engine::Animation>();
  auto* collider = GetComponent<engine::Collider>();
  // Trigger events need a collider, so a box is added if the object has none.
  if (!collider) collider = object->AddComponent<engine::BoxCollider>();
  collider->isTrigger = true;
}

void ElevatorPoint::Init() {
  if (elevatorAnim) elevatorAnim->Play("close");
  isOpened = doOpen = false;
}

void ElevatorPoint::Notice(const engine::Collider* other, bool isInside) {
  if (other && other->object->Tag() == "Player") doOpen = isInside;
}

void ElevatorPoint::Update() {
  // If the player steps in and out again while a clip plays, doOpen matches isOpened once more and
  // no further clip is played.
  if (!elevatorAnim || isOpened == doOpen || elevatorAnim->IsPlaying()) return;
  isOpened = doOpen;
  elevatorAnim->Play(isOpened ? "open" : "close");
}
