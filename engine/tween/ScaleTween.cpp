/*
 * Blends the local scale between two vectors, each axis on its own.
 */
#include "engine/tween/ScaleTween.h"

#include "engine/scene/Declare.h"

namespace engine {
namespace {

const Declares<ScaleTween, TweenComponent> declaredScaleTween("ScaleTween", [](auto& type) {
  type.Field("from", &ScaleTween::from);
  type.Field("to", &ScaleTween::to);
});

}  // namespace

ScaleTween* ScaleTween::Begin(SceneObject* object, float duration, const Vector3& to, float delay) {
  auto* tween = TweenComponent::Begin<ScaleTween>(object, duration, delay);
  // Read from the object, so that a Begin() in the middle of a running tween continues from the
  // scale reached, without a jump.
  tween->from = object->LocalScale();
  tween->to = to;
  return tween;
}

void ScaleTween::OnUpdate(float factor, bool /*isFinished*/) { object->SetLocalScale(from + (to - from) * factor); }

}  // namespace engine
