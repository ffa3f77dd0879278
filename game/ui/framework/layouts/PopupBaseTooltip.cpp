/*
 * Scales a tooltip up along a curve and closes it without an animation. Setup derives the starting
 * scale from the curve's first value, PoseForExpand() applies it, and PlayExpand() grows the view
 * from there to full size.
 */
#include "game/ui/framework/layouts/PopupBaseTooltip.h"

#include "engine/scene/Declare.h"
#include "engine/tween/Tweens.h"
#include "game/ui/framework/components/effects/TAnimationCurve.h"

static const engine::Declares<PopupBaseTooltip, WidgetBaseEx> declaredPopupBaseTooltip(
    "PopupBaseTooltip", [](auto& type) { type.Field("expandDuration", &PopupBaseTooltip::expandDuration); });

void PopupBaseTooltip::OnSetupViewTransform() {
  expandCurve = TAnimationCurve::Load("AnimCurves/TooltipExpandScale");
  initialScale = engine::Vector3::One() * expandCurve.At(0);
  PoseForExpand();
}

void PopupBaseTooltip::PoseForExpand() { viewTransform->SetLocalScale(initialScale); }

void PopupBaseTooltip::PlayExpand() {
  engine::Tweens::Scale(viewTransform.Get(), engine::Vector3::One(), expandDuration)
      .Ease(expandCurve)
      .OnComplete([this] { CompleteExpand(); });
}

int PopupBaseTooltip::PlayShrink() {
  // Completes within the call, so there is no tween whose id could be returned.
  CompleteShrink();
  return 0;
}
