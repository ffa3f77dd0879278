/*
 * Slides a view horizontally between a hidden and a shown position. Awake() saves the template's
 * start position, which OnSetupViewTransform() shifts by the safe area's margin before it places
 * the view there. The two tweens then move the view in and out and report completion at their end.
 */
#include "game/ui/framework/layouts/PopupBaseSlideH.h"

#include "engine/scene/Declare.h"
#include "engine/tween/Tweens.h"
#include "game/ui/framework/GUIUtil.h"

namespace Tweens = engine::Tweens;

static const engine::Declares<PopupBaseSlideH, WidgetBaseEx> declaredPopupBaseSlideH("PopupBaseSlideH", [](auto& type) {
  type.Field("expandDuration", &PopupBaseSlideH::expandDuration);
  type.Field("shrinkDuration", &PopupBaseSlideH::shrinkDuration);
  type.Field("slideFromX", &PopupBaseSlideH::slideFromX);
  type.Field("slideToX", &PopupBaseSlideH::slideToX);
});

void PopupBaseSlideH::Awake() { originalSlideFromX = slideFromX; }

void PopupBaseSlideH::OnSetupViewTransform() {
  // The sign of the template's value chooses the side; 0 counts as right.
  bool isFromLeft = originalSlideFromX < 0;
  TAnchor::Side side = isFromLeft ? TAnchor::Side::Left : TAnchor::Side::Right;
  int offset = static_cast<int>(GUIUtil::GetPixelOffsetOfSafeArea(object, side).x);
  // Starts from the saved value, so that a repeated setup doesn't add the offset twice. An offset
  // of 40 turns -800 into -760 and 800 into 760.
  slideFromX = originalSlideFromX + (isFromLeft ? offset : -offset);
  viewTransform->SetLocalPosition({static_cast<float>(slideFromX), 0, 0});
}

void PopupBaseSlideH::PlayExpand() {
  Tweens::MoveLocalX(viewTransform.Get(), static_cast<float>(slideToX), expandDuration).OnComplete([this] {
    CompleteExpand();
  });
}

int PopupBaseSlideH::PlayShrink() {
  return Tweens::MoveLocalX(viewTransform.Get(), static_cast<float>(slideFromX), shrinkDuration)
      .OnComplete([this] { CompleteShrink(); })
      .Id();
}
