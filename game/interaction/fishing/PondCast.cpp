/*
 * Provides the separate steps before a cast: test whether the character is near enough, mark the
 * spot, aim the camera and enter the fishing state. The caller puts them in order and keeps the
 * marker until FishAt() passes it on.
 */
#include "game/interaction/fishing/PondCast.h"

#include "engine/physics/Collider.h"
#include "game/characters/CharacterBase.h"
#include "game/characters/camera/CameraController.h"
#include "game/core/GameManager.h"
#include "game/core/assets/ResourceHelper.h"
#include "game/interaction/fishing/UIStatePondFishing.h"
#include "game/ui/framework/UIManager.h"
#include "game/world/CachedSceneObjects.h"
#include "game/world/fish/Pond.h"

bool StandsAtBank(const CharacterBase& angler, const Pond& pond) {
  if (angler.IsOccupyingProp()) return false;  // who sits on a bench there has to get up first
  constexpr float kReach = 1.5f;
  engine::Vector3 here = angler.object->Position();
  auto* bank = pond.GetComponentInChildren<engine::Collider>();
  // Measures to the nearest point of the collider's bounds, not to the centre of the pond, so its
  // size does not matter. A distance of 1.4 is enough, exactly 1.5 is not.
  return bank && engine::Distance(here, bank->WorldBounds().ClosestPoint(here)) < kReach;
}

engine::SceneObject* MarkFishingSpot(const engine::Vector3& spot) {
  auto* marker = ResourceHelper::SpawnPrefab(E_BUNDLE_TYPE::FX, "FX_FishingSpot", nullptr);
  if (marker) marker->SetPosition(spot);
  return marker;
}

void LookAtFishingSpot(const CharacterBase& angler, const engine::Vector3& spot) {
  if (auto camera = GameManager::Scene->CameraController)
    camera->SetLookAtTarget(engine::Lerp(angler.object->Position(), spot, 0.75f));
}

void FishAt(engine::SceneObject* marker, const engine::Vector3& fishSpawnPoint, bool isGuideMode, bool isAutoMode) {
  UIManager::Instance().ChangeState(
      std::make_shared<UIStatePondFishing>(marker, fishSpawnPoint, isGuideMode, isAutoMode));
}
