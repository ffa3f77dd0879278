/*
 * Makes the TFollowObject component known to the scene system by name, without fields or
 * operations.
 */
#include "game/ui/framework/TFollowObject.h"

#include "engine/platform/Log.h"
#include "engine/scene/Declare.h"

static const engine::Declares<TFollowObject> declared("TFollowObject");

void TFollowObject::SetTarget(engine::SceneObject*) { engine::Pending("TFollowObject.SetTarget"); }
