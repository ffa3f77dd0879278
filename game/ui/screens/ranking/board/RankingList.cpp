/*
 * Turns a ranking into cells for the reusing grid and keeps three things in step: the chosen row,
 * the figure beside the list, and a second copy of the player's own row at the edge. ShowPlaces
 * resets all of them and then chooses the first place. Every choice goes through SetSelectedSlot,
 * which marks the cells and redraws them. Update runs all the time and decides from the scroll
 * position whether the copy at the edge is visible.
 */
#include "game/ui/screens/ranking/board/RankingList.h"

#include "engine/scene/Declare.h"
#include "engine/widgets/Panel.h"
#include "game/data/DataManager.h"
#include "game/ui/framework/lists/UIReuseGrid.h"
#include "game/ui/screens/ranking/board/RankerView.h"
#include "game/ui/screens/ranking/board/RankingHeader.h"
#include "game/ui/screens/ranking/board/RankingSlot.h"
#include "schema/design/Ranking.h"

using engine::Vector3;
using Kivra::Blueprint::RankingCategory;

static const engine::Declares<RankingList> declaredRankingList("RankingList", [](auto& type) {
  type.Field("rankingUiGrid", &RankingList::rankingUiGrid);
  type.Field("mySlotView", &RankingList::mySlotView);
  type.Field("rankerView", &RankingList::rankerView);
  type.Field("mySlotTopY", &RankingList::mySlotTopY);
  type.Field("mySlotBottomY", &RankingList::mySlotBottomY);
  type.Operation("OnClickMySlot", &RankingList::OnClickMySlot);
});

static const char* RowIconOf(UIRankingTab tab) {
  return tab == UIRankingTab::DailyRanking ? "LargeLeaderboardIcon_01" : GetTrophyName(tab);
}

// Fame has numbers whatever the category is; on the other pages the three categories named here go
// without.
static bool HasRankNumbers(UIRankingTab tab, RankingCategory category) {
  return tab == UIRankingTab::Fame ||
         (category != RankingCategory::RaftPoint && category != RankingCategory::PondFishing &&
          category != RankingCategory::BoardOrderSupply);
}

std::shared_ptr<RankingCellData> RankingList::NewCell(const RankingPlace& place, const char* pointIcon) const {
  auto cell = std::make_shared<RankingCellData>();
  cell->Place = place;
  cell->Tab = tab_;
  cell->PointIcon = pointIcon;
  cell->IsMyRankSlot = place.AvatarId == DataManager::Instance().MyAvatarID;
  return cell;
}

void RankingList::ShowPlaces(const ShownRanking& ranking, UIRankingTab tab, RankingCategory category) {
  // NewCell and ChangeSoltW read tab_, so it has to be set before the cells are made.
  tab_ = tab;
  isExistMe_ = false;
  selectedIndex_ = -1;
  std::vector<std::shared_ptr<RankingCellData>> cells;
  for (const RankingPlace& place : ranking.places) {
    auto& cell = cells.emplace_back(NewCell(place, RowIconOf(tab)));
    cell->HasRankNumber = HasRankNumbers(tab, category);
    if (!cell->IsMyRankSlot) continue;
    isExistMe_ = true;
    // The cell has just been added, so its index is size() - 1. As the eighth cell, with cells 80
    // high, it starts at 7 * 80 = 560.
    myRankSlotPosY_ = static_cast<float>((cells.size() - 1) * static_cast<std::size_t>(rankingUiGrid->m_cellHeight));
  }
  mine_ = ranking.mine ? NewCell(*ranking.mine, GetTrophyName(tab)) : nullptr;
  // The row at the edge needs both the player's place in the list, to compare with the scroll
  // position, and their own record, to fill it.
  isExistMe_ = isExistMe_ && mine_;
  if (mine_) mySlotView->UpdateData(mine_);
  mySlotView->object->SetActive(false);
  ChangeSoltW();
  rankingUiGrid->Fill(cells);
  rankerView->ShowNobody();
  if (cells.empty()) return;
  // The look that came with the ranking is stored under the best place first, so that choosing row
  // 0 finds it and sends no request. The grid must already be filled, because OnClickSlot checks
  // the index against its items.
  rankerView->Remember(ranking.places.front().AvatarId, ranking.topRanker);
  OnClickSlot(0);
}

void RankingList::ChangeSoltW() const {
  constexpr float kList = -359, kPanel = 4, kWideList = -270, kWidePanel = -74;
  float list = IsWide(tab_) ? kWideList : kList, panel = IsWide(tab_) ? kWidePanel : kPanel;
  auto moveTo = [](engine::SceneObject& part, float x) {
    Vector3 place = part.LocalPosition();
    part.SetLocalPosition({x, place.y, place.z});
  };
  moveTo(*rankingUiGrid->object, list);
  moveTo(*rankingUiGrid->object->Parent(), panel);
  // The row at the edge adds up both offsets, that of the panel and that of the list, and half a
  // cell. In the narrow layout, cells 640 wide give 4 - 359 + 320 = -35.
  moveTo(*mySlotView->object, panel + list + static_cast<float>(rankingUiGrid->m_cellWidth) / 2);
}

void RankingList::OnClickSlot(int index) {
  if (index < 0 || index >= static_cast<int>(rankingUiGrid->Items().size())) return;
  SetSelectedSlot(index);
  rankerView->ShowRanker(*SelectedPlace(), tab_);
}

void RankingList::OnClickMySlot() {
  SetSelectedSlot(-1);
  rankerView->ShowPlayer(mine_ ? mine_->Place.Rank : 0);
}

// The result points into the cell's data and does not keep it alive, so use it at once and do not
// hold it across ShowPlaces.
const RankingPlace* RankingList::SelectedPlace() const {
  if (selectedIndex_ < 0) return nullptr;
  auto cell = std::dynamic_pointer_cast<RankingCellData>(rankingUiGrid->GetItem(selectedIndex_));
  return cell ? &cell->Place : nullptr;
}

void RankingList::SetSelectedSlot(int index) {
  selectedIndex_ = index;
  // An index of -1 means the row at the edge. That row is also marked when the player's own row in
  // the list is chosen, so both copies look the same.
  bool isMine = index < 0;
  rankingUiGrid->ForEachItem<RankingCellData>([&](RankingCellData* cell) {
    cell->IsCliked = cell->Index == index;
    isMine = isMine || (cell->IsCliked && cell->IsMyRankSlot);
  });
  for (const auto& item : rankingUiGrid->Items()) rankingUiGrid->UpdateItem(item->Index);
  if (!mine_) return;
  mine_->IsCliked = isMine;
  mySlotView->UpdateData(mine_);
}

void RankingList::Update() {
  if (!isExistMe_ || !rankingUiGrid->object->IsActive()) return;
  const engine::SceneObject* view = rankingUiGrid->object->Parent();
  float scrolled = view->LocalPosition().y, height = view->GetComponent<engine::Panel>()->clipSize->y;
  // With a view 500 high, cells 80 high and no scrolling, a row at 400 still fits because the
  // limit is 500 - 80 = 420, but one at 480 is below. Scrolled by 200, a row at 160 is above. A
  // row that is only partly cut off counts as out of view.
  bool isBelow = myRankSlotPosY_ > scrolled + height - static_cast<float>(rankingUiGrid->m_cellHeight);
  bool isAbove = scrolled > myRankSlotPosY_;
  engine::SceneObject* mine = mySlotView->object;
  mine->SetActive(isBelow || isAbove);
  mine->SetLocalPosition({mine->LocalPosition().x, isBelow ? mySlotBottomY : mySlotTopY, 0});
}
