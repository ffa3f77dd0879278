#pragma once

#include "engine/platform/time/DateTime.h"
#include "schema/design/Forward.h"
#include "schema/wire/Forward.h"

#include <cstdint>
#include <memory>
#include <optional>
#include <string>
#include <vector>

// A place in a ranking, and the player who has it.
struct RankingPlace {
  std::int32_t Rank = 0;
  std::int64_t Score = 0;
  std::int64_t AvatarId = 0;
  std::string Nickname;
  std::int32_t LevelPoint = 0;  // 0 if the player does not exist any more
};

// What a player in a ranking looks like, and where they live.
struct RankerLook {
  Kivra::Blueprint::Gender Gender{};
  std::shared_ptr<Kivra::AvatarOutfit> Outfit;
  std::int64_t TownId = 0;
};

// A ranking as the screen shows it. The servers send rankings of fame as records of another type, with the same
// content.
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

// Returns an empty look if `ranker` is nullptr.
RankerLook LookOf(const std::shared_ptr<Kivra::RankingRanker>& ranker);
RankerLook LookOf(const std::shared_ptr<Kivra::FameRankingRanker>& ranker);
