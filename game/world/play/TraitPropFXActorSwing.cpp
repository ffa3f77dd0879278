/*
 * Swings a seat by a queued routine that works out the angle from a time of its own in each frame.
 * Play() starts the routine, and clearing `playing` makes it go on only until the seat passes the
 * middle. `swingMoving` stays set until then.
 */
#include "game/world/play/TraitPropFXActorSwing.h"

#include "engine/platform/time/Clock.h"
#include "engine/scene/Declare.h"
#include "game/world/traits/TraitCoroutineQ.h"

static const engine::Declares<TraitPropFXActorSwing, TraitPropFX> declaredTraitPropFXActorSwing(
    "TraitPropFXActorSwing", [](auto& type) {
      type.Field("actionPoint", &TraitPropFXActorSwing::actionPoint);
      type.Field("swingPart", &TraitPropFXActorSwing::swingPart);
      type.Field("l", &TraitPropFXActorSwing::l);
      type.Field("maxAngle", &TraitPropFXActorSwing::maxAngle);
    });

void TraitPropFXActorSwing::Play() {
  if (playing) return;
  TraitPropFX::Play();
  playing = swingMoving = true;
  Queue().Enqueue(RunSwing());
}

void TraitPropFXActorSwing::OnDisable() {
  // Clearing the queue drops RunSwing() in mid swing, so its final steps are done here: the flags
  // are cleared and the seat hangs straight.
  playing = swingMoving = false;
  Tilt(0);
  ClearQueue();
}

float TraitPropFXActorSwing::GetSwingAngle(double time) const {
  constexpr float kGravity = 9.8f;
  if (l <= 0) return 0;
  float yaw = swingPart ? swingPart->Angles().y : 0;
  bool isTurnedAway = std::abs(yaw - 180) < 0.1f || std::abs(yaw - 270) < 0.1f;
  // With l = 0.5 the root of 9.8 / 0.5 is about 4.43, so a full swing takes 2 * pi / 4.43, or
  // about 1.4 seconds.
  return (isTurnedAway ? -maxAngle : maxAngle) * static_cast<float>(std::sin(std::sqrt(kGravity / l) * time));
}

float TraitPropFXActorSwing::GetSwingAngleClamp0(double time, float previousAngle) const {
  float angle = GetSwingAngle(time);
  // A positive product means that both angles are on the same side. After 4 degrees, an angle of
  // -1 gives -4 and so returns 0.
  return angle * previousAngle > 0 ? angle : 0;
}

void TraitPropFXActorSwing::Tilt(float angle) {
  if (swingPart) swingPart->SetLocalAngles({angle, 0, 0});
}

engine::Routine TraitPropFXActorSwing::RunSwing() {
  swingMoving = true;
  // The swing has its own time, which speeds up during the first second. It is a double, because a character may sit
  // there for days.
  double time = 0;
  float pace = 0, angle = 0;
  auto advance = [&](float leastPace) {
    pace = engine::Clamp(pace + engine::Clock::DeltaTime(), leastPace, 1);
    time += engine::Clock::DeltaTime() * pace;
  };
  while (playing) {
    Tilt(angle = GetSwingAngle(time));
    co_yield nullptr;
    advance(0);
  }
  while (angle != 0) {
    Tilt(angle = GetSwingAngleClamp0(time, angle));
    co_yield nullptr;
    // The least pace keeps the swing's time moving, as this loop ends only when the angle reaches
    // 0.
    advance(0.01f);
  }
  swingMoving = false;
  TraitPropFX::Stop();
}
