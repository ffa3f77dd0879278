/*
 * Lets the tips of bones trail behind their parents like damped springs. Each LateUpdate() has the
 * manager call Swing() on its bones, which turns a bone from its rest rotation towards the
 * simulated tip. Rest() puts the bones back, and the next Swing() starts afresh from the rotation
 * it finds.
 */
#include "engine/animation/SpringBones.h"

#include "engine/platform/time/Clock.h"
#include "engine/scene/Declare.h"

#include <utility>

namespace engine {

static const Declares<SpringBone> declaredSpringBone("SpringBone", [](auto& type) {
  type.Field("tip", &SpringBone::tip);
  type.Field("stiffness", &SpringBone::stiffness);
  type.Field("drag", &SpringBone::drag);
  type.Field("gravity", &SpringBone::gravity);
  type.Field("angleLimit", &SpringBone::angleLimit);
});

static const Declares<SpringManager> declaredSpringManager("SpringManager", [](auto& type) {
  type.Field("automaticUpdates", &SpringManager::automaticUpdates);
});

void SpringBone::Swing(float seconds) {
  // Undoes the turn of the last step, or the turns would add up and the rest position would drift.
  if (isSwinging_) object->SetLocalRotation(restRotation_);
  Vector3 joint = object->Position(), restTip = object->PointToWorld(tip);
  if (!std::exchange(isSwinging_, true)) {
    restRotation_ = object->LocalRotation();
    tipPosition_ = restTip;
    tipVelocity_ = {};
  }
  // Uses the forces at the end of the step, which keeps the swing stable however long a frame takes.
  Vector3 pull = (restTip - tipPosition_) * stiffness + gravity;
  // With the default stiffness and drag, a step of 0.1 seconds divides by 1 + 0.8 + 1.2 = 3.
  Vector3 velocity = (tipVelocity_ + pull * seconds) / (1 + drag * seconds + stiffness * seconds * seconds);
  Vector3 rest = restTip - joint, swung = tipPosition_ + velocity * seconds - joint;

  Vector3 axis = Cross(rest.Normalized(), swung.Normalized()).Normalized();
  Quaternion turn =
      axis == Vector3() ? Quaternion() : Quaternion::FromAxis(axis, std::min(Angle(rest, swung), angleLimit));
  object->SetRotation(turn * object->Rotation());
  // Puts the tip back at the bone's own length and within the angle limit, because the spring
  // alone could stretch the bone.
  tipPosition_ = joint + turn * rest;
  Vector3 along = (turn * rest).Normalized();
  // Keeps only the motion across the bone: (3, -4, 0) on a bone that points along (0, -1, 0)
  // becomes (3, 0, 0).
  tipVelocity_ = velocity - along * Dot(velocity, along);
}

void SpringBone::Rest() {
  if (std::exchange(isSwinging_, false)) object->SetLocalRotation(restRotation_);
}

void SpringManager::FindBones() {
  bones_.clear();
  for (SpringBone* bone : object->GetComponentsInChildren<SpringBone>(true)) {
    // A bone that belongs to another manager further down is left to that one, so it does not
    // swing twice a frame.
    if (bone->GetComponentInParent<SpringManager>(true) == this) bones_.push_back(bone);
  }
}

void SpringManager::LateUpdate() {
  if (!automaticUpdates) return Rest();
  // The order matters: a parent's turn moves the joints of its children, which read their position
  // afterwards.
  for (auto& bone : bones_) {
    if (bone) bone->Swing(Clock::DeltaTime());
  }
}

void SpringManager::Rest() {
  for (auto& bone : bones_) {
    if (bone) bone->Rest();
  }
}

}  // namespace engine
