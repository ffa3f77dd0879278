/*
 * Moves a progress bar evenly between two values. Begin() takes the bar's present value as the
 * start, and the tween base class then drives OnUpdate() with a factor.
 */
#include "game/ui/framework/views/TTweenProgress.h"

#include "engine/scene/Declare.h"
#include "engine/widgets/controls/ProgressBar.h"

static const engine::Declares<TTweenProgress, engine::TweenComponent> declaredTTweenProgress(
    "TTweenProgress", [](auto& type) {
      type.Field("progressBar", &TTweenProgress::progressBar);
      type.Field("from", &TTweenProgress::from);
      type.Field("to", &TTweenProgress::to);
    });

TTweenProgress* TTweenProgress::Begin(engine::SceneObject* object, float duration, float value, float delay) {
  auto* tween = TweenComponent::Begin<TTweenProgress>(object, duration, delay);
  tween->from = tween->Value();
  tween->to = value;
  if (duration <= 0) {
    // Sets the bar to `value` now, as there is no time over which to move it.
    tween->Sample(1, true);
    tween->SetEnabled(false);
  }
  return tween;
}

void TTweenProgress::Awake() {
  if (!progressBar) progressBar = GetComponent<engine::ProgressBar>();
}

float TTweenProgress::Value() const { return progressBar ? progressBar->Value() : 0; }
void TTweenProgress::SetValue(float value) {
  if (progressBar) progressBar->SetValue(value);
}

// From 0.2 to 0.6, a factor of 0.25 gives 0.3.
void TTweenProgress::OnUpdate(float factor, bool /*isFinished*/) { SetValue(engine::Lerp(from, to, factor)); }
