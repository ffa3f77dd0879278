#pragma once

#include "game/ui/framework/lists/IReuseCellData.h"
#include "game/ui/framework/lists/UIReuseScrollViewCell.h"
#include "schema/design/Forward.h"

#include <memory>
#include <string>
#include <vector>

namespace engine {
class Label;
class TextureWidget;
}  // namespace engine
class UIReuseGrid;

namespace IndividualRankingMatch {

struct IndividualRankingRewardData final : IReuseCellData {
  std::shared_ptr<Kivra::Blueprint::IndividualRankingReward> RankingReward;
};

// The rewards for some places in the delivery contest. Holding a reward shows a tooltip.
class IndividualRankingRewardSlot final : public UIReuseScrollViewCell {
 public:
  void UpdateData(const std::shared_ptr<IReuseCellData>& cellData) override;
  static std::string GetRankString(int rankMin, int rankMax);

  engine::Ref<engine::TextureWidget> rankBg;  // a crown for the first three places
  engine::Ref<engine::Label> rankLabel;
  engine::Ref<UIReuseGrid> slots;
};

// Lists the rewards for all places in the delivery contest.
class RewardView final : public engine::Component {
 public:
  void UpdateContents(const std::vector<std::shared_ptr<Kivra::Blueprint::IndividualRankingReward>>& rewards) const;

  engine::Ref<UIReuseGrid> slots;
};

}  // namespace IndividualRankingMatch
