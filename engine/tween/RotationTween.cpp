/*
 * Blends each angle separately and looks for no shorter way: from 350 to 10 turns back through 180
 * instead of crossing 360.
 */
#include "engine/tween/RotationTween.h"

#include "engine/scene/Declare.h"

namespace engine {
namespace {

const Declares<RotationTween, TweenComponent> declaredRotationTween("RotationTween", [](auto& type) {
  type.Field("from", &RotationTween::from);
  type.Field("to", &RotationTween::to);
});

}  // namespace

void RotationTween::OnUpdate(float factor, bool /*isFinished*/) { object->SetLocalAngles(from + (to - from) * factor); }

}  // namespace engine
