/*
 * Supplies the contest's players to the shared top three board and writes their slots. A full
 * update draws the current standing, and later updates pass on the rank changes that the contest
 * has queued since.
 */
#include "game/ui/screens/fishing/PondFishingRankBoardWidget.h"

#include "engine/scene/Declare.h"
#include "engine/widgets/Label.h"
#include "engine/widgets/Sprite.h"
#include "game/data/DataManager.h"
#include "game/data/events/PondFishingData.h"
#include "game/data/town/TownData.h"
#include "game/ui/screens/fishing/PondWeight.h"
#include "game/ui/screens/shared/Crowns.h"

#include <fmt/format.h>

static const engine::Declares<PondFishingRankBoardWidget, PopupBaseType0> declaredPondFishingRankBoardWidget(
    "PondFishingRankBoardWidget");

static std::shared_ptr<PondFishingContestData> ContestOnBoard() {
  const auto& town = DataManager::Instance().Town;
  return town ? town->PondFishing->Contest.Value() : nullptr;
}

void PondFishingRankBoardWidget::OnUpdateView() {
  ShowAll();
  // The board has just been drawn from the current ranks, so the queued changes are dropped.
  // Otherwise OnUpdateState would play moves that the board already shows.
  if (auto contest = ContestOnBoard()) contest->topRankChanges.clear();
}

void PondFishingRankBoardWidget::OnUpdateState() {
  if (auto contest = ContestOnBoard()) Follow(TakeMoves(contest->topRankChanges));
}

std::vector<TopThreeBoard::Player> PondFishingRankBoardWidget::Players() const {
  std::vector<Player> players;
  auto contest = ContestOnBoard();
  // Without a town or a contest the board gets an empty list. The score is the total weight of the
  // catches, which Write formats as a weight.
  if (!contest) return players;
  for (const auto& one : contest->PlayerList)
    players.push_back({one->PlayerID.Value(), one->Rank.Value(), one->CalcTotalWeight(), one->Nickname.Value()});
  return players;
}

void PondFishingRankBoardWidget::Write(engine::SceneObject& slot, const Player& player) const {
  ShowCrown(*slot.At<engine::Sprite>("Icon"), player.rank);
  slot.At<engine::Label>("Info")->text = fmt::format("{} ({})", player.name, GetCatchWeight(player.score));
}
