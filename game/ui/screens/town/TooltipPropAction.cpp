#include "game/ui/screens/town/TooltipPropAction.h"

#include "engine/platform/Log.h"

void TooltipPropAction::UpdateView(std::int32_t, engine::SceneObject*, IdentifierType, bool, bool) {
  engine::Pending("TooltipPropAction.UpdateView");
}
