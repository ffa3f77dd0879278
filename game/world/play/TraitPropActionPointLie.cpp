/*
 * Registers the component for props to lie on, which works as its base does, except that asking
 * for the exit point nearest to a position also writes a log line.
 */
#include "game/world/play/TraitPropActionPointLie.h"

#include "engine/platform/log/Log.h"
#include "engine/scene/Declare.h"

static const engine::Declares<TraitPropActionPointLie, TraitPropActionPointRest> declaredTraitPropActionPointLie(
    "TraitPropActionPointLie");

engine::SceneObject* TraitPropActionPointLie::GetEndPoint(const CharacterBase* actor,
                                                          const engine::Vector3& position) const {
  engine::Log("更改动画播放后动作");
  return TraitPropActionPointRest::GetEndPoint(actor, position);
}
