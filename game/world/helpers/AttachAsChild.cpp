/*
 * Moves an object along with its target in each Update(), without making it a child in the scene,
 * and destroys it when its time is up.
 */
#include "game/world/helpers/AttachAsChild.h"

#include "engine/platform/time/Clock.h"
#include "engine/scene/Declare.h"
#include "game/characters/CharacterBase.h"

using engine::SceneObject;
using engine::Vector3;

static const engine::Declares<AttachAsChild> declaredAttachAsChild("AttachAsChild", [](auto& type) {
  type.Field("targetOffset", &AttachAsChild::targetOffset);
  type.Field("time", &AttachAsChild::time);
});

// The character is looked up here once, so that Update() need not search for it. A new target does
// not restart the time, which counts from Start().
void AttachAsChild::SetTarget(SceneObject* target) {
  target_ = target;
  character_ = target ? target->GetComponent<CharacterBase>() : nullptr;
}

void AttachAsChild::Start() { startTime_ = engine::Clock::Time(); }

void AttachAsChild::Update() {
  if (!target_) return;
  // With a time of 3 and a start at 10, the object goes in the first Update() at 13 or later.
  if (time != 0 && engine::Clock::Time() - startTime_ >= time) return object->Destroy();

  // The offset's x and z count along the target's parent, so that this object does not swing when the target turns.
  const SceneObject* parent = target_->Parent();
  Vector3 right = parent ? parent->Right() : Vector3::Right();
  Vector3 forward = parent ? parent->Forward() : Vector3::Forward();
  Vector3 base = character_ ? character_->GetModelPosition() : target_->Position();
  object->SetPosition(base + right * targetOffset.x + target_->Up() * targetOffset.y + forward * targetOffset.z);
}
