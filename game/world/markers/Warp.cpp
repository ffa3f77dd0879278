#include "game/world/markers/Warp.h"

#include "engine/scene/SceneObject.h"

engine::Vector3 Warp::GetPhysicPos() const {
  return object->Position() + object->Forward() * (object->LocalScale().z * 0.5f + 0.5f);
}
