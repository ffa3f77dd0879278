#pragma once

#include "engine/scene/Component.h"
#include "schema/wire/Forward.h"

#include <cstdint>

// The rewards for a range of places in a ranking. Its template is UI/RankingParts/Reward.
class RankingRewardSlot final : public engine::Component {
 public:
  void UpdateView(const Kivra::RankingReward& reward, std::int32_t myRank) const;

 private:
  void SetRewardView(const Kivra::RankingReward& reward) const;
};
