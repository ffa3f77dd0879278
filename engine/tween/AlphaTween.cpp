/*
 * Turns the eased factor into an opacity: from 1 to 0, a factor of 0.25 gives 0.75. Without a
 * Fadable component, a sample does nothing.
 */
#include "engine/tween/AlphaTween.h"

#include "engine/scene/Declare.h"
#include "engine/tween/Tinted.h"

namespace engine {
namespace {

const Declares<AlphaTween, TweenComponent> declaredAlphaTween("AlphaTween", [](auto& type) {
  type.Field("from", &AlphaTween::from);
  type.Field("to", &AlphaTween::to);
});

}  // namespace

void AlphaTween::OnUpdate(float factor, bool /*isFinished*/) {
  if (auto* part = GetComponentInChildren<Fadable>(true)) part->SetAlpha(from + (to - from) * factor);
}

}  // namespace engine
