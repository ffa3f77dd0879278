#pragma once

#include "engine/routine/Routine.h"
#include "engine/scene/Component.h"

namespace engine {
class ParticleSystem;
}

// The puff of lucky powder over an animal, a plot or a tree.
class UsePowderEffect final : public engine::Component {
 public:
  // From its beginning.
  void Play();

  engine::Ref<engine::ParticleSystem> particle;

 private:
  engine::Routine HideWhenOver();
};
