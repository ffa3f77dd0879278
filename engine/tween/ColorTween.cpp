/*
 * Passes the blend of two colours to a Tinted component, looked up again on every sample. One that
 * is only Fadable does not match.
 */
#include "engine/tween/ColorTween.h"

#include "engine/scene/Declare.h"
#include "engine/tween/Tinted.h"

namespace engine {
namespace {

const Declares<ColorTween, TweenComponent> declaredColorTween("ColorTween", [](auto& type) {
  type.Field("from", &ColorTween::from);
  type.Field("to", &ColorTween::to);
});

}  // namespace

void ColorTween::OnUpdate(float factor, bool /*isFinished*/) {
  if (auto* part = GetComponentInChildren<Tinted>(true)) part->SetColor(Lerp(from, to, factor));
}

}  // namespace engine
