#pragma once

#include "engine/math/Vector.h"
#include "engine/scene/Component.h"

// Position, size and darkness of an animal's shadow.
class TraitAnimalShadow final : public engine::Component {
 public:
  engine::Vector3 position, scale;
  float intensity = 0;
};
