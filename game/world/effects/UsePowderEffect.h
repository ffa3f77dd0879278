#pragma once

#include "engine/routine/Routine.h"
#include "engine/scene/Component.h"

namespace engine {
class ParticleSystem;
}

// The puff that is shown when stardust is strewn on an animal, a plot or a tree.
class UsePowderEffect final : public engine::Component {
 public:
  // Plays the puff from its beginning.
  void Play();

  engine::Ref<engine::ParticleSystem> particle;

 private:
  engine::Routine HideWhenOver();
};
