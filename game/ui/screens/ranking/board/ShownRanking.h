#pragma once

#include "engine/platform/time/DateTime.h"
#include "schema/design/Forward.h"
#include "schema/wire/Forward.h"

#include <cstdint>
#include <memory>
#include <optional>
#include <string>
#include <vector>

// A place in a ranking, and who has it.
struct RankingPlace {
  std::int32_t Rank = 0;
  std::int64_t Score = 0;
  std::int64_t AvatarId = 0;
  std::string Nickname;
  std::int32_t LevelPoint = 0;  // 0 for one who is no more
};

// What somebody looks like, and where they live.
struct RankerLook {
  Kivra::Blueprint::Gender Gender{};
  std::shared_ptr<Kivra::AvatarOutfit> Outfit;
  std::int64_t TownId = 0;
};

// A ranking as the screen shows it. The servers tell of those of fame in records of their own, which hold the same.
struct ShownRanking {
  ShownRanking() = default;
  explicit ShownRanking(const std::shared_ptr<Kivra::Ranking>& ranking);
  explicit ShownRanking(const std::shared_ptr<Kivra::FameRanking>& ranking);

  bool isKnown = false;
  engine::DateTime TurnCloseAt;
  std::vector<RankingPlace> places;  // the best first
  std::optional<RankingPlace> mine;
  RankerLook topRanker;
};

// Nobody's when the record is absent.
RankerLook LookOf(const std::shared_ptr<Kivra::RankingRanker>& ranker);
RankerLook LookOf(const std::shared_ptr<Kivra::FameRankingRanker>& ranker);
