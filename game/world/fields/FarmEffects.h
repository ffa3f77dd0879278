#pragma once

#include "engine/routine/Routine.h"
#include "engine/scene/Component.h"

#include <cstdint>
#include <vector>

namespace engine {
class ParticleSystem;
}
class FarmData;

// The glitter of a star crop: that of its phase of growth, or that of the powder which it has had.
class StarCropEfx final : public engine::Component {
 public:
  void UpdateParticle(int phase, std::int32_t luckyPowderCount, std::int32_t specialLuckyPowderCount,
                      std::int32_t blueStarPowderCount, std::int32_t powderEffectLevel);
  void UpdateParticle(const FarmData& farm);

  std::vector<engine::Ref<engine::SceneObject>> _baseEf, _baseStarEf;  // by phase; by level, from 1

 private:
  engine::Ref<engine::SceneObject> _currentParticleGo;
};

// The burst with which a star leaves its plot.
class PlayHarvestEffect final : public engine::Component {
 public:
  void Play(std::int32_t starDropStuffID);

  engine::Ref<engine::SceneObject> Effect;

 private:
  engine::Routine PlayEffect();

  engine::Ref<engine::ParticleSystem> particle;
};
