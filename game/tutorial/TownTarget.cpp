/*
 * Filters the input manager's exclusive target down to a thing in the town and relates it to the
 * screen. IsReachable() and KeepInView() both start from Find() and use PointOf() to learn whether
 * the target is in view. Nothing is stored here, so each call reflects the current target and
 * camera.
 */
#include "game/tutorial/TownTarget.h"

#include "engine/platform/device/Screen.h"
#include "engine/render/camera/Camera.h"
#include "engine/widgets/InterfaceRoot.h"
#include "engine/widgets/touch/InterfaceInput.h"
#include "game/characters/AvatarManager.h"
#include "game/characters/camera/CameraController.h"
#include "game/characters/input/InputManager.h"
#include "game/core/GameManager.h"
#include "game/ui/framework/UIManager.h"
#include "game/world/CachedSceneObjects.h"

#include <optional>

using engine::SceneObject;

// Returns the position on the screen, or an empty optional if the thing is off the screen.
static std::optional<engine::Vector2> PointOf(const SceneObject& thing) {
  engine::Camera* camera = GameManager::Scene->MainCamera();
  if (!camera) return std::nullopt;
  engine::Vector3 seen = camera->WorldToScreen(thing.Position());
  engine::Rect screen{0, 0, static_cast<float>(engine::Screen::Width()), static_cast<float>(engine::Screen::Height())};
  // A point behind the camera can also get coordinates within the screen, so the depth is checked
  // too.
  return seen.z > 0 && screen.Contains(seen.XY()) ? std::optional(seen.XY()) : std::nullopt;
}

SceneObject* TownTarget::Find() {
  SceneObject* target = InputManager::Instance().GetOnlyTarget();
  bool isLeftAlone = !target || target == AvatarManager::FindPlayer() || engine::InterfaceRoot::Of(*target);
  return isLeftAlone || !target->IsActive() ? nullptr : target;
}

bool TownTarget::IsReachable() {
  SceneObject* target = Find();
  auto point = target ? PointOf(*target) : std::nullopt;
  return point && !engine::InterfaceInput::ObjectAt(*point);
}

void TownTarget::KeepInView() {
  // In other states the camera is left alone, even if a target is set.
  SceneObject* target = UIManager::Instance().GetCurrentState() == UIState::Tutorial ? Find() : nullptr;
  auto& camera = GameManager::Scene->CameraController;
  if (target && camera && !PointOf(*target)) camera->SetLookAtTarget(target);
}
