// Faults that the monkey test has found.

#include "engine/platform/device/Window.h"
#include "game/characters/pets/PetHouseController.h"
#include "game/characters/pets/PetHouseManager.h"
#include "game/core/GameManager.h"
#include "game/core/SceneTransitions.h"
#include "game/data/DataManager.h"
#include "game/data/avatar/AvatarStatData.h"
#include "game/data/pets/ElfPetData.h"
#include "game/data/player/MyAvatarData.h"
#include "game/data/town/buildings/AquariumData.h"
#include "game/data/town/buildings/InteriorData.h"
#include "game/net/requests/AquariumRequests.h"
#include "game/net/requests/BarnRequests.h"
#include "game/net/requests/ChatRequests.h"
#include "game/net/requests/PetRequests.h"
#include "game/net/requests/SessionRequests.h"
#include "game/services/rewards/AssetChangesetManager.h"
#include "game/ui/framework/UIManager.h"
#include "game/ui/screens/masters/MasterChoosers.h"
#include "game/ui/screens/pets/PetDetailWidget.h"
#include "game/ui/screens/settings/WalletLink.h"
#include "schema/wire/Fish.h"
#include "schema/wire/Level.h"
#include "schema/wire/Login.h"
#include "tests/game/strain/Monkey.h"

#include <gmock/gmock.h>

namespace {

using MonkeysFinds = Monkey;

// Many answers return the player to walking when they are handled, and may arrive at any time during a journey.
TEST_F(MonkeysFinds, ALateAnswerDoesNotKeepTheCurtainDown) {
  ArriveInAHurry();
  // Each round sets out from where the last one ended, so the moments fall on journeys in both
  // directions.
  for (double seconds : {0.1, 0.8, 1.2, 1.6}) {
    bool wasAtHome = DataManager::Instance().IsInMyTown();
    int arrivals = servers->CountOf("TownLoadFinishedReq");
    wasAtHome ? SceneHelper::LeaveTownToAllianceTown() : SceneHelper::LeaveTown(Me().HomeTownID, false);
    Pass(seconds);
    // Stands in for the late answer, which would change the state in the same way.
    UIManager::Instance().ChangeToBasicState();
    Pass(14);
    // Stops the test here, because the next round can only set out once this journey is over.
    ASSERT_FALSE(SceneHelper::FindSceneTransition()) << seconds;
    EXPECT_NE(DataManager::Instance().IsInMyTown(), wasAtHome) << seconds;
    EXPECT_EQ(UIManager::Instance().GetCurrentState(), UIState::Normal) << seconds;
    // Exactly one arrival more: the disturbed journey has to end, and must not be made twice.
    EXPECT_EQ(servers->CountOf("TownLoadFinishedReq"), arrivals + 1) << seconds;
  }
}

TEST_F(MonkeysFinds, TheGuildsAndNeighboursPlotsAreNotHarvestedAsThePlayersOwn) {
  ArriveInAHurry();
  // Without this, the missing button in the other towns would prove nothing.
  ASSERT_TRUE(Find("Collect/FarmCrop"));
  SceneHelper::LeaveTown(Sandbox::kNeighbour, true);
  WaitForAnswer("TownLoadFinishedReq", 2);
  Pass(3);
  EXPECT_FALSE(Find("Collect/FarmCrop")) << "in his house";
  SceneHelper::LeaveTownToAllianceTown();
  WaitForAnswer("TownLoadFinishedReq", 3);
  Pass(3);
  EXPECT_FALSE(Find("Collect/FarmCrop")) << "on the guild's land";
  // Back home the button must return and still work. The arrivals are counted from the sign-in on,
  // so this one is the fourth.
  Touch("H/MyTown");
  WaitForAnswer("TownLoadFinishedReq", 4);
  Touch("Collect/FarmCrop");
  WaitFor("MultiCollect Widget");
}

TEST_F(MonkeysFinds, AnOfferOfTheWalletCanBeLeftAgain) {
  ArriveInAHurry();
  WalletLink::Offer("");
  Touch("Message Widget/Yes");
  Touch("Connect/Back");
  Pass(1);
  EXPECT_TRUE(IsWalkingAtHome());
  Touch("Main HUD Widget/Edit");  // succeeds only if nothing covers the screen
}

TEST_F(MonkeysFinds, AChooserThatTookTheMasterListsPlaceCanBeLeft) {
  ArriveInAHurry();
  UIManager::Instance().ChangeToGUIView(MasterListWidget::kID, GUIViewOption::Default);
  Pass(1);
  // Opens the details of the pets that follow nobody, on top of the list of masters. From there
  // the chooser takes the list's place, and the way back must not depend on the list still being
  // there.
  for (const auto& [id, elf] : Me().ElfPetDic) {
    if (!elf->IsFollowTarget()) PetDetailWidget::Open(elf);
  }
  Touch("Leader/Nobody");
  Pass(2);
  ASSERT_EQ(UIManager::Instance().CurrentViewWidgetID(), MasterChooseElfWidget::kID);
  // Allows two steps back at most and stops as soon as the player walks at home. The comma keeps
  // the pause inside the loop, so each screen has time to close.
  for (int screens = 2; screens > 0 && !IsWalkingAtHome(); screens--) PressBack(), Pass(2);
  EXPECT_TRUE(IsWalkingAtHome());
}

TEST_F(MonkeysFinds, MaintenanceOnAJourneyIsToldInFrontOfTheCurtain) {
  ArriveInAHurry();
  // Set before the departure, because the refusal has to meet the sign-in that belongs to the
  // journey.
  servers->Misbehave("DSAccountAuthReq", {.Result = static_cast<int>(Kivra::DSAccountAuthResult::BadServerStatus)});
  SceneHelper::LeaveTownToAllianceTown();
  Pass(6);
  EXPECT_FALSE(SceneHelper::FindSceneTransition());
  EXPECT_TRUE(Find("RestartServer Widget"));
  FindTheWayHome();
  // Both ends are accepted: the player is home again, or the game is closing.
  EXPECT_TRUE(IsWalkingAtHome() || engine::Window::IsEnding());
  engine::Window::Close();
}

TEST_F(MonkeysFinds, MaintenanceLeavesNothingOfTheTownBehind) {
  ArriveInAHurry();
  // Compared again after the return. Houses left behind would show up twice: as a count above 0
  // outside the town, and as too many once the town is built again.
  int houses = PetHouseManager::Instance().Ctrls.Count();
  servers->Misbehave("DSAccountAuthReq", {.Result = static_cast<int>(Kivra::DSAccountAuthResult::BadServerStatus)});
  SceneHelper::LeaveTownToAllianceTown();
  WaitFor("RestartServer Widget");
  Pass(1);
  Touch("RestartServer Widget/Yes");
  // The houses can only be counted as gone once the town's scene has been left.
  WaitUntil([] { return !GameManager::IsTownScene(); });
  EXPECT_EQ(PetHouseManager::Instance().Ctrls.Count(), 0);
  FindTheWayHome();
  EXPECT_TRUE(IsWalkingAtHome());
  EXPECT_EQ(PetHouseManager::Instance().Ctrls.Count(), houses);
}

TEST_F(MonkeysFinds, ASecondTapInHasteAsksForNothingMore) {
  Arrive();
  // Returns how many requests reached the servers when `ask` runs twice in a row. The delay of 1
  // second leaves the first request unanswered when the second is made, and the 3 seconds outlast
  // it.
  auto askTwice = [this](const char* name, const std::function<void()>& ask) {
    int before = servers->CountOf(name);
    servers->Misbehave(name, {.Delay = 1});
    ask(), ask();
    Pass(3);
    return servers->CountOf(name) - before;
  };
  auto follow = [] { NetworkHelper::SendElfPetFollowReq(2, ElfPetFollowTarget::Player, 0); };
  auto stay = [] { NetworkHelper::SendElfPetFollowReq(2, ElfPetFollowTarget::None, 0); };
  // Two equal requests for the same pet and target, the second made while the first is open, are
  // sent as one.
  EXPECT_EQ(askTwice("ElfFollowReq", follow), 1);
  // The player changes their mind each time, so all four requests are sent.
  EXPECT_EQ(askTwice("ElfFollowReq", [&] { stay(), follow(); }), 4);
  // Saying the same thing twice is still two messages, so equal chat requests are not merged.
  EXPECT_EQ(askTwice("ChatGroupSendReq", [] { NetworkHelper::SendChatGroupSend("Ha"); }), 2);
  // The time has changed meanwhile, so both requests are sent.
  EXPECT_EQ(askTwice("AvatarQueryTimeReq", NetworkHelper::SendServerTime), 2);
}

TEST_F(MonkeysFinds, OnTheWayIntoATownNothingIsAskedForTheLastOne) {
  Arrive();
  int asked = servers->CountOf("BarnItemGetReq");
  // The two delays stretch the gap between the towns, so that a request can be made at a known
  // point: after the goodbye, and again after the sign-in but before the new town has loaded.
  servers->Misbehave("TSAccountByeReq", {.Delay = 1});
  servers->Misbehave("TSAccountAuthReq", {.Delay = 2});
  SceneHelper::LeaveTownToAllianceTown();
  WaitForAnswer("TSAccountByeReq");
  NetworkHelper::SendBarnItemGet();
  WaitForAnswer("TSAccountAuthReq", 2);
  NetworkHelper::SendBarnItemGet();
  WaitForAnswer("TownLoadFinishedReq", 2);
  // Neither call may have reached the servers. The same call after the arrival is sent, which
  // shows that requests are held off just for the journey.
  EXPECT_EQ(servers->CountOf("BarnItemGetReq"), asked);
  NetworkHelper::SendBarnItemGet();
  WaitForAnswer("BarnItemGetReq", asked + 1);
}

TEST_F(MonkeysFinds, TheWayHomeGoesOnWhenTheTokensAreCounted) {
  ArriveInAHurry();
  servers->Misbehave("TSAccountAuthReq", {.Result = static_cast<int>(Kivra::TSAccountAuthResult::BadRevision)});
  SceneHelper::LeaveTownToAllianceTown();
  WaitFor("System Message Widget");
  // Set only when the first refusal is on the screen, so that this one meets the way home and not
  // the way out.
  servers->Misbehave("AvatarTownLoginVisitReq",
                     {.Result = static_cast<int>(Kivra::AvatarTownLoginVisitResult::SyncNFTData)});
  Touch("System Message Widget/Yes");
  WaitFor("SyncNFTDataMessageWidget");
  // Nothing is touched after the second message appears: the journey has to go on by itself.
  WaitUntil(IsWalkingAtHome, 60);
  EXPECT_EQ(TakeComplaints().size(), 2u) << "one for each refusal";
}

TEST_F(MonkeysFinds, MaintenanceOnTheWayHomeIsToldToo) {
  ArriveInAHurry();
  servers->Misbehave("AvatarTownLoginVisitReq",
                     {.Result = static_cast<int>(Kivra::AvatarTownLoginVisitResult::CannotCopyInvenFromBag)});
  SceneHelper::LeaveTownToAllianceTown();
  WaitFor("System Message Widget");
  // The visit was refused on the way out, and now the sign-in is refused on the way home.
  servers->Misbehave("DSAccountAuthReq", {.Result = static_cast<int>(Kivra::DSAccountAuthResult::BadServerStatus)});
  Touch("System Message Widget/Yes");
  Pass(2);
  // The second message has the same name as the first. The pause before it lets the first one
  // close, so this touch answers the new one.
  Touch("System Message Widget/Yes");
  WaitUntil([] { return !GameManager::IsTownScene() || engine::Window::IsEnding(); });
  engine::Window::Close();
  EXPECT_EQ(TakeComplaints().size(), 2u) << "one for each refusal";
}

TEST_F(MonkeysFinds, ThePlayerIsToldWhenTheServerHangsUp) {
  ArriveInAHurry();
  servers->HangUp();
  Touch("System Message Widget/Yes");
  WaitUntil([] { return !GameManager::IsTownScene(); });
  // One hang-up makes exactly one complaint, even though the player is led out of the town
  // afterwards.
  EXPECT_THAT(TakeComplaints(), testing::ElementsAre(testing::HasSubstr("Network_Disconnected")));
}

TEST_F(MonkeysFinds, WhoPlaysOnAnotherDeviceNowIsNotSignedInHereAgain) {
  ArriveInAHurry();
  // The notice has to come before the connection ends, so that the client knows the reason and
  // does not treat it as an ordinary loss.
  servers->Notify(Kivra::TSAccountSessionDuplicateNoti());
  servers->HangUp();
  WaitFor("System Message Widget");
  // Coming back to the window must not start a new sign-in. The one request counted below is from
  // the start of the test.
  engine::Window::TellFocus(true);
  Pass(5);
  EXPECT_TRUE(Find("System Message Widget"));
  EXPECT_EQ(servers->CountOf("TSAccountAuthReq"), 1);
  TakeComplaints();
}

TEST_F(MonkeysFinds, ExperienceThatOvertakesANewLevelIsShown) {
  ArriveInAHurry();
  Me().Stat->SetExp(0);  // the gauge never shows less than this
  auto& rewards = AssetChangesetManager::Instance();
  auto rise = std::make_shared<Kivra::AvatarLevelChangeBase>();
  rise->SetAvatarLevelChangeLevel(std::make_shared<Kivra::AvatarLevelChangeLevel>());
  rise->AvatarLevelChangeLevel()->SetNewLevel(Me().Level);
  rise->AvatarLevelChangeLevel()->SetNewExp(5);
  auto gain = std::make_shared<Kivra::AvatarLevelChangeExp>();
  gain->SetDeltaExp(3);

  // The new level is tied to this number and waits until it is released. The gain is queued with 0
  // instead, so it can overtake the level.
  std::int64_t flight = rewards.AssignFX();
  rewards.EnqueueLevelFX(Me().Level - 1, {rise}, flight);
  rewards.EnqueueExpFX(gain, Me().Level, 0);
  Pass(0.3);
  rewards.UnassignFX(flight);
  Pass(0.3);
  // The level brings 5 points and the gain 3 more: 5 + 3 = 8. If the level simply replaced what
  // was shown before, the gain would be lost and 5 would remain.
  EXPECT_EQ(Me().Stat->FxExp, 8);
}

TEST_F(MonkeysFinds, AFishIsLetGoOnce) {
  Arrive();
  UIManager::Instance().ChangeToGUIView("Aquarium Widget", GUIViewOption::Default);
  Pass(1);
  Touch("1/Button");
  Pass(1);
  // Keeps the release open long enough for more touches on the same button.
  servers->Misbehave("AquariumFishRemoveReq", {.Delay = 3});
  Touch("ReleaseView/Release");
  NetworkHelper::SendBarnItemGet();  // without another request between them, two equal requests would be sent as one
  Touch("ReleaseView/Release");
  WaitForAnswer("AquariumFishRemoveReq");
  NetworkHelper::SendBarnItemGet();
  Touch("ReleaseView/Release");
  Pass(5);
  EXPECT_EQ(servers->CountOf("AquariumFishRemoveReq"), 1);
  // The aquarium must be usable again once the release is over.
  EXPECT_FALSE(DataManager::Instance().GetBuilding<AquariumData>()->IsLocked());
}

TEST_F(MonkeysFinds, WhoseLineIsCutIsBroughtBackToWhatTheServersHaveDone) {
  auto& home = DataManager::Instance();
  // Fetches the list through the building each time, because signing in again brings new data. The
  // list is returned as a copy, so a fish taken from it stays valid.
  auto fishes = [&] { return home.GetBuilding<AquariumData>()->InteriorData->FishList; };
  Arrive();
  int arrivals = 1;
  // The line is cut once while the player stays at home and once while they are setting off for
  // the neighbour.
  std::function<void()> departures[] = {[] {}, [] { SceneHelper::LeaveTown(Sandbox::kNeighbour, false); }};
  for (auto& depart : departures) {
    auto fish = fishes().front();
    std::size_t left = fishes().size() - 1;
    // The servers carry out the sale, but the client never hears of it. After the new sign-in it
    // must show one fish fewer, as the servers do.
    servers->Misbehave("AquariumFishRemoveReq", {.IsCut = true});
    NetworkHelper::SendAquariumFishSell(fish->FishNo(), fish->FishRef(), nullptr);
    Pass(0.1);
    depart();
    WaitFor("System Message Widget/Yes");
    Pass(1);
    Touch("System Message Widget/Yes");
    // Each round adds one arrival to the first: the second in one round, the third in the next.
    WaitForAnswer("TownLoadFinishedReq", ++arrivals);
    EXPECT_EQ(fishes().size(), left);
    EXPECT_THAT(TakeComplaints(), testing::Each(testing::HasSubstr("Network_Disconnected")));
  }
}

}  // namespace
