/*
 * Spins a wheel to a given angle: it speeds up for accelTime, then slows down along a way that is
 * cut to end at the result. It runs on real time, so the game's time scale does not change the
 * spin.
 */
#include "game/world/play/effects/TraitPropFXRotor.h"

#include "engine/platform/time/Clock.h"
#include "engine/scene/Declare.h"

static const engine::Declares<TraitPropFXRotor> declaredTraitPropFXRotor("TraitPropFXRotor", [](auto& type) {
  type.Field("target", &TraitPropFXRotor::target);
  type.Field("velocityLimit", &TraitPropFXRotor::velocityLimit);
  type.Field("accel", &TraitPropFXRotor::accel);
  type.Field("accelTime", &TraitPropFXRotor::accelTime);
  type.Field("decel", &TraitPropFXRotor::decel);
  type.Field("finalAngle", &TraitPropFXRotor::finalAngle);
});

void TraitPropFXRotor::Play(int angle) {
  // Two spins at once would both turn the target.
  StopAllRoutines();
  finalAngle = static_cast<float>(angle);
  playing = true;
  StartRoutine(Spin());
}

void TraitPropFXRotor::OnEnable() {
  StopAllRoutines();
  // An interrupted spin is not resumed; the wheel shows its result at once.
  TurnTo(finalAngle);
  playing = false;
}

void TraitPropFXRotor::TurnTo(float angle) {
  if (!target) return;
  engine::Vector3 angles = target->LocalAngles();
  target->SetLocalAngles({angles.x, std::remainder(angle, 360.f), angles.z});
}

engine::Routine TraitPropFXRotor::Spin() {
  float speed = 0, angle = target ? target->LocalAngles().y : 0;
  for (double start = engine::Clock::RealTime(); engine::Clock::RealTime() - start < accelTime;) {
    speed = std::min(velocityLimit, speed + accel * engine::Clock::UnscaledDeltaTime());
    TurnTo(angle = std::remainder(angle + speed * engine::Clock::UnscaledDeltaTime(), 360.f));
    co_yield nullptr;
  }

  // Shortens the way, so that the wheel stops where it passes the final angle for the last time.
  const float stoppingTime = decel < 0 ? -speed / decel : 0;
  auto wayAfter = [&](float time) { return speed * time + decel * time * time / 2; };
  // At speed 300 and decel -100 the wheel needs 3 seconds and 450 degrees to stop. From angle 90
  // to a final angle of 45, the surplus is 450 - 270 - 45 = 135, so the way is 315, and 90 + 315 =
  // 405 is 45 again.
  const float way = wayAfter(stoppingTime) - std::fmod(wayAfter(stoppingTime) - (360 - angle) - finalAngle, 360.f);
  for (double start = engine::Clock::RealTime();;) {
    co_yield nullptr;
    auto time = static_cast<float>(engine::Clock::RealTime() - start);
    if (time >= stoppingTime || wayAfter(time) >= way) break;
    TurnTo(angle + wayAfter(time));
  }
  // The loop breaks before its last turn, so the exact angle is set here.
  TurnTo(finalAngle);
  playing = false;
}
