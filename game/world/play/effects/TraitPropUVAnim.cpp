#include "game/world/play/effects/TraitPropUVAnim.h"

#include "engine/scene/Declare.h"

static const engine::Declares<TraitPropUVAnim> declaredTraitPropUVAnim("TraitPropUVAnim", [](auto& type) {
  using enum TraitPropUVAnim::Direction;
  type.Field("uvDirection", &TraitPropUVAnim::uvDirection, {{"None", None}, {"X", X}, {"Y", Y}, {"XY", XY}});
  type.Field("xSpeed", &TraitPropUVAnim::xSpeed);
  type.Field("ySpeed", &TraitPropUVAnim::ySpeed);
});
