/*
 * Compares the caller's time with both ends of a contest, reading no clock itself.
 */
#include "game/data/events/ExtensionIndividualRanking.h"

#include "schema/wire/IndividualRanking.h"

bool ExtensionIndividualRanking::IsWithinTimeRange(const Kivra::IndividualRanking& ranking, engine::DateTime now) {
  return ranking.StartTime() <= now && now <= ranking.EndTime();
}
