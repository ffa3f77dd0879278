#pragma once

#include "game/ui/framework/layouts/PopupBaseType1.h"
#include "game/ui/framework/lists/IReuseCellData.h"
#include "game/ui/framework/lists/UIReuseScrollViewCell.h"
#include "game/ui/framework/views/items/TItem.h"
#include "schema/design/Forward.h"

#include <cstdint>
#include <memory>
#include <string_view>
#include <vector>

namespace Kivra {
class WorshipReward;
}

// A possible reward and its chance.
struct ProbabilityCellData final : IReuseCellData {
  ProbabilityCellData(const TItem& reward, float percent, int levLimit = 0)
      : Reward(reward), Percent(percent), LevLimit(levLimit) {}

  TItem Reward;
  float Percent;
  int LevLimit;  // the player's level from which the reward is possible
};

// A row of the list. Its template is UI/BoxParts/ProbabilitySlot.
class ProbabilitySlot final : public UIReuseScrollViewCell {
 public:
  void UpdateData(const std::shared_ptr<IReuseCellData>& cellData) override;
  void ExplainHonour();
  void ExplainFurniture();

 private:
  std::int32_t itemRef_ = 0;
};

// Lists possible rewards and their chances over another screen. The template of both subclasses is
// UI/BoxParts/Probabilities.
class ProbabilityWidget : public PopupBaseType1 {
 public:
  void OnClickClose();

  void Start() override;
  void OnSetupView() override;

 protected:
  using Rewards = std::vector<std::shared_ptr<ProbabilityCellData>>;
  void ShowRewards(const Rewards& rewards) const;
};

// Lists the rewards of one type of treasure box. Rewards that need a higher level are shown as locked.
class TreasureProbabilityWidget final : public ProbabilityWidget {
 public:
  static constexpr std::string_view kID = "TreasureProbabilityWidget";

  void OnSetupView() override;

  Kivra::Blueprint::TreasureBoxType treasureBoxType{};
};

// The rewards of a prayer at a statue.
class WorShipStatueProbaWidget final : public ProbabilityWidget {
 public:
  static constexpr std::string_view kID = "WorShipStatueProbaWidget";
  using WorshipRewards = std::vector<std::shared_ptr<Kivra::WorshipReward>>;

  // RefreshList() can be called before or after the screen is set up.
  void RefreshList(WorshipRewards list);
  void OnSetupView() override;

 private:
  void ShowList() const;

  WorshipRewards rewards;
};
