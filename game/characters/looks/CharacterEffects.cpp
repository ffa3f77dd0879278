/*
 * Both functions look their result up again on each call, so a change of scene or a removed group
 * needs no reset here.
 */
#include "game/characters/looks/CharacterEffects.h"

#include "engine/scene/SceneObject.h"
#include "game/core/GameManager.h"
#include "game/core/QualityController.h"
#include "game/world/CachedSceneObjects.h"

engine::SceneObject* CharacterEffects::GroupOf(engine::SceneObject& character) {
  engine::SceneObject* group = character.Find("_FX");
  return group ? group : engine::SceneObject::New("_FX", &character);
}

const QualitySetting& CharacterEffects::Quality() {
  // Static, because a reference to it is returned.
  static const QualitySetting kUnlimited;
  auto& controller = GameManager::Scene->QualityController;
  return controller ? controller->currentSetting : kUnlimited;
}
