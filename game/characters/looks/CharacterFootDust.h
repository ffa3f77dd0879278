#pragma once

#include "engine/scene/Component.h"
#include "game/data/grid/Grid.h"

#include <map>

namespace engine {
class ParticleSystem;
}

// The dust under a character's feet. It depends on the ground.
class CharacterFootDust final : public engine::Component {
 public:
  void Awake() override;

  // Step(None) ends the dust.
  void Step(GridAttributes dustType);
  void ApplyFootDust(GridAttributes dustType, bool enable);

 private:
  std::map<GridAttributes, engine::Ref<engine::ParticleSystem>> emitters;
  GridAttributes lastDustType{};
};
