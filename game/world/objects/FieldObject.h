#pragma once

#include "game/world/objects/PhysicalObject.h"
#include "schema/design/Forward.h"

// Something that stands on cells and faces one of their sides: a prop, a building, a letter.
class FieldObject : public PhysicalObject {
 public:
  FieldObject();

  // Call ForceUpdatePhysics() next, so that the scene object turns.
  virtual void SetDirection(Kivra::Blueprint::Direction direction);
  Kivra::Blueprint::Direction GetDirection() const { return Direction; }

  Kivra::Blueprint::Direction Direction;
};
