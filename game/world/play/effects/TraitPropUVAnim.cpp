/*
 * Registers the belt direction and the two speeds by name, so that they can be set as data; it has
 * no behaviour.
 */
#include "game/world/play/effects/TraitPropUVAnim.h"

#include "engine/scene/Declare.h"

ENUM_NAMES(TraitPropUVAnim::Direction, None, X, Y, XY)

static const engine::Declares<TraitPropUVAnim> declaredTraitPropUVAnim("TraitPropUVAnim", [](auto& type) {
  type.Field("uvDirection", &TraitPropUVAnim::uvDirection);
  type.Field("xSpeed", &TraitPropUVAnim::xSpeed);
  type.Field("ySpeed", &TraitPropUVAnim::ySpeed);
});
