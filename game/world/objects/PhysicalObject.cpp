#include "game/world/objects/PhysicalObject.h"

#include "engine/scene/SceneObject.h"

engine::Vector3 PhysicalObject::GetCameraLookAtPosition() const { return object->Position(); }
engine::Vector3 PhysicalObject::GetTargetLookAtPosition() const { return object->Position(); }
