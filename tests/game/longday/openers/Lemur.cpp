/*
 * Opens the lemur game's screens in the Village. Four are shown over a game that DuringGame puts
 * into the town's data, while the result screen gets its data directly from OpenResult. Both fill
 * their player lists with Miners.
 */
#include "game/data/events/LemurGameData.h"
#include "game/data/town/TownData.h"
#include "game/foundation/ServerTime.h"
#include "game/ui/screens/lemur/LemurGameCountdownWidget.h"
#include "game/ui/screens/lemur/LemurGameHUDWidget.h"
#include "game/ui/screens/lemur/LemurGameMyScoreWidget.h"
#include "game/ui/screens/lemur/LemurGameRankBoardWidget.h"
#include "game/ui/screens/lemur/LemurGameResultWidget.h"
#include "schema/wire/Common.h"
#include "schema/wire/LemurGame.h"
#include "tests/game/longday/openers/Openers.h"

namespace {

// Returns eight new players in order of rank. Rank 2 is the player's own, the others use their
// rank as ID.
std::vector<std::shared_ptr<Kivra::LemurGamePlayer>> Miners() {
  std::vector<std::shared_ptr<Kivra::LemurGamePlayer>> miners;
  for (std::int16_t rank = 1; rank <= 8; rank++) {
    auto& miner = miners.emplace_back(std::make_shared<Kivra::LemurGamePlayer>());
    miner->SetPlayerId(rank == 2 ? DataManager::Instance().MyAvatarID : rank);
    miner->SetNickname("Wilhelmina of the Lake");
    // Scores fall from 999 to 992, so the order by score matches the ranks.
    miner->SetPlayerScore(1000 - rank);
    miner->SetRank(rank);
    miner->SetScoreRewardTicket(std::make_shared<Kivra::RewardItem>());
    miner->ScoreRewardTicket()->SetItemRef(107);
    miner->ScoreRewardTicket()->SetCount(4);
    miner->SetRankRewardFame(1000);
  }
  return miners;
}

void DuringGame(std::string_view id) {
  auto game = std::make_shared<Kivra::LemurGame>();
  // The game starts in nine seconds and ends sixty seconds later, which leaves a countdown to
  // show.
  game->SetPlayStartAt(ServerNow().AddSeconds(9));
  game->SetPlayEndAt(ServerNow().AddSeconds(69));
  game->SetTotalScore(60);
  game->SetPlayerList(Miners());
  LemurGameData& data = *DataManager::Instance().Town->LemurGame;
  data.NewGame(game);
  // The records are sorted after the new game is in place and before the screen opens on them.
  data.SortRecord(false);
  AsPopUp(id);
}

void OpenResult(std::string_view id) {
  auto result = std::make_shared<Kivra::LemurGameResultInfo>();
  result->SetTotalScore(60);
  result->SetPlayerList(Miners());
  // This lambda captures the result, which the plain function pointer of ViewWith can't do, so the
  // view is opened directly.
  Interface().ChangeToGUIView<LemurGameResultWidget>(id, GUIViewOption::Default, [result](LemurGameResultWidget& view) {
    view.GameResult = result;
    view.RewardExpireAt = ServerNow().AddMinutes(9);
  });
}

const ScreenOpener kLemur[] = {
    {LemurGameCountdownWidget::kID, DuringGame}, {LemurGameHUDWidget::kID, DuringGame},
    {LemurGameMyScoreWidget::kID, DuringGame},   {LemurGameRankBoardWidget::kID, DuringGame},
    {LemurGameResultWidget::kID, OpenResult},
};
const ScreenOpeners kLemurScreens(OpenedIn::Village, kLemur);

}  // namespace
