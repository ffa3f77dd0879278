/*
 * Turns a held button into repeated changes of the number in a LongKeyTarget, and a short touch
 * into a click. Update() adds up the time of the hold and, past EventStartTime, starts Repeat(),
 * which calls Step() until the touch is over. hold_ ties that routine to one touch: ForceRelease()
 * raises it, so an old routine ends at its next check, even if a new touch has begun. hasStepped_
 * outlives the release, because OnClick() needs it to tell the end of a long hold from a short
 * touch.
 */
#include "game/ui/framework/components/input/LongKeyTrigger.h"

#include "engine/physics/Collider.h"
#include "engine/physics/Collider2D.h"
#include "engine/platform/time/Clock.h"
#include "engine/scene/Declare.h"
#include "engine/scene/SceneObject.h"
#include "game/ui/framework/components/input/LongKeyTarget.h"

#include <algorithm>

static const engine::Declares<LongKeyTrigger> declaredLongKeyTrigger("LongKeyTrigger", [](auto& type) {
  type.Field("onClick", &LongKeyTrigger::onClick);
  type.Field("longKeyTarget", &LongKeyTrigger::longKeyTarget);
  type.Field("isIncrease", &LongKeyTrigger::isIncrease);
  type.Field("deltaValue", &LongKeyTrigger::deltaValue);
  type.Operation("OnPress", &LongKeyTrigger::OnPress);
  type.Operation("OnClick", &LongKeyTrigger::OnClick);
});

static constexpr double kSecondsPerStep = 0.1;

void LongKeyTrigger::SetDefaultValue(bool increase, std::int64_t max, std::int64_t min, std::int32_t delta) {
  isIncrease = increase;
  maxValue = max;
  minValue = min;
  deltaValue = delta;
}

void LongKeyTrigger::UpdateValue(std::int32_t value) {
  if (longKeyTarget) longKeyTarget->UpdateTargetValue(value);
  if (ChangeValue) ChangeValue();
}

bool LongKeyTrigger::isColliderEnabled() const {
  if (auto* solid = GetComponent<engine::Collider>()) return solid->IsEnabled();
  auto* flat = GetComponent<engine::Collider2D>();
  return flat && flat->IsEnabled();
}

void LongKeyTrigger::ForceRelease() {
  isPressed = isDoing = false;
  pressedTime = 0;
  hold_++;
}

void LongKeyTrigger::OnPress(bool pressed) {
  // A release always counts, because the button may have been disabled while it was pressed.
  if (!pressed) return ForceRelease();
  hasStepped_ = false;
  isPressed = isPressed || isColliderEnabled();
}

void LongKeyTrigger::Update() {
  if (!isPressed) return;
  pressedTime += engine::Clock::DeltaTime();
  // isDoing is set by the same test that reads it, so one hold starts one routine.
  if (pressedTime > EventStartTime && !std::exchange(isDoing, true)) StartRoutine(Repeat(hold_));
}

engine::Routine LongKeyTrigger::Repeat(int hold) {
  while (hold == hold_) {
    Step();
    co_yield engine::WaitForRealSeconds(kSecondsPerStep);
  }
}

void LongKeyTrigger::Step() {
  // After 1 second the speed is (1 - 0.5) / 0.2 = 2.5, cut to 2, so a deltaValue of 5 changes the
  // number by 10. Until about 0.7 seconds it is 0 and nothing changes.
  auto speed = static_cast<std::int64_t>((pressedTime - EventStartTime) / EventValueGap);
  if (speed <= 0 || !longKeyTarget) return;
  hasStepped_ = true;
  std::int64_t change = deltaValue * speed, value = longKeyTarget->fixedValue;
  value = isIncrease ? std::min(value + change, maxValue) : std::max(value - change, minValue);
  using Limits = std::numeric_limits<std::int32_t>;
  // The limits have 64 bits and may lie outside the range of the number, so the value is clamped
  // again before the cast.
  UpdateValue(static_cast<std::int32_t>(std::clamp<std::int64_t>(value, Limits::min(), Limits::max())));
}

void LongKeyTrigger::OnClick() {
  // The end of a long touch is a click, too. The number would go on by one after the player has let go.
  if (std::exchange(hasStepped_, false) || current || !isColliderEnabled()) return;
  current = this;
  onClick.Raise(engine::Ref<engine::Component>(this));
  current = nullptr;
}
