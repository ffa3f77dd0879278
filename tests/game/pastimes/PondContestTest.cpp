/*
 * Plays the pond fishing contest against the test servers, sometimes by sending requests directly
 * and sometimes by touching the screens. A test begins with Arrive, whose JSON patch sets up the
 * towns and the player, and then moves the contest between NotJoined, Joined and HasReward by
 * requests, catches and skipped time. A catch goes out through Land or from the rod that fishes by
 * itself, and its effect is read from the shared town data, the widgets or the servers' request
 * counts. Answers come later than the calls that cause them, so the tests wait for an answer or a
 * state before they rely on it.
 */
#include "engine/render/camera/Camera.h"
#include "engine/widgets/Label.h"
#include "game/characters/camera/CameraController.h"
#include "game/core/GameManager.h"
#include "game/core/SceneTransitions.h"
#include "game/data/avatar/GameSessionData.h"
#include "game/data/events/PondFishingData.h"
#include "game/data/player/MyAvatarData.h"
#include "game/data/player/StorageTicketData.h"
#include "game/data/town/TownData.h"
#include "game/foundation/ServerTime.h"
#include "game/interaction/fishing/UIStatePondFishing.h"
#include "game/net/requests/PondFishingRequests.h"
#include "game/ui/flyins/MagnetFish.h"
#include "game/ui/framework/WidgetManager.h"
#include "game/ui/framework/components/buttons/TButtonEnabler.h"
#include "game/ui/framework/views/floating/FloatingPondMessage.h"
#include "game/ui/screens/fishing/PondFishingBestWidget.h"
#include "game/ui/screens/fishing/PondFishingWidget.h"
#include "game/ui/screens/hud/MainHUDWidget.h"
#include "game/world/CachedSceneObjects.h"
#include "schema/wire/PondFishing.h"
#include "tests/game/rooms/PlayedRooms.h"

namespace {

using enum PondFishingContestJoinState;

class PondContest : public PlayedRooms {
 protected:
  static PondFishingData& Pond() { return *Town().PondFishing; }
  // Goes through Contest and MyRecord without a check, so call it only when the player has a
  // record in the contest. The tests wait for Joined before they use it.
  static PondFishingPlayerData& Mine() { return *Pond().Contest.Value()->MyRecord; }

  // Reports a catch without playing the fishing game. WaitForAnswer is given the total number of
  // answers expected so far, not the number of new ones, so the count goes up with each call: five
  // catches wait for answers 1 to 5.
  void Land(int grams) {
    NetworkHelper::SendPondFishingPlayEnd(4, grams, 10, 0);
    WaitForAnswer("PondFishingPlayEndReq", ++plays);
  }

  void GoToThePond() {
    Player().WarpTo({-80, -46});
    GameManager::Scene->CameraController->SetLookAtTarget(Player().object);
    GameManager::Scene->CameraController->FlushCamera();
    Pass(2);
  }
  // The water is a fixed point in the world that is turned into a screen point through the main
  // camera. It lies five units from the spot that GoToThePond warps to, so the player and the
  // camera have to be there first or the tap lands elsewhere.
  void TapWater() { Tap(GameManager::Scene->MainCamera()->WorldToScreen({-80, -0.5f, -51}).XY()); }

  // Opens the pond screen at a tab: 0 is the contest with its ranks and reward, 1 the paper that
  // lists contests in other towns, and 2 the fishing grade. The tab is handed over in a callback
  // because the view is not known here before it is shown.
  void Open(std::int32_t tab) {
    UIManager::Instance().ChangeToGUIView<PondFishingWidget>(PondFishingWidget::kID, GUIViewOption::Default,
                                                             [tab](PondFishingWidget& view) { view.startTab = tab; });
    Pass(1);
  }

  // Gives an empty text while the panel is not on the screen, so it can be polled before the panel
  // opens. Places count from 0, which is the heaviest catch.
  static std::string TextOfSlot(int place) {
    auto* panel = WidgetManager::Instance().Get<PondFishingBestWidget>();
    return panel ? *panel->sizeSlot[place]->At<engine::Label>("Label-Value")->text : "";
  }

  // The framework builds a new fixture for each test, so this starts from 0 every time.
  int plays = 0;
};

TEST_F(PondContest, CountsTheBestThreeAndRewardsThemAfterTheClose) {
  Arrive(R"({"Town": {"PondFishingContest": {"WillNextOpenAt": "now"}}})");
  NetworkHelper::SendPondFishingContestOpen();
  // Opening a contest also joins it: no join request is sent here, and the state still becomes
  // Joined.
  WaitUntil([] { return Pond().JoinState.Value() == Joined; });
  // The record keeps the three heaviest catches in falling order. Of 2000, 1200, 800, 800 and 500,
  // the second 800 and the 500 drop out, so equal weights may both count, but only while there is
  // room.
  for (int grams : {800, 2000, 800, 1200, 500}) Land(grams);
  EXPECT_EQ(Mine().FishSizeList, (std::vector{2000, 1200, 800}));
  Pass(1);
  Picture("contest");
  EXPECT_TRUE(IsWritten("Place 1"));

  // A day is enough for the contest to close. Signing in again then makes the client load the town
  // afresh, and the reward screen opens without a touch.
  Skip(24 * 3600);
  SignInAgain();
  WaitFor("Pond Fishing Widget/Collect");
  Pass(1);
  Picture("pond-next-day");
  // Read before the request, because the answer changes it.
  auto fame = Me().FamePoint.Value();
  NetworkHelper::SendPondFishingContestRewardCollect();
  WaitForAnswer("PondFishingContestRewardCollectReq");
  EXPECT_EQ(Pond().JoinState.Value(), NotJoined);
  EXPECT_EQ(Me().FamePoint.Value(), fame + 10);
  // The second sign-in shows that the servers, too, have noted the reward as collected, and not
  // just the client's own data.
  SignInAgain();
  EXPECT_EQ(Pond().JoinState.Value(), NotJoined);
}

TEST_F(PondContest, IsOverForWhoFetchesThePrizeTooLate) {
  // The contest closes after 600 seconds and its reward expires after 3600. The two skips below
  // add up to 4200 seconds, so the first ends the contest and the second goes past the expiry.
  Arrive(R"({"Town": {"PondFishingContest": {"WillCloseAt": "now+00:10:00", "WillRewardExpireAt": "now+01:00:00",
      "PlayerList": [{"PlayerId": 5}, {"PlayerId": 6}, {"PlayerId": 7}, {"PlayerId": 8}, {"PlayerId": 9}]}}})");
  NetworkHelper::SendPondFishingContestJoin();
  WaitUntil([] { return Pond().JoinState.Value() == Joined; });
  Land(2000);
  Skip(600);
  WaitUntil([] { return Pond().JoinState.Value() == HasReward; });
  Skip(3600);
  Open(0);
  // The button is still offered although the reward has expired. The client learns that it is too
  // late from the servers' answer, and must then drop the reward without showing the button again.
  Touch("Collect");
  WaitForAnswer("PondFishingContestRewardCollectReq");
  EXPECT_TRUE(IsWritten("The contest is over."));
  EXPECT_EQ(Pond().JoinState.Value(), NotJoined);
  EXPECT_TRUE(Find("Pond Fishing Widget")) << "who has won a large contest stays on its screen";
  EXPECT_FALSE(Find("Pond Fishing Widget/Collect"));
}

TEST_F(PondContest, ShowsWhoJoinsWhileThePlayerLooks) {
  Arrive(R"({"Town": {"PondFishingContest": {"WillCloseAt": "now+00:10:00", "PlayerList": [
      {"PlayerId": 5, "Nickname": "Pike"}, {"PlayerId": 6, "Nickname": "Tansy"}, {"PlayerId": 7, "Nickname": "Burr"},
      {"PlayerId": 8, "Nickname": "Ada"}, {"PlayerId": 9, "Nickname": "Bram"}]}}})");
  NetworkHelper::SendPondFishingContestJoin();
  WaitUntil([] { return Pond().JoinState.Value() == Joined; });
  Open(0);
  // Makes sure that the name is not there yet, or finding it later would prove nothing.
  EXPECT_FALSE(IsWritten("Marlow"));
  engine::SceneObject* list = Find("Pond Fishing Widget/Rank/View");
  engine::Vector2 middle = PointOf(list->At("Surface"));
  float start = list->LocalPosition().y;
  // The list is scrolled first because a list that still stands at its start could not show
  // whether a new player makes it jump back. A drag of 120 has to move it by more than 50, which
  // leaves room for the way a drag is taken up.
  Drag(middle, middle + engine::Vector2{0, 120});
  Pass(1);
  float scrolled = list->LocalPosition().y;
  EXPECT_GT(scrolled, start + 50);
  // This join goes straight to the servers in the neighbour's name, so the client can hear of it
  // only from them while its screen is open.
  EXPECT_EQ(servers->AskAsNeighbour("PondFishingContestJoinReq", "{}", Me().ID), "Success");
  Pass(1);
  Picture("pond-joined");
  EXPECT_TRUE(IsWritten("Marlow"));
  EXPECT_NEAR(list->LocalPosition().y, scrolled, 1) << "the list has not jumped back to its start";
}

TEST_F(PondContest, IsJoinedForATokenAndItsLeaderOvertaken) {
  Arrive(R"({"Player": {"AvatarFishingGrade": {"Grade": 2, "RewardGrade": 0}},
      "NeighbourTown": {"PondFishingContest": {"WillCloseAt": "now+00:05:00"}},
      "Town": {"PondFishingContest": {"WillCloseAt": "now+00:10:00",
          "PlayerList": [{"PlayerId": 5, "Rank": 1, "Nickname": "Pike", "FishSizeList": [1500]}]}}})");
  NetworkHelper::SendPondFishingContestJoin();
  WaitUntil([] { return Pond().JoinState.Value() == Joined; });
  // Joining has already been paid for here, so three is what is left.
  EXPECT_EQ(Me().PondFishing->TokenCount(), 3);
  // Ranks go by the total weight. The first 1000 stays below Pike's 1500 and gives place 2, while
  // the second makes 2000 and gives place 1.
  Land(1000);
  EXPECT_EQ(Mine().Rank.Value(), 2);
  WaitFor("Pond Fishing Rank Toast Widget");
  Pass(0.1);
  EXPECT_EQ(TextOf("Pond Fishing Rank Toast Widget/Up/Rank"), "Place 2") << "the first catch leads onto the podium";
  Land(1000);
  // Compares addresses: the first entry of the list must be the very record that MyRecord points
  // to, not a copy with equal values. Otherwise a change to one would not show in the other.
  EXPECT_EQ(Pond().Contest.Value()->PlayerList.front().get(), &Mine());
  EXPECT_EQ(Mine().Rank.Value(), 1);
  WaitFor("Pond Fishing Rank Toast Widget");
  Pass(0.6);
  Picture("pond-toast");
  EXPECT_EQ(TextOf("Pond Fishing Rank Toast Widget/Up/Rank"), "Place 1");
  Pass(2);
  // The toast goes away by itself, which is why its text is read soon after it appears.
  EXPECT_FALSE(Find("Pond Fishing Rank Toast Widget"));

  auto tickets = Me().Ticket->GetCount(3003);
  NetworkHelper::SendPondFishingTokenAdd(100);
  NetworkHelper::SendPondFishingGradeReward({});
  // Three requests go out in a row and only the last is waited for. That is enough as long as they
  // are answered in the order in which they were sent.
  NetworkHelper::SendPondFishingContestPaper();
  WaitForAnswer("PondFishingContestPaperReq");
  EXPECT_EQ(Me().PondFishing->TokenCount(), 4);
  EXPECT_EQ(Me().Ticket->GetCount(3003), tickets + 5) << "one for each step of the first grade";
  // An assertion that ends the test, because the next line reads the first item and must not do so
  // in an empty list.
  ASSERT_EQ(DataManager::Instance().GameSession->FishingPaper->Items.size(), 1u);
  EXPECT_EQ(DataManager::Instance().GameSession->FishingPaper->Items[0]->TownId(), Sandbox::kNeighbour);
}

TEST_F(PondContest, ToldOfAPlaceThePlayerTravelsOnWithoutTheToast) {
  Arrive(R"({"Town": {"PondFishingContest": {"WillNextOpenAt": "now"}}})");
  NetworkHelper::SendPondFishingContestOpen();
  WaitUntil([] { return Pond().JoinState.Value() == Joined; });
  Land(800);
  WaitFor("Pond Fishing Rank Toast Widget");
  SceneHelper::LeaveTown(Sandbox::kNeighbour, false);
  // The first answer belongs to the arrival at home, so the second one tells that the neighbour's
  // town has been loaded.
  WaitForAnswer("TownLoadFinishedReq", 2);
  EXPECT_FALSE(Find("Pond Fishing Rank Toast Widget"));
}

TEST_F(PondContest, WhoTravelsFromAWindowAtItsEndIsNotLedToAnotherPond) {
  Arrive(R"({"Town": {"PondFishingContest": {"WillNextOpenAt": "now"}}})");
  NetworkHelper::SendPondFishingContestOpen();
  WaitUntil([] { return Pond().JoinState.Value() == Joined; });
  Land(800);
  UIManager::Instance().ChangeToGUIView("Friend Widget", GUIViewOption::Default);
  // The contest ends while another window is open, so the reward screen, which would otherwise
  // come by itself, has to wait. Travelling must not let it open at the neighbour's pond, but it
  // must still come once the player is home again.
  Skip(600);
  WaitUntil([] { return Pond().JoinState.Value() == HasReward; });
  SceneHelper::LeaveTown(Sandbox::kNeighbour, false);
  WaitForAnswer("TownLoadFinishedReq", 2);
  // Gives a screen that opens wrongly the time to appear before its absence is checked.
  Pass(3);
  EXPECT_FALSE(Find("Pond Fishing Widget"));
  SceneHelper::LeaveTown(Me().ID, false);
  WaitFor("Pond Fishing Widget/Collect");
}

// Plays a whole contest with a finger: the player opens the pond, a rival leads, the rod fishes by itself, and the
// reward is shown.
TEST_F(PondContest, IsOpenedWonAndRewardedOnItsScreens) {
  Arrive(R"({"Operators": {"Rivals": ["Sorrel"]}, "Player": {"TicketList": {"+": [{"TicketRef": 3003, "Count": 5}]}},
      "Town": {"PondFishingContest": {"WillNextOpenAt": "now"}}})");
  GoToThePond();
  TapWater();
  WaitFor("Pond Fishing Widget/ButtonOn");
  Pass(1);
  Picture("pond-before");
  Touch("ButtonOn");
  WaitForAnswer("PondFishingContestOpenReq");
  WaitUntil([] { return State() == UIState::Normal; });
  Touch("MenuBar");
  // The player has not fished yet, so a first place with any weight can only be the rival's.
  WaitUntil([] { return Pond().Contest.Value()->PlayerList.front()->CalcTotalWeight() > 0; }, 60);
  Pass(0.5);
  EXPECT_TRUE(MainHUDWidget::Find()->IsSubMenuActive()) << "A rival's catch must not close the menu.";
  Touch("MenuBar");
  GoToThePond();
  Touch("ButtonAuto");
  WaitFor("Pond Fishing Best Widget");
  Pass(2);
  Picture("pond-rival");
  EXPECT_TRUE(IsWritten("Sorrel ("));

  engine::SceneObject* fish = nullptr;
  WaitUntil([&] { return (fish = Find("Magnet Fish")) != nullptr; }, 90);
  Pass(0.7);
  Picture("pond-catch");
  EXPECT_TRUE(IsWritten("Wren (2.4 kg)"));
  // The slot is filled a little after the fish appears, so it is polled. With a single catch the
  // second slot keeps its dash.
  WaitUntil([] { return TextOfSlot(0) == "2.4 kg"; });
  EXPECT_EQ(TextOfSlot(1), "-  kg");
  // The next cast begins after the catch has been celebrated.
  WaitUntil([] { return Player().GetCurrentCharacterState() != E_CHARACTER_STATE::POND_FISHING_CATCH; });
  EXPECT_TRUE(State() == UIState::PondFishing || State() == UIState::Normal);
  // The rod casts by itself, so the number of casts so far is not known. The count is taken first
  // and then has to grow.
  auto begun = servers->CountOf("PondFishingPlayBeginReq");
  WaitUntil([&] { return servers->CountOf("PondFishingPlayBeginReq") > begun; });
  Picture("pond-next");

  // Skips exactly what is left of the contest by the servers' clock, since the fishing above takes
  // a varying time.
  Skip((Pond().Contest.Value()->WillCloseAt - ServerNow()).TotalSeconds());
  WaitFor("Pond Fishing Widget/Collect");
  Pass(1);
  Picture("pond-reward");
  // Worked out while the reward is still there, before Collect is touched.
  auto fame = Me().FamePoint.Value() + Pond().Reward->RewardFame();
  Touch("Collect");
  WaitForAnswer("PondFishingContestRewardCollectReq");
  WaitUntil([] { return State() == UIState::Normal; });
  EXPECT_EQ(Me().FamePoint.Value(), fame);
  Pass(1);
  TapWater();
  WaitFor("Pond Fishing Widget/NonReward/Time");
  Pass(1);
  Picture("pond-waiting");
  // Between two contests the screen shows a waiting time instead of the button. Two minutes are
  // enough for it to pass.
  Skip(120);
  WaitFor("Pond Fishing Widget/ButtonOn");
  Pass(1);
  Touch("ButtonOn");
  // A player who has stayed at the water is invited to fish again.
  WaitUntil([] { return IsWritten("Touch the water to fish"); });
  EXPECT_TRUE(Find("ButtonAuto"));
}

TEST_F(PondContest, OfTheFestivalHasAPlaceForTheGuest) {
  // Has to be set before Arrive builds the town. No join is sent in this test, so the player must
  // be in the contest from the start.
  situation = "Festival";
  Arrive();
  EXPECT_EQ(Pond().JoinState.Value(), Joined);
}

TEST_F(PondContest, TheRodFishesOnByItselfAfterALostFish) {
  Arrive(R"({"Player": {"TicketList": {"+": [{"TicketRef": 3003, "Count": 5}]}},
      "Town": {"PondFishingContest": {"WillNextOpenAt": "now"}}})");
  NetworkHelper::SendPondFishingContestOpen();
  GoToThePond();
  Touch("ButtonAuto");
  WaitFor("Pond Fishing HP Widget");
  // This condition also acts: at each poll it pulls the tension up to 100 until the line snaps.
  // The cast gives null in any other state, and then only the text is looked for.
  WaitUntil([] {
    auto fishing = std::dynamic_pointer_cast<UIStatePondFishing>(UIManager::Instance().GetUIStateBase());
    if (fishing) fishing->tension = 100;
    return IsWritten("The line has snapped.");
  });
  // The second cast comes without another touch, which is what automatic fishing has to do after a
  // lost fish.
  WaitForAnswer("PondFishingPlayBeginReq", 2);
  auto isOn = [] { return Find("Floating Pond Message")->GetComponent<FloatingPondMessage>()->isAutoMode; };
  EXPECT_TRUE(isOn());

  // Automatic fishing ends if the servers refuse a cast.
  WaitUntil([] { return Pond().HasMyRecord(); }, 90);
  servers->Misbehave("PondFishingPlayBeginReq", {.Result = 8});  // NotOpened
  WaitForAnswer("PondFishingPlayBeginReq", 3);
  WaitUntil([&] { return !isOn(); });
}

TEST_F(PondContest, OfANeighbourIsFoundInThePaperVisitedAndJoined) {
  Arrive(R"({"NeighbourTown": {"PondFishingContest": {"WillCloseAt": "now+00:30:00", "PlayerList": [
      {"PlayerId": 5, "Rank": 1, "Nickname": "Pike", "FishSizeList": [1500]}]}}})");
  // A misbehaviour that is set up once strikes one request. The paper is refused here, and asking
  // again later on works.
  servers->Misbehave("PondFishingContestPaperReq", {.Result = 1});
  Open(1);
  WaitForAnswer("PondFishingContestPaperReq");
  Pass(1);
  // Taking the complaints also clears them, so the refusal of the tokens further down is again
  // counted as one.
  EXPECT_EQ(TakeComplaints().size(), 1u);
  Open(0);
  Touch("Tabs/2");
  Pass(1);
  Picture("pond-skill");
  // The delay keeps the request on its way while the screen is opened anew. The new screen must
  // know that the box is being opened, or the player could ask for it twice.
  servers->Misbehave("FishingGradeRewardCollectReq", {.Delay = 4});
  Touch("RandomBox");
  Pass(1);
  Open(2);
  EXPECT_FALSE(Find("Grade/RandomBox")->GetComponent<TButtonEnabler>()->enableButton) << "it is being opened";
  WaitForAnswer("FishingGradeRewardCollectReq");
  Pass(2);
  Picture("pond-skill-rewarded");
  EXPECT_EQ(TextOf("Grade/RandomBox/Count"), "0");
  Touch("Tabs/1");
  WaitUntil([] { return IsWritten("Marlow"); });  // the client has asked for the list again
  Pass(1);
  Picture("pond-paper");
  Touch("Visit");
  WaitForAnswer("TownLoadFinishedReq", 2);
  WaitUntil([] { return State() == UIState::Normal; });

  // The count and the time of its last change are set together, so that waiting time from before
  // does not bring a token too early.
  Me().PondFishing->SetTokenCount(0);
  Me().PondFishing->SetTokenLastUpdateAt(ServerNow());
  Open(0);
  WaitFor("Pond Fishing Widget/ButtonJoinOff");
  Pass(1);
  Picture("pond-no-token");
  EXPECT_FALSE(Find("Pond Fishing Widget/Tabs/1"));
  servers->Misbehave("PondFishingTokenAddNowReq", {.Result = 1});
  // The first round is refused and the second succeeds, so the purchase must still be possible
  // after a failure.
  for (int time = 1; time <= 2; time++) {
    Touch("JoinCount/Crystal");
    Touch("JoinCount/Crystal");  // the second touch, which spends the crystals
    WaitForAnswer("PondFishingTokenAddNowReq", time);
    Pass(1.5);
    if (time == 1) Open(0);  // the refusal has closed the screen
  }
  EXPECT_EQ(TakeComplaints().size(), 1u);
  Touch("ButtonJoin");
  WaitUntil([] { return Pond().JoinState.Value() == Joined; });
  Pass(3);
  Open(0);
  WaitFor("Pond Fishing Widget/Rank/Participants");
  Pass(1);
  Picture("pond-ranks");
  // Pike and the player hold two of the eight places, and the others are shown as free.
  EXPECT_TRUE(IsWritten("2/8") && IsWritten("This place is free"));
}

TEST_F(PondContest, ACatchFindsItsPlaceAndArrivesEvenWithoutThePanel) {
  Arrive(R"({"Town": {"PondFishingContest": {"WillNextOpenAt": "now"}}})");
  NetworkHelper::SendPondFishingContestOpen();
  WaitUntil([] { return Pond().JoinState.Value() == Joined; });
  auto* panel = WidgetManager::Instance().Show<PondFishingBestWidget>();
  Pass(1);
  // Places count from 0, and a catch finds the place of its equal: 500 among 900 and 500 gives 1.
  // A smaller one gets the last filled place of a short list, so 100 there also gives 1, but 3,
  // which is no place on the panel, once three heavier ones are listed.
  struct {
    std::vector<std::int32_t> sizes;
    std::int32_t size;
    int place;
  } cases[] = {{{}, 500, 0},         {{500}, 500, 0},           {{900, 500}, 500, 1},
               {{900, 500}, 100, 1}, {{900, 800, 700}, 700, 2}, {{900, 800, 700}, 600, 3}};
  for (const auto& [sizes, size, place] : cases) {
    Mine().FishSizeList = sizes;
    EXPECT_EQ(panel->CurrentRank(size), place) << size << " among " << sizes.size();
  }
  // A catch without a place still needs somewhere to fly to, so place 3 shares the target of the
  // last slot.
  EXPECT_EQ(panel->GetBestListTarget(3), panel->GetBestListTarget(2));

  std::vector<engine::Vector3> arrivals;
  // The handler notes where the fish is when its flight ends. It captures the pointer by value
  // because the local variable is gone by then.
  auto cast = [&] {
    auto* fish = FlyInEffect::Spawn<MagnetFish>("Magnet Fish");
    fish->value = 700;
    fish->SetFinalizeHandler([&arrivals, fish] { arrivals.push_back(fish->object->Position()); });
  };
  // Copied now, because the panel is destroyed before the second comparison. The last case above
  // leaves 900, 800 and 700 in the record, so a fish of 700 belongs to the third slot.
  engine::Vector3 third = panel->GetBestListTarget(2)->Position();
  cast();
  Pass(2);
  cast();
  Pass(0.7);
  // The second fish is in the air when its target disappears. It must still finish, though not
  // near the slot, and it must not stay on the screen.
  panel->object->Destroy();
  Pass(0.5);
  ASSERT_EQ(arrivals.size(), 2u);
  EXPECT_LT(engine::Distance(arrivals[0], third), 95);
  EXPECT_GT(engine::Distance(arrivals[1], third), 95);
  EXPECT_FALSE(Find("Magnet Fish"));
}

}  // namespace
