/*
 * Advances a tween frame by frame. Update adds the frame's share of the duration to factor_,
 * handles the end by style and calls Sample, which applies the ease, then the curve, then the
 * derived OnUpdate. While started_ is false, the next Update sets a new start time, delay
 * included.
 */
#include "engine/tween/TweenComponent.h"

#include "engine/platform/time/Clock.h"
#include "engine/scene/Declare.h"

namespace engine {

ENUM_NAMES(TweenComponent::Style, Once, Loop, PingPong)

namespace {

const Declares<TweenComponent> declaredTweenComponent("Tween", [](auto& type) {
  type.Field("style", &TweenComponent::style);
  type.Field("delay", &TweenComponent::delay);
  type.Field("duration", &TweenComponent::duration);
  type.Field("ease", &TweenComponent::ease);
  type.Field("curve", &TweenComponent::curve);
  type.Field("group", &TweenComponent::group);
  type.Field("onFinished", &TweenComponent::onFinished);
  type.Operation("Play", &TweenComponent::Play);
  type.Operation("PlayForward", &TweenComponent::PlayForward);
  type.Operation("PlayReverse", &TweenComponent::PlayReverse);
  type.Operation("Toggle", &TweenComponent::Toggle);
  type.Operation("ResetToBeginning", &TweenComponent::ResetToBeginning);
});

}  // namespace

void TweenComponent::Play(bool forwards) {
  forwards_ = forwards;
  // A running tween only changes direction; a disabled one waits for its delay again. Both keep
  // factor_.
  if (!IsEnabled()) {
    started_ = false;
    SetEnabled(true);
  }
}

void TweenComponent::Toggle() { Play(factor_ > 0 ? !forwards_ : true); }

void TweenComponent::ResetToBeginning() {
  started_ = false;
  factor_ = forwards_ ? 0 : 1;
  Sample(factor_, false);
}

void TweenComponent::Restart(float newDuration, float newDelay) {
  duration = newDuration;
  delay = newDelay;
  style = Style::Once;
  ease = EaseType::linear;
  curve = Curve::Linear({{0, 0}, {1, 1}});
  factor_ = 0;
  // Play() clears this only for a disabled tween; a running one would skip the new delay.
  started_ = false;
  Play(true);
}

void TweenComponent::Update() {
  // Dated back by one frame, so that without a delay the first Update already moves the tween.
  if (!std::exchange(started_, true)) startTime_ = Clock::Time() - Clock::DeltaTime() + delay;
  if (Clock::Time() < startTime_) return;

  // A delay may end between two frames. Then only the time since its end counts.
  float passed = std::min(Clock::DeltaTime(), static_cast<float>(Clock::Time() - startTime_));
  float part = duration > 0 ? passed / duration : 1;
  factor_ += forwards_ ? part : -part;
  // The tolerance absorbs rounding errors in the summed steps.
  bool isOver = forwards_ ? factor_ > 1 - 1e-5f : factor_ < 1e-5f;
  if (isOver && style == Style::Once) return Finish();
  if (isOver && style == Style::Loop) factor_ -= std::floor(factor_);
  if (isOver && style == Style::PingPong) {
    // Reflects the excess at the end: 1.1 becomes 0.9, and -0.1 becomes 0.1.
    factor_ = std::fabs(std::remainder(factor_, 2.0f));
    forwards_ = !forwards_;
  }
  Sample(factor_, false);
}

void TweenComponent::Finish() {
  factor_ = forwards_ ? 1 : 0;
  Sample(factor_, true);
  SetEnabled(false);  // first, so that a callback can play the tween again
  onFinished.Raise(Ref<Component>(this));
}

void TweenComponent::Sample(float factor, bool isFinished) {
  float t = Clamp01(factor);
  // The ends bypass Ease, as some curves miss them slightly: easeInExpo gives about 0.001 at 0.
  if (t > 0 && t < 1) t = Ease(ease, t);
  OnUpdate(curve.At(t), isFinished);
}

}  // namespace engine
