/*
 * Gives a pop-up its curves, durations and a travel of 380, and puts its view where the opening
 * movement begins.
 */
#include "game/ui/screens/shared/ShortSlide.h"

#include "engine/scene/SceneObject.h"
#include "game/ui/framework/components/effects/TAnimationCurve.h"
#include "game/ui/framework/layouts/PopupBaseSlideV.h"

void UseShortSlide(PopupBaseSlideV& menu) {
  menu.expandCurve = TAnimationCurve::Load("AnimCurves/MenuExpandSlideV");
  menu.shrinkCurve = TAnimationCurve::Load("AnimCurves/MenuShrinkSlideV");
  menu.heightRange = 380;
  menu.expandDuration = 0.6f;
  menu.shrinkDuration = 0.3f;
  // Uses the curve and the range set above, so it must come after them. A curve that starts at 0
  // gives (0 - 1) * 380 = -380.
  menu.viewTransform->SetLocalPosition({0, (menu.expandCurve.At(0) - 1) * menu.heightRange, 0});
}
