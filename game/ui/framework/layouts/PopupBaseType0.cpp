/*
 * Opens a view by scaling it up while its panel fades in, and closes it by the fade alone. Setup
 * makes the view small and the panel transparent. Completion is reported by the scaling tween when
 * opening and by the fading tween when closing.
 */
#include "game/ui/framework/layouts/PopupBaseType0.h"

#include "engine/scene/Declare.h"
#include "engine/tween/Tweens.h"
#include "engine/widgets/Panel.h"

using engine::EaseType;
namespace Tweens = engine::Tweens;

static const engine::Declares<PopupBaseType0, WidgetBaseEx> declaredPopupBaseType0("PopupBaseType0", [](auto& type) {
  type.Field("shrinkScale", &PopupBaseType0::shrinkScale);
  type.Field("expandScale", &PopupBaseType0::expandScale);
  type.Field("shrinkDuration", &PopupBaseType0::shrinkDuration);
  type.Field("expandDuration", &PopupBaseType0::expandDuration);
});

void PopupBaseType0::OnSetupViewTransform() {
  panel = GetComponent<engine::Panel>();
  viewTransform->SetLocalScale(shrinkScale);
  if (panel) panel->alpha = 0;
}

// Closing leaves the view at expandScale, so the small scale has to be restored before the view
// can grow again.
void PopupBaseType0::PoseForExpand() { viewTransform->SetLocalScale(shrinkScale); }

void PopupBaseType0::PlayExpand() {
  auto fade = [this](float alpha) {
    if (panel) panel->alpha = alpha;
  };
  Tweens::Value(object, 0, 1, expandDuration, fade).Ease(EaseType::easeOutExpo);
  Tweens::Scale(viewTransform.Get(), expandScale, expandDuration).Ease(EaseType::easeOutCubic).OnComplete([this] {
    CompleteExpand();
  });
}

int PopupBaseType0::PlayShrink() {
  // The panel is checked inside the function, so that without one the tween still runs and its end
  // still calls CompleteShrink().
  auto fade = [this](float alpha) {
    if (panel) panel->alpha = alpha;
  };
  return Tweens::Value(object, 1, 0, shrinkDuration, fade)
      .Ease(EaseType::easeInCubic)
      .OnComplete([this] { CompleteShrink(); })
      .Id();
}
