#pragma once

#include "engine/scene/Component.h"
#include "game/data/grid/Grid.h"

#include <map>

namespace engine {
class ParticleSystem;
}

// The puffs under a walker's feet, which go with the ground.
class CharacterFootDust final : public engine::Component {
 public:
  void Awake() override;

  // With None the dust settles.
  void Step(GridAttributes dustType);
  void ApplyFootDust(GridAttributes dustType, bool enable);

 private:
  std::map<GridAttributes, engine::Ref<engine::ParticleSystem>> emitters;
  GridAttributes lastDustType{};
};
