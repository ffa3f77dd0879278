#pragma once

#include "engine/scene/Component.h"
#include "game/ui/screens/ranking/board/ShownRanking.h"
#include "game/ui/screens/ranking/board/UIRankingTab.h"

#include <memory>

class RankerView;
class RankingSlot;
class UIReuseGrid;
struct RankingCellData;

// The places of a ranking. The one that is chosen stands beside the list as a figure, at first the best. The player's
// own place stays at the edge behind which it was scrolled.
class RankingList final : public engine::Component {
 public:
  void ShowPlaces(const ShownRanking& ranking, UIRankingTab tab, Kivra::Blueprint::RankingCategory category);
  void OnClickSlot(int index);
  void OnClickMySlot();
  // Nothing when the player's own place is chosen at the edge, or nobody.
  const RankingPlace* SelectedPlace() const;

  void Update() override;

  engine::Ref<UIReuseGrid> rankingUiGrid;
  engine::Ref<RankingSlot> mySlotView;
  engine::Ref<RankerView> rankerView;
  float mySlotTopY = 80, mySlotBottomY = -180;

 private:
  std::shared_ptr<RankingCellData> NewCell(const RankingPlace& place, const char* pointIcon) const;
  void SetSelectedSlot(int index);
  void ChangeSoltW() const;

  UIRankingTab tab_ = UIRankingTab::None;
  std::shared_ptr<RankingCellData> mine_;  // as it stands at the edge
  bool isExistMe_ = false;
  float myRankSlotPosY_ = 0;  // from the start of the list
  int selectedIndex_ = -1;
};
