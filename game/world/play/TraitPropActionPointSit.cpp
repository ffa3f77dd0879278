/*
 * Registers the component for seats, which adds a declared sit type to the places and approach
 * points of its base.
 */
#include "game/world/play/TraitPropActionPointSit.h"

#include "engine/scene/Declare.h"

ENUM_NAMES(TraitPropActionPointSit::SitType, Chair, Recliner, Swing, BenchTable)

static const engine::Declares<TraitPropActionPointSit, TraitPropActionPointRest> declaredTraitPropActionPointSit(
    "TraitPropActionPointSit", [](auto& type) { type.Field("sitType", &TraitPropActionPointSit::sitType); });
