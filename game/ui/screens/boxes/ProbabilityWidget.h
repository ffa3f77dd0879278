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

// Something that may come out, and how likely that is.
struct ProbabilityCellData final : IReuseCellData {
  ProbabilityCellData(const TItem& reward, float percent, int levLimit = 0)
      : Reward(reward), Percent(percent), LevLimit(levLimit) {}

  TItem Reward;
  float Percent;
  int LevLimit;  // below that level it never does
};

// Its template is UI/BoxParts/ProbabilitySlot.
class ProbabilitySlot final : public UIReuseScrollViewCell {
 public:
  void UpdateData(const std::shared_ptr<IReuseCellData>& cellData) override;
  void ExplainHonour();
};

// Lists them over another screen. The template of both is UI/BoxParts/Probabilities.
class ProbabilityWidget : public PopupBaseType1 {
 public:
  void OnClickClose();

  void Start() override;
  void OnSetupView() override;

 protected:
  using Rewards = std::vector<std::shared_ptr<ProbabilityCellData>>;
  void ShowRewards(const Rewards& rewards) const;
};

// For a kind of treasure box, at the player's level.
class TreasureProbabilityWidget final : public ProbabilityWidget {
 public:
  static constexpr std::string_view kID = "TreasureProbabilityWidget";

  void OnSetupView() override;

  Kivra::Blueprint::TreasureBoxType treasureBoxType{};
};

// For a prayer at a statue.
class WorShipStatueProbaWidget final : public ProbabilityWidget {
 public:
  static constexpr std::string_view kID = "WorShipStatueProbaWidget";
  using WorshipRewards = std::vector<std::shared_ptr<Kivra::WorshipReward>>;

  // Before or after it is set up.
  void RefreshList(WorshipRewards list);
  void OnSetupView() override;

 private:
  void ShowList() const;

  WorshipRewards rewards;
};
