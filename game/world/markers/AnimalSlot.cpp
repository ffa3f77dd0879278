/*
 * Registers the slot's fields by name and turns its position into a grid cell.
 */
#include "game/world/markers/AnimalSlot.h"

#include "engine/scene/Declare.h"
#include "engine/scene/SceneObject.h"

static const engine::Declares<AnimalSlot> declaredAnimalSlot("AnimalSlot", [](auto& d) {
  d.Field("slotIndex", &AnimalSlot::slotIndex);
  d.Field("levelLimit", &AnimalSlot::levelLimit);
});

GridPos AnimalSlot::GetGridPos() const {
  engine::Vector3 position = object->Position();
  // The height is dropped: (3, 5, 7) gives the ground point (3, 7).
  return GridPos(engine::Vector2{position.x, position.z});
}
