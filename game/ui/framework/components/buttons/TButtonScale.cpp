/*
 * Tweens an object's scale between its resting value, which Start reads once, and that value
 * multiplied by `pressed`. OnPress starts the tween in either direction, and OnDisable stops it
 * and puts the resting scale back at once.
 */
#include "game/ui/framework/components/buttons/TButtonScale.h"

#include "engine/scene/Declare.h"
#include "engine/tween/ScaleTween.h"

static const engine::Declares<TButtonScale> declaredTButtonScale("TButtonScale", [](auto& type) {
  type.Field("tweenTarget", &TButtonScale::tweenTarget);
  type.Field("pressed", &TButtonScale::pressed);
  type.Field("duration", &TButtonScale::duration);
  type.Operation("OnPress", &TButtonScale::OnPress);
});

void TButtonScale::Start() {
  // OnPress calls this too, so it may run more than once. A second reading could take a
  // half-tweened scale for the resting one.
  if (mStarted) return;
  mStarted = true;
  if (!tweenTarget) tweenTarget = object;
  mScale = tweenTarget->LocalScale();
}

void TButtonScale::OnPress(bool isPressed) {
  if (!IsEnabled()) return;
  Start();
  if (!tweenTarget) return;
  auto* tween = engine::ScaleTween::Begin(tweenTarget.Get(), duration, isPressed ? mScale * pressed : mScale);
  tween->ease = engine::EaseType::easeInOutSine;
}

void TButtonScale::OnDisable() {
  if (!mStarted || !tweenTarget) return;
  auto* tween = tweenTarget->GetComponent<engine::ScaleTween>();
  if (!tween) return;
  tween->SetEnabled(false);
  tweenTarget->SetLocalScale(mScale);
}
