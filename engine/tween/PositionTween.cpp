/*
 * Places the object on the straight line between two local positions. A factor above 1 carries it
 * past `to`, as overshooting curves need.
 */
#include "engine/tween/PositionTween.h"

#include "engine/scene/Declare.h"

namespace engine {
namespace {

const Declares<PositionTween, TweenComponent> declaredPositionTween("PositionTween", [](auto& type) {
  type.Field("from", &PositionTween::from);
  type.Field("to", &PositionTween::to);
});

}  // namespace

void PositionTween::OnUpdate(float factor, bool /*isFinished*/) {
  object->SetLocalPosition(from + (to - from) * factor);
}

}  // namespace engine
