/*
 * Reads the curve from a template's root object; a missing template and a root without this
 * component both give the line from (0, 0) to (1, 1).
 */
#include "game/ui/framework/components/effects/TAnimationCurve.h"

#include "engine/scene/Declare.h"
#include "engine/scene/Template.h"

static const engine::Declares<TAnimationCurve> declaredTAnimationCurve("TAnimationCurve", [](auto& type) {
  type.Field("curve", &TAnimationCurve::curve);
});

engine::Curve TAnimationCurve::Load(std::string_view name) {
  auto found = engine::Resources::Load<engine::Template>(name);
  auto* holder = found ? found->Root().GetComponent<TAnimationCurve>() : nullptr;
  return holder ? holder->curve : engine::Curve::Linear({{0, 0}, {1, 1}});
}
