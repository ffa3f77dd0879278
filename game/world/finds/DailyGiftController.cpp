/*
 * Brings a friend's gift into the outdoor scene: OnLoad() creates the box, and
 * UpdateFriendGiftStatus() passes the state and removal time from the shared data to its
 * DailyGiftObject.
 */
#include "game/world/finds/DailyGiftController.h"

#include "game/core/GameManager.h"
#include "game/core/pools/PooledObjects.h"
#include "game/data/grid/Grid.h"
#include "game/data/social/FriendGiftData.h"
#include "game/design/Contents.h"
#include "game/world/CachedSceneObjects.h"
#include "game/world/helpers/GOHelper.h"

// The base class is initialised first, so `data` is read for the number and cell before it is
// moved into Data.
DailyGiftController::DailyGiftController(std::shared_ptr<FriendGiftData> data)
    : FindController({IdentifierType::DailyGift, data->FriendGiftNo}, data->GridPos, GridOccupants::Letter),
      Data(std::move(data)) {}

void DailyGiftController::OnLoad() {
  auto* made = ResourceHelper::CreateDailyGift(GameConfig::Contents::DailyGiftRefID, "DailyGiftBoxA01",
                                               GameManager::Scene->OutdoorPropGroup.Get());
  if (!made) return;
  Object = GOHelper::GetOrAddComponent<DailyGiftObject>(made);
  Show(0);
  UpdateFriendGiftStatus();
}

void DailyGiftController::UpdateFriendGiftStatus() {
  if (Object) Object->SetDailyGiftStatus(Data->State, Data->WillRemoveAt);
}
