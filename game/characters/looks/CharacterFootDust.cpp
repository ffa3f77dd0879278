/*
 * Spawns a dust effect for each of three kinds of ground, all switched off, and Step() moves the
 * emission from one to another as the ground changes.
 */
#include "game/characters/looks/CharacterFootDust.h"

#include "engine/render/renderers/ParticleSystem.h"
#include "engine/scene/Declare.h"
#include "game/characters/looks/CharacterEffects.h"
#include "game/core/QualityController.h"
#include "game/core/assets/ResourceHelper.h"

static const engine::Declares<CharacterFootDust> declaredCharacterFootDust("CharacterFootDust");

void CharacterFootDust::Awake() {
  constexpr std::pair<GridAttributes, const char*> kDusts[] = {{GridAttributes::MatGround, "FX_CharacterWalk0"},
                                                               {GridAttributes::MatGrass, "FX_CharacterWalk1"},
                                                               {GridAttributes::MatSand, "FX_CharacterWalk2"}};
  engine::SceneObject* fxGroup = CharacterEffects::GroupOf(*object);
  for (auto& [ground, name] : kDusts) {
    engine::SceneObject* effect = ResourceHelper::SpawnPrefab(E_BUNDLE_TYPE::FX, name, fxGroup);
    if (effect) emitters[ground] = effect->GetComponentInChildren<engine::ParticleSystem>(true);
    ApplyFootDust(ground, false);
  }
}

// The same ground again returns at once, so the quality setting is read anew only when the ground
// changes.
void CharacterFootDust::Step(GridAttributes dustType) {
  if (dustType == lastDustType) return;
  ApplyFootDust(lastDustType, false);
  ApplyFootDust(dustType, true);
  lastDustType = dustType;
}

void CharacterFootDust::ApplyFootDust(GridAttributes dustType, bool enable) {
  auto found = emitters.find(dustType);
  // Ground without an emitter, such as None or one whose effect failed to spawn, ends here. For
  // these, Step() only switches off the old dust.
  if (found == emitters.end() || !found->second) return;
  found->second->SetEmitting(enable && CharacterEffects::Quality().enableCharacterWalkEffect);
}
