/*
 * Switches the automatic updates of a skeleton's springs on or off each frame, depending on a
 * global flag and on whether the character is in view of the town camera.
 */
#include "game/characters/looks/CharacterSpringTest.h"

#include "engine/animation/SpringBones.h"
#include "engine/render/camera/Camera.h"
#include "engine/scene/SceneObject.h"
#include "game/characters/PlayerCharacter.h"
#include "game/core/GameManager.h"
#include "game/world/CachedSceneObjects.h"

void CharacterSpringTest::Awake() {
  CollectSprings();
  if (auto& camera = GameManager::Scene->TownCamera) townCamera = camera->GetComponent<engine::Camera>();
  isPlayer = object->Parent() && object->Parent()->GetComponent<PlayerCharacter>();
}

void CharacterSpringTest::CollectSprings() {
  auto found = object->GetComponentsInChildren<engine::SpringManager>(true);
  ss.assign(found.begin(), found.end());
}

void CharacterSpringTest::LateUpdate() {
  // Without a town camera, or on the player, the springs keep the setting they have.
  if (isPlayer || !townCamera || ss.empty()) return;
  bool swings = GameManager::IsEnableSprinAll && IsObjectVisible(*townCamera, *object);
  for (auto& springs : ss) {
    if (springs) springs->automaticUpdates = swings;
  }
}

// Only the position itself is tested, not the extent of the object. A z above 0 means in front of
// the camera.
bool CharacterSpringTest::IsObjectVisible(const engine::Camera& camera, const engine::SceneObject& target) {
  engine::Vector3 point = camera.WorldToViewport(target.Position());
  return point.x > 0 && point.x < 1 && point.y > 0 && point.y < 1 && point.z > 0;
}
