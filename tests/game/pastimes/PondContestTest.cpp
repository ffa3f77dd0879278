#include "game/data/avatar/GameSessionData.h"
#include "game/data/events/PondFishingData.h"
#include "game/data/player/MyAvatarData.h"
#include "game/data/player/StorageTicketData.h"
#include "game/data/town/TownData.h"
#include "game/net/requests/PondFishingRequests.h"
#include "game/ui/framework/WidgetManager.h"
#include "game/ui/screens/fishing/PondFishingBestWidget.h"
#include "game/ui/screens/flyins/MagnetFish.h"
#include "schema/wire/PondFishing.h"
#include "tests/game/rooms/PlayedRooms.h"

namespace {

using enum PondFishingContestJoinState;

class PondContest : public PlayedRooms {
 protected:
  static PondFishingData& Pond() { return *Town().PondFishing; }
  static PondFishingPlayerData& Mine() { return *Pond().Contest.Value()->MyRecord; }

  void Land(int grams) {
    NetworkHelper::SendPondFishingPlayEnd(4, grams, 10, 0);
    WaitForAnswer("PondFishingPlayEndReq", ++plays);
  }

  int plays = 0;
};

TEST_F(PondContest, CountsTheBestThreeAndRewardsThemAfterTheClose) {
  Arrive(R"({"Town": {"PondFishingContest": {"WillNextOpenAt": "now"}}})");
  NetworkHelper::SendPondFishingContestOpen();
  WaitUntil([] { return Pond().JoinState.Value() == Joined; });
  for (int grams : {800, 2000, 800, 1200, 500}) Land(grams);
  EXPECT_EQ(Mine().FishSizeList, (std::vector{2000, 1200, 800}));
  Pass(1);
  Picture("contest");
  EXPECT_TRUE(IsWritten("Place 1"));

  Skip(600);
  WaitUntil([] { return Pond().JoinState.Value() == HasReward; });
  auto fame = Me().FamePoint.Value();
  NetworkHelper::SendPondFishingContestRewardCollect();
  WaitForAnswer("PondFishingContestRewardCollectReq");
  EXPECT_EQ(Pond().JoinState.Value(), NotJoined);
  EXPECT_EQ(Me().FamePoint.Value(), fame + 10);
  SignInAgain();
  EXPECT_EQ(Pond().JoinState.Value(), NotJoined);
}

TEST_F(PondContest, IsJoinedForATokenAndItsLeaderOvertaken) {
  Arrive(R"({"Player": {"AvatarFishingGrade": {"Grade": 2, "RewardGrade": 0}},
      "NeighbourTown": {"PondFishingContest": {"WillCloseAt": "now+00:05:00"}},
      "Town": {"PondFishingContest": {"WillCloseAt": "now+00:10:00",
          "PlayerList": [{"PlayerId": 5, "Rank": 1, "Nickname": "Pike", "FishSizeList": [1500]}]}}})");
  NetworkHelper::SendPondFishingContestJoin();
  WaitUntil([] { return Pond().JoinState.Value() == Joined; });
  EXPECT_EQ(Me().PondFishing->TokenCount(), 3);
  Land(1000);
  EXPECT_EQ(Mine().Rank.Value(), 2);
  Land(1000);
  EXPECT_EQ(Pond().Contest.Value()->PlayerList.front().get(), &Mine());
  EXPECT_EQ(Mine().Rank.Value(), 1);

  auto tickets = Me().Ticket->GetCount(3003);
  NetworkHelper::SendPondFishingTokenAdd(100);
  NetworkHelper::SendPondFishingGradeReward({});
  NetworkHelper::SendPondFishingContestPaper();
  WaitForAnswer("PondFishingContestPaperReq");
  EXPECT_EQ(Me().PondFishing->TokenCount(), 4);
  EXPECT_EQ(Me().Ticket->GetCount(3003), tickets + 1);
  ASSERT_EQ(DataManager::Instance().GameSession->FishingPaper->Items.size(), 1u);
  EXPECT_EQ(DataManager::Instance().GameSession->FishingPaper->Items[0]->TownId(), Sandbox::kNeighbour);
}

TEST_F(PondContest, ACatchFliesToThePanelOrArrivesWhereItIs) {
  Arrive();
  WidgetManager& widgets = WidgetManager::Instance();
  // Any template will do for the panel's place.
  engine::SceneObject* panel = widgets.Create(PondFishingBestWidget::kID, "FlyIn/Flight");
  panel->AddComponent<PondFishingBestWidget>();
  panel->SetLocalPosition({400, 200, 0});
  std::vector<engine::Vector3> arrivals;
  auto cast = [&] {
    auto* fish = FlyInEffect::Spawn<MagnetFish>("Magnet Fish");
    fish->SetFinalizeHandler([&arrivals, fish] { arrivals.push_back(fish->object->LocalPosition()); });
  };
  cast();
  Pass(2);
  cast();
  Pass(0.7);
  panel->Destroy();
  Pass(0.5);
  ASSERT_EQ(arrivals.size(), 2u);
  EXPECT_LT(engine::Distance(arrivals[0], {400, 200, 0}), 90);
  EXPECT_LT(arrivals[1].x, 100);
  EXPECT_FALSE(Find("Magnet Fish"));
}

}  // namespace
