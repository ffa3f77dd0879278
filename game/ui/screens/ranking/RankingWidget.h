#pragma once

#include "game/ui/framework/layouts/PopupBaseType1.h"
#include "schema/design/Forward.h"
#include "schema/wire/Forward.h"

#include <cstdint>
#include <memory>
#include <vector>

enum class UIRankingTab : std::int32_t {
  None = -1,
  Fame = 0,
  FameHall = 1,
  DailyRanking = 2,
  EncasementMonth = 3,
  EncasementAll = 4,
  prosperity = 5
};

// Who is the best at something. (The beginning of it.)
class RankingWidget final : public PopupBaseType1 {
 public:
  static constexpr std::string_view kID = "Ranking Widget";

  void ShowRankingOfType(UIRankingTab tab);
  void SetFameRankingMode();
  void SetRankingResultState(std::int64_t turnID, Kivra::Blueprint::RankingCategory category,
                             Kivra::RankingRewardCollectState state);
  void SetFameRankerInfo(std::int64_t avatarID, const std::shared_ptr<Kivra::FameRankingRanker>& ranker,
                         std::int32_t rank);
  void SetRankerInfo(std::int64_t avatarID, const std::shared_ptr<Kivra::RankingRanker>& ranker, std::int32_t rank);
  void SetRankingResultRecord(const std::vector<std::shared_ptr<Kivra::RankingResultRecord>>& results);
};
