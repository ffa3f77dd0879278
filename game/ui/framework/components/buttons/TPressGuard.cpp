/*
 * Passes a click on to `onClick` unless an earlier one is still being handled, the wait after it
 * is not over, or the component or its button is off. A flag covers the time inside Raise, and a
 * time stamp covers the wait that follows.
 */
#include "game/ui/framework/components/buttons/TPressGuard.h"

#include "engine/math/Random.h"
#include "engine/platform/log/Log.h"
#include "engine/platform/time/Clock.h"
#include "engine/scene/Declare.h"
#include "engine/widgets/controls/Button.h"

static const engine::Declares<TPressGuard> declaredTPressGuard("TPressGuard", [](auto& type) {
  type.Field("onClick", &TPressGuard::onClick);
  type.Field("duration", &TPressGuard::duration);
  type.Operation("OnClick", &TPressGuard::OnClick);
});

void TPressGuard::DrawDuration() {
  constexpr float MinRandomWait = 0.22f, MaxRandomWait = 0.6f, kShort = 0.54f;
  constexpr float kLeastMore = 0.1f, kMostMore = 1.64f;
  duration = engine::RandomRange(MinRandomWait, MaxRandomWait);
  float more = engine::RandomRange(kLeastMore, kMostMore);
  // A draw of 0.5 stays as it is, but 0.55 with 1 more becomes 1.55. The longest wait is about
  // 2.24 seconds.
  if (duration >= kShort) duration += more;
  engine::Log("random wait: {}", duration);
}

void TPressGuard::OnClick() {
  auto* button = GetComponent<engine::Button>();
  bool isOff = !IsActiveAndEnabled() || (button && !button->IsEnabled());
  if (isOff || isBusy_ || engine::Clock::Time() < deafUntil_) return;
  engine::Ref<TPressGuard> self = this;
  isBusy_ = true;
  onClick.Raise(engine::Ref<engine::Component>(this));
  // The callbacks may have destroyed this component, so no member may be touched before this
  // check.
  if (!self) return;
  isBusy_ = false;
  deafUntil_ = engine::Clock::Time() + duration;
}
