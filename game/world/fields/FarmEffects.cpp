/*
 * Switches the glitter objects of a star crop and plays the burst of a harvest. For the glitter,
 * the overload that takes FarmData works out the stage from the server's time and hands it to the
 * other, where any stardust count other than 0 makes the effect level decide instead of the stage.
 * The burst runs as a routine that hides its particles when they have died out.
 */
#include "game/world/fields/FarmEffects.h"

#include "engine/render/renderers/ParticleSystem.h"
#include "engine/scene/Declare.h"
#include "game/data/town/production/FarmData.h"
#include "game/foundation/ServerTime.h"
#include "game/world/fields/FieldLooks.h"
#include "schema/design/Crop.h"

static const engine::Declares<StarCropEfx> declaredStarCropEfx("StarCropEfx", [](auto& type) {
  type.Field("_baseEf", &StarCropEfx::_baseEf);
  type.Field("_baseStarEf", &StarCropEfx::_baseStarEf);
});
static const engine::Declares<PlayHarvestEffect> declaredPlayHarvestEffect("PlayHarvestEffect", [](auto& type) {
  type.Field("Effect", &PlayHarvestEffect::Effect);
});

static engine::SceneObject* GlitterAt(const std::vector<engine::Ref<engine::SceneObject>>& all, std::int64_t index) {
  // An index outside the list gives nullptr, so no glitter is shown.
  return index >= 0 && index < std::ssize(all) ? all[static_cast<std::size_t>(index)].Get() : nullptr;
}

void StarCropEfx::UpdateParticle(int phase, std::int32_t luckyPowderCount, std::int32_t specialLuckyPowderCount,
                                 std::int32_t blueStarPowderCount, std::int32_t powderEffectLevel) {
  FieldLooks::SetActive(_currentParticleGo.Get(), false);
  if (luckyPowderCount != 0 || specialLuckyPowderCount != 0 || blueStarPowderCount != 0) {
    // Level 1 is at index 0. Level 0 gives -1 and therefore no glitter; the 64-bit sum cannot
    // overflow.
    _currentParticleGo = GlitterAt(_baseStarEf, std::int64_t{powderEffectLevel} - 1);
    return FieldLooks::SetActive(_currentParticleGo.Get(), true);
  }
  for (const auto& each : _baseEf) FieldLooks::SetActive(each.Get(), false);
  FieldLooks::SetActive(GlitterAt(_baseEf, phase), true);
}

void StarCropEfx::UpdateParticle(const FarmData& farm) {
  if (!farm.HasCrop()) return;
  double secondsLeft = (farm.GrowAt - ServerNow()).TotalSeconds();
  // CoolTime() is in minutes, so times 30 is half of it in seconds: for 10 minutes, stage 1 begins
  // with 300 seconds left. This is the same half-way point as in CropObject::SetCropState().
  int phase = secondsLeft <= 0 ? 2 : secondsLeft <= farm.CropRef->CoolTime() * 30.0 ? 1 : 0;
  UpdateParticle(phase, farm.LuckyPowderCount, farm.SpecialLuckyPowderCount, farm.BlueStarPowderCount,
                 farm.PowderEffectLevel);
}

void PlayHarvestEffect::Play(std::int32_t) {
  particle = Effect ? Effect->GetComponent<engine::ParticleSystem>() : nullptr;
  if (!particle || !object->IsActive()) return;
  particle->object->SetActive(true);
  particle->Stop();
  // Removes particles of an earlier burst, so that each one starts from nothing.
  particle->Clear();
  particle->Play();
  StartRoutine(PlayEffect());
}

engine::Routine PlayHarvestEffect::PlayEffect() {
  do {
    // Waits a frame before the first check, which gives the burst time to begin. The particles may
    // be destroyed during any wait, so they are checked again each time.
    co_yield nullptr;
  } while (particle && particle->IsAlive());
  if (particle) particle->object->SetActive(false);
}
