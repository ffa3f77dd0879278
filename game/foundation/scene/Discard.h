#pragma once

#include "engine/scene/SceneObject.h"

// Destroys the object, unless it is gone already, and forgets it.
inline void Discard(engine::Ref<engine::SceneObject>& object) {
  if (object) object->Destroy();
  object = nullptr;
}
