/*
 * Turns the object's position into a grid cell from x and z, dropping its height.
 */
#include "game/world/FieldSlot.h"

#include "engine/scene/SceneObject.h"

GridPos FieldSlot::GetGridPos() const {
  engine::Vector3 position = object->Position();
  return GridPos(engine::Vector2{position.x, position.z});
}
