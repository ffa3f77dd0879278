#pragma once

#include "engine/math/Vector.h"
#include "engine/scene/Component.h"

// Where an animal's shadow lies, how large it is and how dark.
class TraitAnimalShadow final : public engine::Component {
 public:
  engine::Vector3 position, scale;
  float intensity = 0;
};
