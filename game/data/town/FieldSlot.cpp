/*
 * Declares the fields of FieldSlot to the engine by name, and derives a slot's grid position from
 * its place in the scene.
 */
#include "game/data/town/FieldSlot.h"

#include "engine/scene/Declare.h"
#include "engine/scene/SceneObject.h"
#include "schema/design/Building.h"

static const engine::Declares<FieldSlot> declaredFieldSlot("FieldSlot", [](auto& d) {
  d.Field("slotIndex", &FieldSlot::slotIndex);
  d.Field("levelLimit", &FieldSlot::levelLimit);
  d.Field("grade", &FieldSlot::grade);
  d.Field("dimension", &FieldSlot::dimension);
  d.Field("direction", &FieldSlot::direction);
  d.Field("customPivot", &FieldSlot::customPivot);
  d.Field("pivotOffset", &FieldSlot::pivotOffset);
});

GridPos FieldSlot::GetGridPos() const {
  engine::Vector3 position = object->Position();
  // The ground is the x-z plane: z becomes the second grid coordinate, and the height y is
  // dropped.
  return GridPos(engine::Vector2{position.x, position.z});
}
