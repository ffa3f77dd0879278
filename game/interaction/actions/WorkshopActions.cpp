/*
 * Handles a touch on a specialty maker. In the player's own town a finished product is collected;
 * otherwise the maker's screen opens, except in the NPC's town. The maker is locked around the
 * collect request, and touching a locked one just clears the selection.
 */
#include "game/interaction/actions/WorkshopActions.h"

#include "engine/scene/SceneObject.h"
#include "game/data/DataManager.h"
#include "game/data/town/TownData.h"
#include "game/data/town/production/SpecialtyMakerData.h"
#include "game/design/Contents.h"
#include "game/foundation/ServerTime.h"
#include "game/foundation/containers/DictionaryExtensions.h"
#include "game/interaction/actions/ActionHelper.h"
#include "game/net/requests/Guard.h"
#include "game/net/requests/SpecialtyMakerRequests.h"
#include "game/ui/framework/UIManager.h"
#include "game/ui/screens/specialty/SpecialtyWidget.h"
#include "game/world/helpers/Identity.h"
#include "schema/design/Specialty.h"

ActionState SpecialtyMakerSelect::UpdateTarget(const InputTarget& target) {
  return Offer(target, DefaultIf(target.idType() == IdentifierType::SpecialtyMaker));
}

void SpecialtyMakerSelect::Run() {
  DataManager& data = DataManager::Instance();
  engine::SceneObject* target = context->target();
  auto maker = target ? GetOrNull(data.SpecialtyMakers, context->identity()->ID().id) : nullptr;
  if (!maker || maker->IsLocked()) return UIManager::Instance().DeselectObject();

  // The finish time itself counts as finished: with a FinishAt of 100, a touch at 100 collects and
  // one at 99 opens the screen.
  if (data.IsInMyTown() && maker->FinishAt <= ServerNow()) {
    // Locked before the request goes out, so a second touch stops at the IsLocked test above
    // instead of collecting again. The OnAlways callback releases the lock.
    maker->TryLock();
    NetworkHelper::SendSpecialtyMakerCollect(
        maker->SpecialtyMakerID, maker->SpecialtyMakerRef ? maker->SpecialtyMakerRef->ID() : 0, target->Position(),
        GOAction<>::New()->OnAlways([lock = NetworkHelper::Guard(maker)] { lock.Release(); }));
  } else if (data.Town->ID != GameConfig::Contents::NpcTownID) {
    UIManager::Instance().ChangeToGUIView<SpecialtyWidget>(
        [number = maker->SpecialtyMakerID](SpecialtyWidget& screen) { screen.specialtyMakerNo = number; });
  }
  ActionHelper::PlayTouchVFX(target);
}
