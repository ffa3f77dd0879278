#include "engine/tween/PositionTween.h"

#include "engine/scene/Declare.h"

namespace engine {
namespace {

const Declares<PositionTween, TweenComponent> declaredPositionTween("PositionTween", [](auto& type) {
  type.Field("from", &PositionTween::from);
  type.Field("to", &PositionTween::to);
});

}  // namespace

PositionTween* PositionTween::Begin(SceneObject* object, float duration, const Vector3& to, float delay) {
  auto* tween = TweenComponent::Begin<PositionTween>(object, duration, delay);
  tween->from = tween->Value();
  tween->to = to;
  return tween;
}

Vector3 PositionTween::Value() const { return object->LocalPosition(); }

void PositionTween::OnUpdate(float factor, bool /*isFinished*/) {
  object->SetLocalPosition(from + (to - from) * factor);
}

}  // namespace engine
