/*
 * Offers the slot's two settings to scene data and takes its grid cell from the object's x and z,
 * ignoring height.
 */
#include "game/world/markers/FieldSlot.h"

#include "engine/scene/Declare.h"
#include "engine/scene/SceneObject.h"

static const engine::Declares<FieldSlot> declaredFieldSlot("FieldSlot", [](auto& d) {
  d.Field("slotIndex", &FieldSlot::slotIndex);
  d.Field("levelLimit", &FieldSlot::levelLimit);
});

GridPos FieldSlot::GetGridPos() const {
  engine::Vector3 position = object->Position();
  return GridPos(engine::Vector2{position.x, position.z});
}
