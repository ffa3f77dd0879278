/*
 * Moves the town camera and finds ground points while the player drags an object over the cells.
 * The functions keep no state of their own: they read the camera, the screen size and the last
 * touch anew on each call. ScrollAtEdge, KeepInView and PanCamera do nothing when there is no
 * camera.
 */
#include "game/interaction/placement/PlaceHelper.h"

#include "engine/math/Quaternion.h"
#include "engine/physics/Collider.h"
#include "engine/physics/Physics.h"
#include "engine/platform/time/Clock.h"
#include "engine/scene/SceneObject.h"
#include "game/characters/camera/CameraController.h"
#include "game/characters/camera/PlayerCamera.h"
#include "game/characters/input/InputManager.h"
#include "game/core/GameManager.h"
#include "game/ui/framework/GUIUtil.h"
#include "game/ui/framework/WidgetManager.h"
#include "game/world/CachedSceneObjects.h"
#include "game/world/helpers/MathFunctions.h"
#include "schema/design/Building.h"

#include <algorithm>
#include <cmath>

void PlaceHelper::ShowOverlayCamera(bool active) {
  const auto& camera = GameManager::Scene->TownCamera;
  if (engine::SceneObject* overlay = camera ? camera->Find("Overlay Camera") : nullptr) overlay->SetActive(active);
}

engine::Vector3 PlaceHelper::ScreenCentre() {
  engine::Rect screen = GUIUtil::GetSafeArea();
  // Rounded down to whole pixels: an area of 1125 by 2436 gives (562, 1218, 0).
  return {std::floor(screen.width / 2), std::floor(screen.height / 2), 0};
}

void PlaceHelper::ScrollAtEdge(const engine::Vector3& screenPos) {
  constexpr float kEdge = 0.9f, kUpperEdge = 0.85f, kPointsPerCell = 25;
  const auto& camera = GameManager::Scene->CameraController;
  engine::Vector2 half{GUIUtil::GetUIScreenHalfWidth(), GUIUtil::GetUIScreenHalfHeight()};
  // A screen without size would lead to a division by zero below.
  if (!camera || half.x <= 0 || half.y <= 0) return;

  engine::Vector2 point = GUIUtil::ScreenPointToUIScreen(WidgetManager::Instance().GetWidth(), screenPos.XY());
  // UI points are measured from the middle of the screen. With a half width of 360, x = -330 gives
  // 0.917 and counts as the side.
  bool atSide = std::abs(point.x / half.x) > kEdge;
  bool atEnd = point.y / half.y < -kEdge || point.y / half.y > kUpperEdge;
  if (!atSide && !atEnd) return;

  // Only the sign of the point matters, so the speed is the same anywhere in the border zone; a
  // corner moves the camera both ways.
  engine::Vector3 way{atSide ? std::copysign(half.x, point.x) : 0, 0, atEnd ? std::copysign(half.y, point.y) : 0};
  auto turn = engine::Quaternion::FromAngles({0, camera->currentSetting.yaw.value, 0});
  camera->ReleaseLookAtTarget();
  camera->BoostSpeed();
  // The turn by the camera's yaw makes the ground move along the screen's axes. A half width of
  // 360 gives 360 / 25 = 14.4 units per second, whatever the frame rate.
  camera->SetLookAtGround(camera->GetLookAtPos() + turn * way * (engine::Clock::DeltaTime() / kPointsPerCell));
}

void PlaceHelper::KeepInView(const engine::Vector3& place) {
  constexpr float kSides = 0.85f, kEnds = 0.6f;  // kEnds is smaller, because there are buttons at the lower edge
  const auto& camera = GameManager::Scene->CameraController;
  engine::Vector2 point = GUIUtil::TownWorldToUIScreenPoint(WidgetManager::Instance().GetWidth(), place);
  // With half sizes of 360 and 640, places within 306 and 384 of the middle leave the camera
  // alone.
  bool isSeen = std::abs(point.x) < kSides * GUIUtil::GetUIScreenHalfWidth() &&
                std::abs(point.y) < kEnds * GUIUtil::GetUIScreenHalfHeight();
  if (camera && !isSeen) camera->SetLookAtGround(place);
}

void PlaceHelper::PanCamera(const engine::Vector3& screenPos) {
  if (auto* camera = PlayerCamera::Find()) camera->TouchMoveDelta(InputManager::Instance().lastTouchDragPos, screenPos);
}

std::optional<engine::Vector3> PlaceHelper::FindGroundPoint(const engine::Ray& ray, std::uint32_t layerMask,
                                                            const Excludes& excludes) {
  constexpr float kFarthest = 100;
  for (const engine::RayHit& hit : engine::Physics::RaycastAll(ray, kFarthest, static_cast<int>(layerMask))) {
    // Empty references in the list exclude nothing. A ray that meets only excluded objects, or
    // nothing within kFarthest, gives an empty result.
    auto owns = [&](const auto& excluded) { return excluded && hit.collider->object->IsChildOf(excluded.Get()); };
    if (std::ranges::none_of(excludes, owns)) return hit.point;
  }
  return {};
}

Kivra::Blueprint::Direction PlaceHelper::Turn(Kivra::Blueprint::Direction direction) {
  // An object that has never been turned faces south.
  using enum Kivra::Blueprint::Direction;
  // Undefined is treated as south, so the first tap already turns the object to the west.
  return MathFunctions::GetNextDirection(direction == Undefined ? South : direction);
}
