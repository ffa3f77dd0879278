/*
 * Lets the player open a barn or silo by touching it; outside the player's own town the touch
 * gives just its effect.
 */
#include "game/interaction/actions/StorageActions.h"

#include "game/data/DataManager.h"
#include "game/design/BlueprintStorage.h"
#include "game/interaction/actions/ActionHelper.h"
#include "game/ui/screens/storage/StorageWidget.h"
#include "game/world/helpers/Identity.h"
#include "schema/design/Building.h"
#include "schema/design/Stuff.h"

ActionState WarehouseActionSelect::UpdateTarget(const InputTarget& target) {
  return Offer(target, DefaultIf(target.idType() == IdentifierType::WareHouse));
}

void WarehouseActionSelect::Run() {
  if (!context->target()) return;
  auto design = Designs().WareHouse->Item(context->identity()->refID);
  ActionHelper::PlayTouchVFX(context->target());
  // One store screen serves both kinds of building, so the design's type picks the contents: the
  // first argument is true for a silo and false otherwise.
  if (design && DataManager::Instance().IsInMyTown())
    StorageWidget::OpenStore(design->Type() == Kivra::Blueprint::StuffType::Silo, false);
}
