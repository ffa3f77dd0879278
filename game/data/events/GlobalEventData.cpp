/*
 * Copies the latest progress of the world event into plain fields and answers from them, with the
 * servers' clock and the player's number, whether it has expired and whether a ranking reward is
 * due.
 */
#include "game/data/events/GlobalEventData.h"

#include "game/data/DataManager.h"
#include "game/foundation/ServerTime.h"
#include "schema/wire/WorldActionEvent.h"

#include <algorithm>

void GlobalEventData::SetEventData(std::int32_t worldActionRef, const Kivra::WorldActionEventProgress& progress) {
  worldEventRef = worldActionRef;
  expiredTime = progress.ExpireAt();
  myRank = progress.MyRank();
  recordList = progress.RecordList();
  worldRecord = progress.WorldScore();
  finalData = progress.FinalRecord();
}

bool GlobalEventData::IsExpiredGlobalEventData() const { return expiredTime <= ServerNow(); }

bool GlobalEventData::IsEnableRankingReward() const {
  // A ranking that is not final yet gives false, even if the player is in it.
  return finalData && std::ranges::any_of(recordList, [](const auto& record) {
           return record->AvatarId() == DataManager::Instance().MyAvatarID;
         });
}
