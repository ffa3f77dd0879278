/*
 * Draws one round's ranking as a list, with a second copy of the player's own row that stays at
 * the edge while the real one is out of view. UpdateContents fills the rows and records where the
 * own row lies, and Update compares that place with the scroll position. The dropdown reports a
 * chosen round through OnPastSelectionChanged, whose owner supplies the new ranking by calling
 * UpdateContents.
 */
#include "game/ui/screens/ranking/RankView.h"

#include "engine/scene/Declare.h"
#include "engine/widgets/Label.h"
#include "engine/widgets/Panel.h"
#include "engine/widgets/TextureWidget.h"
#include "engine/widgets/controls/PopupList.h"
#include "game/text/NumberExtensions.h"
#include "game/text/StringUtil.h"
#include "game/ui/framework/lists/UIReuseGrid.h"
#include "game/ui/screens/shared/Crowns.h"
#include "schema/wire/IndividualRanking.h"

namespace IndividualRankingMatch {

static const engine::Declares<IndividualRankingRankSlot> declaredIndividualRankingRankSlot(
    "IndividualRankingRankSlot", [](auto& type) {
      type.Field("selfFrameObject", &IndividualRankingRankSlot::selfFrameObject);
      type.Field("rankIcon", &IndividualRankingRankSlot::rankIcon);
      type.Field("rankLabel", &IndividualRankingRankSlot::rankLabel);
      type.Field("userNameLabel", &IndividualRankingRankSlot::userNameLabel);
      type.Field("pointLabel", &IndividualRankingRankSlot::pointLabel);
    });
static const engine::Declares<MyRankView> declaredMyRankView("MyRankView", [](auto& type) {
  type.Field("row", &MyRankView::row);
  type.Field("myRankTopY", &MyRankView::myRankTopY);
  type.Field("myRankBottomY", &MyRankView::myRankBottomY);
});
static const engine::Declares<RankView> declaredRankView("RankView", [](auto& type) {
  type.Field("reportLabel", &RankView::reportLabel);
  type.Field("emptyLabel", &RankView::emptyLabel);
  type.Field("rankingPanel", &RankView::rankingPanel);
  type.Field("pastObject", &RankView::pastObject);
  type.Field("slots", &RankView::slots);
  type.Field("myRankView", &RankView::myRankView);
  type.Field("dropdownList", &RankView::dropdownList);
});

void IndividualRankingRankSlot::UpdateData(const std::shared_ptr<IReuseCellData>& cellData) {
  // Cell data of another type fails the cast and leaves the row as it was.
  auto data = std::dynamic_pointer_cast<IndividualRankingRankSlotData>(cellData);
  if (data) Show(*data->IndividualRankingRank, data->IsCurrent);
}

void IndividualRankingRankSlot::Show(const Kivra::IndividualRankingRank& rank, bool isHighlighted) const {
  selfFrameObject->SetActive(isHighlighted);
  ShowCrown(*rankIcon, rank.Rank());
  rankLabel->text = std::to_string(rank.Rank());
  userNameLabel->text = rank.AvatarName();
  pointLabel->text = ToNumberString(rank.TotalScore());
}

void MyRankView::UpdateMyRankingPosition(const UIReuseGrid& list, float panelHeight, bool haveRank) {
  engine::SceneObject& shown = *row;
  if (!haveRank) return shown.SetActive(false);
  if (!list.object->IsActive()) return;
  float top = list.object->Parent()->LocalPosition().y;
  // The parent's y is how far the list is scrolled. With cells 60 high, a panel of 300 and the own
  // row at 420, a scroll of 0 gives 420 > 240, so the row is below. At 200 the limit is 440 and
  // the row is in view, and at 450 it is above. A row cut off at the lower edge already counts as
  // below.
  bool isBelow = myRankPosY > top + panelHeight - static_cast<float>(list.m_cellHeight), isAbove = top > myRankPosY;
  shown.SetActive(isBelow || isAbove);
  auto y = static_cast<float>(isBelow ? myRankBottomY : myRankTopY);
  shown.SetLocalPosition({shown.LocalPosition().x, y, 0});
}

void RankView::Awake() {
  myRankView->row->SetActive(false);
  dropdownList->onChange.Add([this] {
    // Ignores a dropdown without a selection, and a change that comes before the owner has set its
    // callback.
    if (int round = dropdownList->Index(); round >= 0 && OnPastSelectionChanged) OnPastSelectionChanged(round);
  });
}

void RankView::Update() {
  // Reads the height anew on each update, so the edge follows a change in the panel's size.
  float height = rankingPanel->GetComponent<engine::Panel>()->clipSize->y;
  myRankView->UpdateMyRankingPosition(*slots, height, haveRank);
}

void RankView::UpdateContents(const Ranks& ranks, std::int64_t ownAvatarId) {
  // Cleared first, so that a ranking without the player hides the extra row left from an earlier
  // one.
  haveRank = false;
  std::vector<std::shared_ptr<IndividualRankingRankSlotData>> rows;
  rows.reserve(ranks.size());
  for (const auto& rank : ranks) {
    auto& data = rows.emplace_back(std::make_shared<IndividualRankingRankSlotData>());
    data->IndividualRankingRank = rank;
    data->IsCurrent = rank->AvatarId() == ownAvatarId;
    if (!data->IsCurrent) continue;
    haveRank = true;
    // The copy at the edge is drawn without the frame that marks the player's row in the list.
    myRankView->row->GetComponent<IndividualRankingRankSlot>()->Show(*rank, false);
    // The row has already been added, hence the minus one. As the third row with cells 60 high, it
    // lies at 120.
    myRankView->SetMyRankingPosY(static_cast<float>(rows.size() - 1) * static_cast<float>(slots->m_cellHeight));
  }
  // Either the list or the label for an empty ranking is shown, never both.
  rankingPanel->SetActive(!ranks.empty());
  emptyLabel->object->SetActive(ranks.empty());
  slots->Fill(rows);
}

void RankView::SetReportText(const std::string& text) const {
  reportLabel->text = text;
  reportLabel->object->SetActive(!text.empty());
}

void RankView::SetPastDropdown(const std::vector<std::shared_ptr<Kivra::IndividualRanking>>& rounds) {
  pastObject->SetActive(!rounds.empty());
  // Rebuilt from nothing, so repeated calls do not pile up entries. The entries keep the order of
  // the rounds, because the index passed to OnPastSelectionChanged is used to look up the round.
  dropdownList->Clear();
  for (const auto& round : rounds) {
    dropdownList->AddItem(StringUtil::GetUIString("Individual_Ranking_Round", std::to_string(round->Times())));
  }
  if (!rounds.empty()) dropdownList->Set(dropdownList->items.front(), false);
}

}  // namespace IndividualRankingMatch
