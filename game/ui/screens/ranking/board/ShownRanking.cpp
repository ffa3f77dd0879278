/*
 * Turns the two kinds of ranking that the servers send into one ShownRanking, so that the screen
 * needs no code for each. The wire types only share the names of their accessors, so templates do
 * the reading, and the overloads of LookOf pick the right ranker type. Without a ranking, isKnown
 * stays false and the other fields keep their defaults.
 */
#include "game/ui/screens/ranking/board/ShownRanking.h"

#include "schema/wire/Fame.h"
#include "schema/wire/Ranking.h"

#include <algorithm>

namespace {

template <class Record>
RankingPlace PlaceOf(const Record& record) {
  // The values fill RankingPlace by position, so their order must follow its fields.
  return {record.Rank(), record.Score(), record.AvatarId(), record.Nickname(), record.LevelPoint()};
}

template <class Ranker>
RankerLook LookOfRanker(const std::shared_ptr<Ranker>& ranker) {
  return ranker ? RankerLook{ranker->Gender(), ranker->Outfit(), ranker->TownId()} : RankerLook();
}

template <class Ranking>
void ReadRanking(const std::shared_ptr<Ranking>& ranking, ShownRanking& shown) {
  shown.isKnown = ranking != nullptr;
  if (!ranking) return;
  shown.TurnCloseAt = ranking->TurnCloseAt();
  shown.topRanker = LookOf(ranking->TopRanker());
  if (const auto& mine = ranking->MyRecord()) shown.mine = PlaceOf(*mine);
  for (const auto& record : ranking->RecordList()) shown.places.push_back(PlaceOf(*record));
  // Places with equal ranks keep the order in which they were sent.
  std::ranges::stable_sort(shown.places, {}, &RankingPlace::Rank);
}

}  // namespace

RankerLook LookOf(const std::shared_ptr<Kivra::RankingRanker>& ranker) { return LookOfRanker(ranker); }
RankerLook LookOf(const std::shared_ptr<Kivra::FameRankingRanker>& ranker) { return LookOfRanker(ranker); }

ShownRanking::ShownRanking(const std::shared_ptr<Kivra::Ranking>& ranking) { ReadRanking(ranking, *this); }
ShownRanking::ShownRanking(const std::shared_ptr<Kivra::FameRanking>& ranking) { ReadRanking(ranking, *this); }
