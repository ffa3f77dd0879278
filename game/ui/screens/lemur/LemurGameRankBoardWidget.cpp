/*
 * Feeds the shared top-three board with the players of the lemur game. OnSetupView() draws the
 * current ranking, and from then on each gem effect hands the queued rank changes to the base
 * class. Players() and Write() supply the board's data and fill a single slot.
 */
#include "game/ui/screens/lemur/LemurGameRankBoardWidget.h"

#include "engine/scene/Declare.h"
#include "engine/widgets/Label.h"
#include "engine/widgets/Sprite.h"
#include "game/data/DataManager.h"
#include "game/data/events/LemurGameData.h"
#include "game/data/town/TownData.h"
#include "game/ui/framework/components/placement/TAlign.h"
#include "game/ui/screens/shared/Crowns.h"

#include <fmt/format.h>

static const engine::Declares<LemurGameRankBoardWidget, PopupBaseType0> declaredLemurGameRankBoardWidget(
    "LemurGameRankBoardWidget");

void LemurGameRankBoardWidget::OnSetupView() {
  LemurGameData& game = *DataManager::Instance().Town->LemurGame;
  ShowAll();
  // ShowAll() has already drawn the current ranks. Changes queued earlier are dropped, or the
  // first effect would play them again.
  game.TopRankChanges.clear();
  game.AnyGemFxFire.Subscribe([this] { FetchTopChanges(); }).EndWith(this);
}

void LemurGameRankBoardWidget::FetchTopChanges() {
  Follow(TakeMoves(DataManager::Instance().Town->LemurGame->TopRankChanges));
}

std::vector<TopThreeBoard::Player> LemurGameRankBoardWidget::Players() const {
  std::vector<Player> players;
  for (const auto& one : DataManager::Instance().Town->LemurGame->Players)
    players.push_back({one->PlayerID.Value(), one->Rank.Value(), one->TotalScore.Value(), one->Nickname.Value()});
  return players;
}

void LemurGameRankBoardWidget::Write(engine::SceneObject& slot, const Player& player) const {
  ShowCrown(*slot.At<engine::Sprite>("icon"), player.rank);
  slot.At<engine::Label>("name")->text = player.name;
  // The label called "rank" holds the score in brackets: 120 becomes "(120)".
  slot.At<engine::Label>("rank")->text = fmt::format("({})", player.score);
  slot.GetComponent<TAlign>()->SetDirty();
}
