/*
 * Scales an icon between nothing and full size, and keeps it inactive once hidden. ResetTarget()
 * brings it to the hidden state once, before the first change; each change then starts from the
 * scale that the last one had reached.
 */
#include "game/world/effects/icons/UIPropTweenShowHide.h"

#include "engine/scene/Declare.h"
#include "engine/tween/Tweens.h"

static const engine::Declares<UIPropTweenShowHide> declaredUIPropTweenShowHide("UIPropTweenShowHide", [](auto& type) {
  type.Field("target", &UIPropTweenShowHide::target);
});

void UIPropTweenShowHide::ResetTarget() {
  if (initialized_ || !target) return;
  initialized_ = true;
  target->SetActive(false);
  target->SetLocalScale({});
}

void UIPropTweenShowHide::UpdateVisibility(bool visible) {
  ResetTarget();
  // Without this, an earlier shrink could run on and deactivate an icon that should now grow.
  engine::Tweens::Cancel(std::exchange(tweenID_, 0));
  if (target) visible ? Grow() : Shrink();
}

void UIPropTweenShowHide::Grow() {
  if (!target->IsActiveSelf()) {
    target->SetActive(true);
    target->SetLocalScale({});
  }
  if ((target->LocalScale() - engine::Vector3::One()).SquareLength() < 1e-10f) return;
  tweenID_ = engine::Tweens::Scale(target.Get(), engine::Vector3::One(), 0.5f).Ease(engine::EaseType::easeOutExpo).Id();
}

void UIPropTweenShowHide::Shrink() {
  if (!target->IsActiveSelf()) return;
  // The icon has to stay active until it has shrunk away.
  tweenID_ = engine::Tweens::Scale(target.Get(), {}, 0.3f)
                 .Ease(engine::EaseType::easeInExpo)
                 .OnComplete([icon = target] { icon->SetActive(false); })
                 .Id();
}
