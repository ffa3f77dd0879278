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

ColorTween* ColorTween::Begin(SceneObject* object, float duration, const engine::Color& to, float delay) {
  auto* tween = TweenComponent::Begin<ColorTween>(object, duration, delay);
  tween->from = tween->Value();
  tween->to = to;
  return tween;
}

engine::Color ColorTween::Value() const {
  auto* part = GetComponentInChildren<Tinted>(true);
  return part ? part->Color() : to;
}

void ColorTween::OnUpdate(float factor, bool /*isFinished*/) {
  if (auto* part = GetComponentInChildren<Tinted>(true)) part->SetColor(Lerp(from, to, factor));
}

}  // namespace engine
