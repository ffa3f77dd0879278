/*
 * Pops up a card and flies it along a curve to targetObj, in two routines that are started
 * separately. The target's position is read once when the flight starts, so a target that moves
 * later is not followed. If targetObj is missing or disappears, the card stops where it is, still
 * plays the sound and calls ReleaseFX(), and is destroyed without staying.
 */
#include "game/ui/flyins/MagnetGuildRaceTask.h"

#include "engine/scene/Declare.h"
#include "game/foundation/curves/Curves.h"
#include "game/services/SoundManager.h"

#include <algorithm>

static const engine::Declares<MagnetGuildRaceTask, FlyInEffect> declaredMagnetGuildRaceTask(
    "MagnetGuildRaceTask",
    [](auto& type) { type.Field("controlPointOffset1", &MagnetGuildRaceTask::controlPointOffset1); });

void MagnetGuildRaceTask::UpdateView(std::int32_t) {
  viewTransform = object->At("Child");
  StartRoutine(PlayReady());
}

engine::Routine MagnetGuildRaceTask::PlayReady() {
  for (float pop = 0; pop < 1;) {
    pop = Advance(pop, scaleSpeed);
    viewTransform->SetLocalScale(engine::Vector3::One() * scaleCurve.At(pop));
    co_yield nullptr;
  }
}

engine::Routine MagnetGuildRaceTask::Play() {
  if (startDelayInSec > 0) {
    ShowChild("Child", false);
    co_yield engine::WaitForSeconds(startDelayInSec);
    ShowChild("Child");
  }
  startPosition = object->Position();
  targetPosition = targetObj ? targetObj->Position() : engine::Vector3();
  cp1 = object->Parent()->PointToWorld(object->LocalPosition() + controlPointOffset1);
  for (float t = 0; targetObj;) {
    t = Advance(t, speed);
    float eased = std::clamp(MathFunctions::TweenCurve(accelCurveType, 0, 1, t), 0.0f, 1.0f);
    object->SetPosition(MathFunctions::GetPointOnBezierCurve(startPosition, cp1, targetPosition, eased));
    // With a Stay() of 0.2, the flight ends once t reaches 0.8, and the card then waits for 0.2
    // seconds.
    if (t >= 1 - Stay()) break;
    co_yield nullptr;
  }
  SoundManager::Instance().PlayUI(-1, "2D-Asset-Arrive", 0.2f, false);
  ReleaseFX();
  co_yield engine::WaitForSeconds(targetObj ? Stay() : 0);
  object->Destroy();
}
