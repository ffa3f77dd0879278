#pragma once

#include "engine/platform/Log.h"
#include "game/ui/framework/layouts/PopupBaseType1.h"
#include "schema/design/Forward.h"
#include "schema/wire/Forward.h"

// The player's places in the rankings that have ended, with their rewards. (The beginning of it.)
class RankingResultWidget final : public PopupBaseType1 {
 public:
  static constexpr std::string_view kID = "RankingResult Widget";

  void SetRankingResultState(std::int64_t /*turnID*/, Kivra::Blueprint::RankingCategory,
                             Kivra::RankingRewardCollectState) {
    engine::Pending("RankingResultWidget.SetRankingResultState");
  }
};
