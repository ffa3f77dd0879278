#include "game/characters/input/InputManager.h"

#include "engine/platform/Log.h"

bool InputManager::AddInputListener(InputListener&, bool) {
  engine::Pending("InputManager.AddInputListener");
  return false;
}

engine::SceneObject* InputManager::GetRaycastHitObject(const engine::Ray&, float) {
  engine::Pending("InputManager.GetRaycastHitObject");
  return nullptr;
}

void InputManager::Enable2DInput() { engine::Pending("InputManager.Enable2DInput"); }
void InputManager::RemoveInputListener(InputListener&) { engine::Pending("InputManager.RemoveInputListener"); }
void InputManager::EnableAllInput() { engine::Pending("InputManager.EnableAllInput"); }
