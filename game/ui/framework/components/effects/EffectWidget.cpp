/*
 * Starts the animation when the widget is shown, and hides the widget in the first update that
 * finds the animation no longer playing.
 */
#include "game/ui/framework/components/effects/EffectWidget.h"

#include "engine/scene/Declare.h"
#include "engine/widgets/SpriteAnimation.h"

static const engine::Declares<EffectWidget, WidgetBase> declaredEffectWidget("EffectWidget", [](auto& type) {
  type.Field("anim", &EffectWidget::anim);
});

void EffectWidget::OnShow() {
  if (anim) anim->Play();
}

void EffectWidget::Update() {
  WidgetBase::Update();
  if (anim && !anim->IsPlaying()) Hide();
}
