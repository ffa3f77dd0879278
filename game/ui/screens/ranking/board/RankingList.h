#pragma once

#include "engine/scene/Component.h"
#include "game/ui/screens/ranking/board/ShownRanking.h"
#include "game/ui/screens/ranking/board/UIRankingTab.h"

#include <memory>

class RankerView;
class RankingSlot;
class UIReuseGrid;
struct RankingCellData;

// Lists the places of a ranking. A figure beside the list shows who has the chosen place, at first the best one. While
// the player's own place in the list is out of view, it is shown at the list's edge.
class RankingList final : public engine::Component {
 public:
  void ShowPlaces(const ShownRanking& ranking, UIRankingTab tab, Kivra::Blueprint::RankingCategory category);
  void OnClickSlot(int index);
  void OnClickMySlot();
  // Returns nullptr if the player's own place at the edge is chosen, or no place.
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
  std::shared_ptr<RankingCellData> mine_;  // the player's own place at the edge
  bool isExistMe_ = false;
  float myRankSlotPosY_ = 0;  // y of the player's place in the list, counted from the list's start
  int selectedIndex_ = -1;
};
