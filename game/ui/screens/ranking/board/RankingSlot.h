#pragma once

#include "game/ui/framework/lists/IReuseCellData.h"
#include "game/ui/framework/lists/UIReuseScrollViewCell.h"
#include "game/ui/screens/ranking/board/ShownRanking.h"
#include "game/ui/screens/ranking/board/UIRankingTab.h"

struct RankingCellData final : IReuseCellData {
  RankingPlace Place;
  UIRankingTab Tab{};
  const char* PointIcon = "";
  // In some rankings only the crowns of the first three tell their places.
  bool HasRankNumber = true;
  bool IsCliked = false;
  bool IsMyRankSlot = false;  // the player's own
};

// A place in a ranking: the crown, who has it, and with how many points. Its template is UI/RankingParts/Place.
class RankingSlot final : public UIReuseScrollViewCell {
 public:
  void UpdateData(const std::shared_ptr<IReuseCellData>& cellData) override;
  void OnClick();

 private:
  void UpdateView() const;
  // The rankings of points have wider rows than that of fame.
  void ChangePosAdnWid() const;

  std::shared_ptr<RankingCellData> data_;
};
