#pragma once

#include "game/ui/framework/lists/IReuseCellData.h"
#include "game/ui/framework/lists/UIReuseScrollViewCell.h"
#include "schema/wire/Forward.h"

#include <memory>

struct ActivityRankSlotData final : IReuseCellData {
  std::shared_ptr<Kivra::AllianceActivityRank> Rank;
};

// A guild's place in the contest, its chairman and its points.
class ActivityRankSlot final : public UIReuseScrollViewCell {
 public:
  static bool IsOwn(const Kivra::AllianceActivityRank& rank);

  void UpdateData(const std::shared_ptr<IReuseCellData>& cellData) override;
  void Show(const Kivra::AllianceActivityRank& rank) const;
};
