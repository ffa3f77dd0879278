/*
 * Opens the fishing screens in the Village. Three of them are shown after HoldContest has put a
 * made-up contest into the town's PondFishing data; the rest get a rank, a state or nothing at
 * all.
 */
#include "game/data/events/PondFishingData.h"
#include "game/data/town/TownData.h"
#include "game/foundation/ServerTime.h"
#include "game/interaction/fishing/UIStateFishingResult.h"
#include "game/ui/screens/fishing/PondFishingBestWidget.h"
#include "game/ui/screens/fishing/PondFishingRankBoardWidget.h"
#include "game/ui/screens/fishing/PondFishingRankToastWidget.h"
#include "game/ui/screens/fishing/PondFishingWidget.h"
#include "schema/wire/PondFishing.h"
#include "tests/game/longday/openers/Openers.h"

namespace {

// Begins a contest with as many players as the pond has places for, with the longest possible names and catches.
void HoldContest() {
  auto contest = std::make_shared<Kivra::PondFishingContest>();
  // The end lies nine minutes past the server's clock, so the contest is still running when the
  // screen appears.
  contest->SetWillCloseAt(ServerNow().AddMinutes(9));
  for (std::int16_t rank = 1; rank <= 8; rank++) {
    auto player = std::make_shared<Kivra::PondFishingPlayer>();
    // The player takes rank 2, so one row is their own; the other rows use their rank as ID.
    player->SetPlayerId(rank == 2 ? DataManager::Instance().MyAvatarID : rank);
    player->SetNickname("Wilhelmina of the Lake");
    player->SetRank(rank);
    // Ranks 1 to 3 earn fame and 4 to 8 none, which gives rows of both sorts.
    player->SetRewardFame(rank < 4 ? 1000 : 0);
    // The best catch shrinks with the rank, from 12344 to 12337, so sizes and ranks agree.
    player->SetFishSizeList({12345 - rank, 2345, 1234});
    contest->PlayerList().push_back(player);
  }
  DataManager::Instance().Town->PondFishing->SetContest(contest);
}

void WithContest(std::string_view id) {
  HoldContest();
  AsPopUp(id);
}

const ScreenOpener kFishing[] = {
    {PondFishingWidget::kID,
     [](auto id) {
       HoldContest();
       AsView(id);
     }},
    {PondFishingBestWidget::kID, WithContest},
    {PondFishingRankBoardWidget::kID, WithContest},
    {PondFishingRankToastWidget::kID, PopUpWith<PondFishingRankToastWidget>([](auto& toast) { toast.rank = 3; })},
    {"Fishing Message Widget", AsView},
    {"Fishing Result Widget", [](auto) { Interface().ChangeState(UIStateFishingResult::OfKeepnet()); }},
};
const ScreenOpeners kFishingScreens(OpenedIn::Village, kFishing);

}  // namespace
