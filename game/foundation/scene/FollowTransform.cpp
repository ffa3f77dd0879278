/*
 * Puts an object at its target's position plus an offset on each Update(), and leaves it in place
 * without a target.
 */
#include "game/foundation/scene/FollowTransform.h"

#include "engine/scene/Declare.h"

static const engine::Declares<FollowTransform> declaredFollowTransform("FollowTransform", [](auto& type) {
  type.Field("target", &FollowTransform::target);
  type.Field("worldOffset", &FollowTransform::worldOffset);
});

void FollowTransform::Update() {
  if (target) object->SetPosition(target->Position() + worldOffset);
}
