#pragma once

#include "game/ui/framework/lists/IReuseCellData.h"
#include "game/ui/framework/lists/UIReuseScrollViewCell.h"
#include "game/ui/screens/ranking/board/ShownRanking.h"
#include "game/ui/screens/ranking/board/UIRankingTab.h"

struct RankingCellData final : IReuseCellData {
  RankingPlace Place;
  UIRankingTab Tab{};
  const char* PointIcon = "";
  // Whether the place is also shown as a number. Some rankings only have crowns for the first three.
  bool HasRankNumber = true;
  bool IsCliked = false;
  bool IsMyRankSlot = false;  // whether this is the player's own place
};

// A row of a ranking: the crown, and the name and points of the player who has the place. Its template is
// UI/RankingParts/Place.
class RankingSlot final : public UIReuseScrollViewCell {
 public:
  void UpdateData(const std::shared_ptr<IReuseCellData>& cellData) override;
  void OnClick();

 private:
  void UpdateView() const;
  // Lays out the row, which is narrower in the ranking of fame.
  void ChangePosAdnWid() const;

  std::shared_ptr<RankingCellData> data_;
};
