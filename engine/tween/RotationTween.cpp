#include "engine/tween/RotationTween.h"

#include "engine/scene/Declare.h"

namespace engine {
namespace {

const Declares<RotationTween, TweenComponent> declaredRotationTween("RotationTween", [](auto& type) {
  type.Field("from", &RotationTween::from);
  type.Field("to", &RotationTween::to);
});

}  // namespace

RotationTween* RotationTween::Begin(SceneObject* object, float duration, const Vector3& to, float delay) {
  auto* tween = TweenComponent::Begin<RotationTween>(object, duration, delay);
  tween->from = tween->Value();
  tween->to = to;
  return tween;
}

Vector3 RotationTween::Value() const { return object->LocalAngles(); }

void RotationTween::OnUpdate(float factor, bool /*isFinished*/) { object->SetLocalAngles(from + (to - from) * factor); }

}  // namespace engine
