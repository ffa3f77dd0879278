/*
 * Slides a view vertically along loaded animation curves. Setup loads the curves and sets the
 * distance. Slide() then serves both directions, calling PlaceView() for each step and the given
 * completion method at the end.
 */
#include "game/ui/framework/layouts/PopupBaseSlideV.h"

#include "engine/scene/Declare.h"
#include "engine/tween/Tweens.h"
#include "game/ui/framework/WidgetManager.h"
#include "game/ui/framework/components/effects/TAnimationCurve.h"

static const engine::Declares<PopupBaseSlideV, WidgetBaseEx> declaredPopupBaseSlideV("PopupBaseSlideV", [](auto& type) {
  type.Field("expandDuration", &PopupBaseSlideV::expandDuration);
  type.Field("shrinkDuration", &PopupBaseSlideV::shrinkDuration);
});

void PopupBaseSlideV::OnSetupViewTransform() {
  expandCurve = TAnimationCurve::Load("AnimCurves/PopupExpandSlideV");
  shrinkCurve = TAnimationCurve::Load("AnimCurves/PopupShrinkSlideV");
  heightRange = static_cast<float>(WidgetManager::Instance().GetWidth());
  // On the curves, 1 is the view's place on the screen, hence the subtraction. A first value of
  // 0.25 gives -0.75, which is 750 below with a heightRange of 1000.
  PlaceView(expandCurve.At(0) - 1);
}

void PopupBaseSlideV::PlaceView(float part) { viewTransform->SetLocalPosition({0, part * heightRange, 0}); }

void PopupBaseSlideV::PoseForExpand() { PlaceView(-1); }

void PopupBaseSlideV::PlayExpand() { Slide(expandCurve, expandDuration, &PopupBaseSlideV::CompleteExpand); }

int PopupBaseSlideV::PlayShrink() { return Slide(shrinkCurve, shrinkDuration, &PopupBaseSlideV::CompleteShrink); }

// Both directions tween from -1 to 0, so the curve alone decides which way the view moves:
// shrinkCurve has to fall from 1 to 0 to take it out.
int PopupBaseSlideV::Slide(const engine::Curve& curve, float seconds, void (PopupBaseSlideV::*completion)()) {
  return engine::Tweens::Value(viewTransform.Get(), -1, 0, seconds, [this](float part) { PlaceView(part); })
      .Ease(curve)
      .OnComplete([this, completion] { (this->*completion)(); })
      .Id();
}
