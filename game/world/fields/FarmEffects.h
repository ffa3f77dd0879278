#pragma once

#include "engine/routine/Routine.h"
#include "engine/scene/Component.h"

#include <cstdint>
#include <vector>

namespace engine {
class ParticleSystem;
}
class FarmData;

// The glitter of a star crop. It depends on the stage of growth or, once stardust was strewn on the crop, on the
// stardust's effect level.
class StarCropEfx final : public engine::Component {
 public:
  void UpdateParticle(int phase, std::int32_t luckyPowderCount, std::int32_t specialLuckyPowderCount,
                      std::int32_t blueStarPowderCount, std::int32_t powderEffectLevel);
  void UpdateParticle(const FarmData& farm);

  // Glitter for each stage of growth, and for each effect level of the stardust, from level 1.
  std::vector<engine::Ref<engine::SceneObject>> _baseEf, _baseStarEf;

 private:
  engine::Ref<engine::SceneObject> _currentParticleGo;
};

// The burst that is shown when a star is harvested.
class PlayHarvestEffect final : public engine::Component {
 public:
  void Play(std::int32_t starDropStuffID);

  engine::Ref<engine::SceneObject> Effect;

 private:
  engine::Routine PlayEffect();

  engine::Ref<engine::ParticleSystem> particle;
};
