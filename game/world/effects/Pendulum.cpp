/*
 * Swings the object around its local x axis as a cosine of the clock, at a pace set by the length
 * l. With wind, Update() first has to find the WindController; after that FollowWind() adjusts
 * maxAngle before each new angle is computed.
 */
#include "game/world/effects/Pendulum.h"

#include "engine/math/Numbers.h"
#include "engine/math/Random.h"
#include "engine/platform/time/Clock.h"
#include "engine/scene/Declare.h"
#include "game/world/helpers/MathFunctions.h"
#include "game/world/sky/WindController.h"

static const engine::Declares<Pendulum> declaredPendulum("Pendulum", [](auto& type) {
  type.Field("l", &Pendulum::l);
  type.Field("maxAngle", &Pendulum::maxAngle);
  type.Field("applyWindForce", &Pendulum::applyWindForce);
  type.Field("angleRange", &Pendulum::angleRange);
});

// The random phase keeps pendulums of the same length from swinging in step.
void Pendulum::Start() { timePhase_ = engine::RandomRange(0.0f, 0.5f); }

void Pendulum::FollowWind() {
  engine::Vector2 wind = windController_->finalWind;
  float along = engine::Dot(MathFunctions::GetLogicPosByPhysicPos(object->Forward()).Normalized(), wind.Normalized());
  // Squaring makes wind from the front and from behind count alike. Wind from the side gives 0 and
  // so angleRange.x; straight wind of strength 0.05 gives 0.5, halfway to angleRange.y.
  float reach = engine::Lerp(angleRange.x, angleRange.y, along * along * wind.Length() * 10);
  maxAngle = engine::SmoothDamp(maxAngle, reach, angleInc_, 1.5f, engine::Clock::DeltaTime());
}

void Pendulum::Update() {
  if (applyWindForce) {
    if (!windController_) {
      windController_ = WindController::Find();
      return;
    }
    FollowWind();
  }
  if (!(l > 0)) return;
  // For l = 0.5 the root is about 4.43 radians per second, so one full swing takes about 1.4
  // seconds.
  float angle = maxAngle * static_cast<float>(std::cos(std::sqrt(9.8 / l) * (engine::Clock::Time() + timePhase_)));
  // Mirrors the angle, so that pendulums that face each other swing the same way.
  float yaw = object->Angles().y;
  bool isMirrored = std::abs(yaw - 180) < 0.01f || std::abs(yaw - 270) < 0.01f;
  object->SetLocalAngles({isMirrored ? -angle : angle, 0, 0});
}
