/*
 * Keeps direction and angle together in SetDirection(); the constructor stores only the direction,
 * south, without setting an angle.
 */
#include "game/world/objects/FieldObject.h"

#include "game/world/helpers/MathFunctions.h"
#include "schema/design/Building.h"

FieldObject::FieldObject() : Direction(Kivra::Blueprint::Direction::South) {}

void FieldObject::SetDirection(Kivra::Blueprint::Direction direction) {
  Direction = direction;
  SetAngle(MathFunctions::GetAngleFromDirection(direction));
}
