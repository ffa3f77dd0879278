/*
 * Turns the object about the vertical axis so that its chosen side points along the town's wind,
 * and leaves it as it is when there is no town, controller or wind.
 */
#include "game/world/traits/TraitWindBlowable.h"

#include "engine/scene/Declare.h"
#include "game/core/GameManager.h"
#include "game/world/sky/WindController.h"

static const engine::Declares<TraitWindBlowable> declaredTraitWindBlowable("TraitWindBlowable", [](auto& type) {
  type.Field("alignDirection", &TraitWindBlowable::alignDirection);
});

void TraitWindBlowable::Update() {
  constexpr float kYawOfSide[] = {0, 180, 90, 270};
  WindController* controller = GameManager::IsTownActive() ? WindController::Find() : nullptr;
  engine::Vector2 wind = controller ? controller->windDirection.Normalized() : engine::Vector2{};
  if (wind == engine::Vector2{}) return;
  // The table follows the order of Direction. A wind of (1, 0) has a yaw of 90 degrees; for Right,
  // 90 is subtracted, and at yaw 0 the object's right side points along the wind.
  float yaw = std::atan2(wind.x, wind.y) * engine::kDegrees - kYawOfSide[static_cast<int>(alignDirection)];
  engine::Quaternion rotation = engine::Quaternion::FromAngles({0, yaw, 0});
  if (engine::Angle(rotation, object->Rotation()) > 0) object->SetRotation(rotation);
}
