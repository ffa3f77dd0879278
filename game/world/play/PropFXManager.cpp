/*
 * Keeps two groupings by `coordKey`: effects that may be drawn and effects that are playing.
 * Update() regularly draws for the keys with nothing playing, and SetInactive() frees a key again.
 */
#include "game/world/play/PropFXManager.h"

#include "engine/math/Random.h"
#include "engine/platform/log/Log.h"
#include "engine/platform/time/Clock.h"
#include "engine/scene/SceneObject.h"
#include "game/data/DataManager.h"
#include "game/world/play/TraitPropFX.h"

namespace {

bool HasCoordKey(const TraitPropFX& effect) {
  if (effect.coordKey.empty()) engine::LogError("CoordKey is empty: {}", effect.object->Name());
  return !effect.coordKey.empty();
}

}  // namespace

void PropFXManager::Update() {
  constexpr double kInterval = 10;
  // `checkAt` is the time of the last check. It stands still during a pause, so a check may follow
  // right after Resume().
  if (paused || !DataManager::Instance().IsOutdoor() || engine::Clock::RealTime() - checkAt <= kInterval) return;
  checkAt = engine::Clock::RealTime();
  CoordinateCandidates();
}

void PropFXManager::UnloadTown(bool) {
  candidates.clear();
  actives.clear();
  checkAt = 0;
}

void PropFXManager::Pause() {
  paused = true;
  // The exchange empties `actives` first, so a SetInactive() called during Stop() cannot alter the
  // list being walked.
  for (auto& [key, effects] : std::exchange(actives, {})) {
    for (auto& effect : effects) {
      if (effect) effect->Stop();
    }
  }
}

void PropFXManager::JoinCoordination(TraitPropFX* effect) {
  if (HasCoordKey(*effect)) candidates[effect->coordKey].emplace_back(effect);
}

void PropFXManager::UnjoinCoordination(TraitPropFX* effect) {
  if (!HasCoordKey(*effect)) return;
  SetInactive(effect);
  std::erase(candidates[effect->coordKey], effect);
}

void PropFXManager::SetActive(TraitPropFX* effect) { actives[effect->coordKey].emplace_back(effect); }

void PropFXManager::SetInactive(TraitPropFX* effect) { std::erase(actives[effect->coordKey], effect); }

void PropFXManager::CoordinateCandidates() {
  std::vector<engine::Ref<TraitPropFX>> drawn;
  for (auto& [key, effects] : candidates) {
    // Drops effects that no longer exist; a vanished active one would otherwise block its key.
    std::erase(effects, nullptr);
    std::erase(actives[key], nullptr);
    if (effects.empty() || !actives[key].empty()) continue;
    drawn.push_back(effects[engine::RandomRange(0, static_cast<int>(effects.size()))]);
  }
  // Played only after the loop over `candidates`, which Play() could otherwise change underway.
  // SetActive() comes first, so that an effect ending at once can still be removed.
  for (auto& effect : drawn) {
    if (!effect) continue;
    SetActive(effect.Get());
    effect->Play();
  }
}
