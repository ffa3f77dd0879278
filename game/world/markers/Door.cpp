/*
 * Runs a door's swing as one routine: wait, open, stand open, call the handler, shut. Enabling the
 * door puts it back in its shut position.
 */
#include "game/world/markers/Door.h"

#include "engine/platform/time/Clock.h"
#include "engine/routine/Routine.h"
#include "engine/scene/Declare.h"

#include <utility>

static const engine::Declares<Door> declaredDoor("Door");

static constexpr float kWideOpen = 90;

void Door::OnEnable() { object->SetLocalRotation({}); }

void Door::OpenTheDoor(Core::Action<> handler) {
  openedHandler = std::move(handler);
  StartRoutine(Swing());
}

engine::Routine Door::Swing() {
  co_yield engine::WaitForSeconds(OpenTime);
  // Counted from here, so the turning is included: 90 degrees at 200 a second take 0.45 seconds,
  // and the door then stands open for about 1.05.
  double closeAt = engine::Clock::Time() + CloseTime;
  float angle = 0;
  while ((angle = Turn(angle, DoorSpeed)) < kWideOpen) co_yield nullptr;
  while (engine::Clock::Time() < closeAt) co_yield nullptr;
  // Emptied before the call, so that a handler is called once and can itself be replaced during
  // the call.
  if (auto handler = std::exchange(openedHandler, {})) handler();
  // Waits a frame. If the handler has removed the building, this routine ends here.
  co_yield nullptr;
  while ((angle = Turn(angle, -DoorSpeed)) > 0) co_yield nullptr;
}

float Door::Turn(float angle, float speed) {
  angle = engine::Clamp(angle + engine::Clock::DeltaTime() * speed, 0, kWideOpen);
  object->SetLocalAngles({0, -angle, 0});
  return angle;
}
