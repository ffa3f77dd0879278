/*
 * Start() schedules DestroyMe() by its name, so the operation declared here and the text given to
 * Invoke() must stay the same.
 */
#include "game/foundation/scene/SelfDestroy.h"

#include "engine/scene/Declare.h"
#include "engine/scene/SceneObject.h"

static const engine::Declares<SelfDestroy> declaredSelfDestroy("SelfDestroy", [](auto& type) {
  type.Field("lifetime", &SelfDestroy::lifetime);
  type.Operation("DestroyMe", &SelfDestroy::DestroyMe);
});

void SelfDestroy::Start() { Invoke("DestroyMe", lifetime); }
void SelfDestroy::DestroyMe() { object->Destroy(); }
