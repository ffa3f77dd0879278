#include "game/world/play/TraitPropActionPointSit.h"

#include "engine/scene/Declare.h"

static const engine::Declares<TraitPropActionPointSit, TraitPropActionPointRest> declaredTraitPropActionPointSit(
    "TraitPropActionPointSit", [](auto& type) {
      using enum TraitPropActionPointSit::SitType;
      type.Field("sitType", &TraitPropActionPointSit::sitType,
                 {{"Chair", Chair}, {"Recliner", Recliner}, {"Swing", Swing}, {"BenchTable", BenchTable}});
    });
