/*
 * Checks the time range of the ranking that DataManager currently holds; without a ranking, no
 * contest is running.
 */
#include "game/data/events/IndividualRankingTime.h"

#include "game/data/DataManager.h"
#include "game/data/events/ExtensionIndividualRanking.h"
#include "game/foundation/ServerTime.h"

bool IndividualRankingMatch::IsRunning() {
  const auto& ranking = DataManager::Instance().CurrentIndividualRanking.Value();
  return ranking && ExtensionIndividualRanking::IsWithinTimeRange(*ranking, ServerNow());
}
