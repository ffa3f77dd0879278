/*
 * Both methods call engine::Pending and return an empty result: false for a listener, null for a
 * hit.
 */
#include "game/characters/InputManager.h"

#include "engine/platform/Log.h"

bool InputManager::AddInputListener(InputListener&, bool) {
  engine::Pending("InputManager.AddInputListener");
  return false;
}

engine::SceneObject* InputManager::GetRaycastHitObject(const engine::Ray&, float) {
  engine::Pending("InputManager.GetRaycastHitObject");
  return nullptr;
}
