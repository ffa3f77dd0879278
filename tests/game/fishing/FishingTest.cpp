/*
 * Plays whole fishing scenes in a running town: each test patches the account or town data,
 * enters, casts, and then waits for character states, server answers and messages. GoToTheRiver
 * has to come first, because it loads the town and sets the water cell that Water, TapWater and
 * ThrowFloat rely on. River casts use the player's fishingrod and the fishes of FishManager, while
 * pond casts use pondFishingrod and pondFishes. Taps are computed through the main camera, so the
 * player and the camera must be in place before a tap.
 */
#include "engine/render/camera/Camera.h"
#include "engine/scene/SceneObject.h"
#include "game/characters/AvatarManager.h"
#include "game/characters/CharacterHelper.h"
#include "game/characters/PlayerCharacter.h"
#include "game/characters/camera/CameraController.h"
#include "game/characters/props/Fishingrod.h"
#include "game/characters/states/BasicStates.h"
#include "game/characters/states/PondFishingStates.h"
#include "game/core/GameManager.h"
#include "game/data/avatar/AvatarMoneyData.h"
#include "game/data/player/MyAvatarData.h"
#include "game/data/player/StorageStuffData.h"
#include "game/data/player/StorageTicketData.h"
#include "game/design/BlueprintStorage.h"
#include "game/interaction/UIStateBase.h"
#include "game/interaction/fishing/UIStatePondFishing.h"
#include "game/net/requests/PondFishingRequests.h"
#include "game/ui/framework/UIManager.h"
#include "game/ui/framework/views/floating/FloatingPondMessage.h"
#include "game/world/CachedSceneObjects.h"
#include "game/world/fish/FishControllers.h"
#include "game/world/fish/FishManager.h"
#include "game/world/fish/WildFishManager.h"
#include "game/world/grid/GridSystem.h"
#include "schema/design/Fish.h"
#include "schema/wire/Fish.h"
#include "schema/wire/Login.h"
#include "tests/support/game/PlayedTown.h"

namespace {

using enum E_CHARACTER_STATE;

class Fishing : public PlayedTown {
 protected:
  // The float's number is repeated as text in the JSON patches and is also the name of its button,
  // so all of these must change together.
  static constexpr int kCorkFloat = 57001, kFillet = 56001;
  // The null empties the net, and the "+" adds two floats to the barn's list instead of replacing
  // it. Two floats are enough for two casts.
  static constexpr auto kEmptyNetAndFloats =
      R"({"Player": {"AvatarLevel": {"Level": 8}, "FishKeepnet": null,
          "Barn": {"BarnItemList": {"+": [{"BarnItemRef": 57001, "BarnItemCount": 2}]}}}})";

  // Counts river fish only. Pond fish are in pondFishes and need a check of their own.
  static int FishAtCorks() { return FishManager::Instance().fishes.Count(); }
  // The grid's Y becomes the world's Z, and the height is fixed at -0.5.
  static engine::Vector3 Water() { return {static_cast<float>(spot.gridX), -0.5f, static_cast<float>(spot.gridY)}; }

  void GoToTheRiver(const std::string& patch) {
    Enter(patch);
    WaitForAnswer("TownLoadFinishedReq");
    Pass(1);
    // A missing cell counts as river too, so the search below stops at the edge of the grid
    // instead of running on.
    auto isRiver = [] {
      const Grid* cell = GridSystem::Instance().GetGrid(true, spot);
      return !cell || cell->TestGridAttribute(GridAttributes::MatRiver);
    };
    // The search goes towards smaller X, and the spot is then moved two cells further in. If the
    // first river cell were at X = -20, the spot would be -22 and the player would stand at -17,
    // three cells before the bank.
    for (spot = GridPos(0, -16); !isRiver();) spot.gridX--;
    spot.gridX -= 2;
    StandAt({Water().x + 5, Water().z});
  }

  // The second part of the place is the world's Z. The camera is flushed after it gets its target,
  // because a tap computed from a camera that is still elsewhere would land on the wrong point.
  void StandAt(engine::Vector2 place) {
    Player().SetPosition(place);
    Player().ForceUpdatePhysics();
    GameManager::Scene->CameraController->SetLookAtTarget(Player().object);
    GameManager::Scene->CameraController->FlushCamera();
    Pass(2);
  }

  void TapWater() { Tap(GameManager::Scene->MainCamera()->WorldToScreen(Water()).XY()); }

  // The tap opens the choice of floats, where the button is named after the item's number. The
  // target effect is looked up only when the drag begins, so its position is the current one.
  void ThrowFloat() {
    TapWater();
    engine::SceneObject* button = WaitFor(std::to_string(kCorkFloat));
    Pass(2);
    Picture("floats");
    Drag(button, GameManager::Scene->MainCamera()->WorldToScreen(WaitFor("FX_TargetFishingA01")->Position()).XY(), 0.6);
  }

  // The default argument is evaluated where the helper is called, so a wait that fails can be
  // reported with the line of the test and not with this one.
  void WaitForState(E_CHARACTER_STATE state, Line line = Line::current()) {
    WaitUntil([state] { return Player().GetCurrentCharacterState() == state; }, kPatience, line);
  }

  // Free means three things at once: the basic screen is back, no tool is in hand and no river
  // fish is left. Tests in the pond that care about its fish wait for pondFishes separately.
  void WaitUntilFree(Line line = Line::current()) {
    WaitUntil([] { return UIManager::Instance().IsBasicState() && !Player().GetEquippedTool() && FishAtCorks() == 0; },
              kPatience, line);
  }

  // Static, so that Water and the lambdas without a capture can read it. It is valid only after
  // GoToTheRiver.
  static inline GridPos spot;
};

TEST_F(Fishing, WhoLosesTheRodIsFree) {
  GoToTheRiver(kEmptyNetAndFloats);
  ThrowFloat();
  WaitForState(FISHING_HOLD);
  // The rod is taken away directly, without a change of state, so the fishing has to notice the
  // loss and end by itself.
  CharacterHelper::UnequipTool(&Player(), false);
  WaitUntilFree();
}

TEST_F(Fishing, AFloatBringsAFishWhichIsShownAndCleaned) {
  GoToTheRiver(kEmptyNetAndFloats);
  // Remembered because the check at the end is for an increase, not for a fixed number.
  auto fillets = Me().Stuff->FindItemByRefID(kFillet);
  ThrowFloat();
  WaitForState(FISHING_HOLD);
  // One of the two floats is used up and the fish is already in the net while the player still
  // waits for a bite. What follows only shows a result that is settled.
  EXPECT_EQ(Me().Stuff->FindItemByRefID(kCorkFloat), 1);
  ASSERT_EQ(Me().Keepnet.size(), 1u);
  WaitUntil([] { return Player().fishingrod->CanFishTimeStart(); });
  Pass(2);
  Picture("circling");
  EXPECT_EQ(FishAtCorks(), 3);
  // The sum is 9.5. The 2 taken off is the Pass(2) above, so changing that pause means changing
  // this number.
  EXPECT_NEAR(std::stod(TextOf("fish/progress")), 4.7 + 3.8 + 3 - 2, 0.1);
  // The fish on the line must be the one that was granted, not just one of the three that circle.
  EXPECT_EQ(Player().fishingrod->targetFish->modelID, Me().Keepnet[0]->FishRef());

  // The states are awaited one after another, so the test also fixes their order.
  for (auto state : {FISHING_SHAKE, FISHING_FIGHT, FISHING_LOOPING, FISHING_STRIKE, FISHING_NICE}) WaitForState(state);
  Pass(2);
  Picture("caught");
  EXPECT_EQ(FishAtCorks(), 1);
  WaitFor("FilletButton");
  Pass(5);
  Picture("result");
  // Several seconds after the catch the player still shows the fish, since only the button ends
  // this state.
  EXPECT_EQ(Player().GetCurrentCharacterState(), FISHING_NICE);

  Touch("FilletButton");
  WaitUntilFree();
  EXPECT_TRUE(Me().Keepnet.empty());
  EXPECT_GT(Me().Stuff->FindItemByRefID(kFillet), fillets);

  // The next cast gets the same rod from the pool. A player who is called away while landing the fish still has it in
  // the net.
  Pass(2);
  ThrowFloat();
  WaitForState(FISHING_LOOPING);
  // The fish was granted at the cast, so breaking off here loses the animation but not the catch.
  Player().ChangeState(std::make_shared<CharacterStateIdle>());
  WaitUntilFree();
  EXPECT_EQ(Me().Keepnet.size(), 1u);
}

TEST_F(Fishing, SevenFloatsTakeTwoPagesWithTheNextLevelsFirst) {
  GoToTheRiver(R"({"Player": {"AvatarLevel": {"Level": 27, "RewardLevel": 27}, "FishKeepnet": null}})");
  TapWater();
  WaitFor("57007/Lock");
  Pass(2);
  Picture("many-floats");
  // The first page holds 57007, still locked, and 57002. The lowest float, 57001, is on the second
  // page, and each end of the list lacks the arrow that would lead beyond it.
  EXPECT_FALSE(Find(std::to_string(kCorkFloat)) || Find("Fishing Rod Widget/Prev"));
  Touch("Fishing Rod Widget/Next");
  EXPECT_TRUE(Find(std::to_string(kCorkFloat)));
  EXPECT_FALSE(Find("57007") || Find("Fishing Rod Widget/Next"));
  Touch("Fishing Rod Widget/Prev");
  EXPECT_TRUE(Find("57002"));
}

TEST_F(Fishing, AFullNetLeadsToItsFishWhichGoesIntoTheAquarium) {
  // FishKeepnet is not patched here, so the net keeps the fish that the account starts with and
  // the tap leads to a message instead of the floats.
  GoToTheRiver(R"({"Player": {"AvatarLevel": {"Level": 8}}})");
  TapWater();
  WaitFor("MSG_FishNetFull");
  Pass(1);
  Picture("net-full");
  Touch("Fishing Message Widget/Yes");
  WaitFor("AquariumButton");
  Pass(1);
  EXPECT_EQ(TextOf("FishInfo/Name"), "Moon trout");
  EXPECT_EQ(TextOf("Fee/Value"), "9 / h");
  EXPECT_EQ(TextOf("LevelBar"), "0.64 / 2 kg");
  Touch("AquariumButton");
  WaitForAnswer("AquariumFishAddReq");
  // One transfer is enough to leave the net empty.
  EXPECT_TRUE(Me().Keepnet.empty());
}

TEST_F(Fishing, AFullTankIsToldWhenThePlayerIsFree) {
  GoToTheRiver(R"({"Player": {"AvatarLevel": {"Level": 8}}})");
  TapWater();
  Touch("Fishing Message Widget/Yes");
  WaitFor("AquariumButton");
  Pass(1);
  constexpr int kFull = 16;
  // The refusal arrives after 3, while the profile is open. Pass(4) outlasts that delay, so the
  // profile still being there shows that the message waits, and it appears only after PressBack.
  servers->Misbehave("AquariumFishAddReq", {.Result = kFull, .Delay = 3});
  Touch("AquariumButton");
  Touch("Profile/ForeFrame");
  Pass(4);
  EXPECT_TRUE(Find("MySocialInfoWidget"));
  PressBack();
  WaitFor("MSG_AquariumFull");
}

TEST_F(Fishing, AFishThatWasNotGrantedGetsAway) {
  GoToTheRiver(kEmptyNetAndFloats);
  ThrowFloat();
  WaitForState(FISHING_HOLD);
  // Zero stands for a cast without a granted fish. It is set during the hold, before the bite
  // would use it.
  Player().fishingrod->targetFishRefID = 0;
  WaitForState(FISHING_CANCEL);
  // WaitUntilFree is not used, because this test asks only that the throwing state is over, not
  // that the basic screen is back.
  WaitUntil([] { return !Player().GetEquippedTool() && FishAtCorks() == 0; });
  EXPECT_NE(UIManager::Instance().GetCurrentState(), UIState::FishingFloatThrow);
}

TEST_F(Fishing, AFishThatCannotBeShownDoesNotHoldThePlayer) {
  GoToTheRiver(R"({"Town": {"PondFishingContest": {"WillCloseAt": "now+00:10:00"}}, "Player": {"FishKeepnet": null,
      "Barn": {"BarnItemList": {"+": [{"BarnItemRef": 57001, "BarnItemCount": 2}]}}}})");
  // The new name is set on every fish after the town has loaded, so whichever fish the servers
  // choose, it cannot be shown.
  for (const auto& [id, fish] : Designs().Fish->Records()) fish->SetName("Fish_Lost");
  auto isFree = [] { return UIManager::Instance().IsBasicState() && !Player().GetEquippedTool(); };
  ThrowFloat();
  WaitForAnswer("FishingReq");
  WaitUntil(isFree);
  // The same is tried in the pond, which has its own rod and its own requests. The player must get
  // free there as well.
  StandAt({-80, -46});
  Tap(GameManager::Scene->MainCamera()->WorldToScreen({-80, -0.5f, -51}).XY());
  WaitForAnswer("PondFishingPlayEndReq");
  WaitUntil(isFree);
  EXPECT_FALSE(TakeComplaints().empty());
}

TEST_F(Fishing, ARefusedCastPutsTheRodAwayAndAMissingFloatIsPaidInCrystals) {
  GoToTheRiver(R"({"Player": {"AvatarLevel": {"Level": 8}, "FishKeepnet": null}})");
  auto crystals = Me().Money->Crystal();
  // Only one answer is spoiled, as the second cast below goes through.
  servers->Misbehave("FishingReq", {.Result = static_cast<int>(Kivra::FishResult::BadAvatarLevel)});
  ThrowFloat();
  Pass(1);
  Picture("float-for-crystals");
  // The payment has to be touched twice before the request is sent.
  for (int asked = 0; asked < 2; ++asked) Touch("CrystalPayment Widget/Crystal");
  WaitForAnswer("FishingReq");
  WaitUntilFree();
  EXPECT_FALSE(Find("FX_FishingSpot"));
  EXPECT_EQ(TakeComplaints().size(), 1u);

  Pass(2);
  ThrowFloat();
  WaitForState(FISHING_HOLD);
  // Compared with the balance from before both casts. The second cast reaches the hold without
  // another touch on a payment.
  EXPECT_LT(Me().Money->Crystal(), crystals);
}

TEST_F(Fishing, AnErrorInPlaceOfTheFishPutsTheRodAway) {
  GoToTheRiver(kEmptyNetAndFloats);
  // Here the answer is of another type altogether, not a fish answer with a bad result, so the
  // code that waits for the fish gets nothing it can read.
  servers->Misbehave("FishingReq", {.Instead = std::make_shared<Kivra::ErrorAck>()});
  ThrowFloat();
  WaitForAnswer("FishingReq");
  WaitUntilFree();
  EXPECT_EQ(TakeComplaints().size(), 1u);
}

TEST_F(Fishing, ThePondLetsThePlayerGoWhenNoFishIsGrantedOrTheReelIsLeftAlone) {
  GoToTheRiver(R"({"Town": {"PondFishingContest": {"WillCloseAt": "now+00:10:00"}}})");
  auto cast = [this] { Tap(GameManager::Scene->MainCamera()->WorldToScreen({-80, -0.5f, -51}).XY()); };
  // The player opens a screen on the way to the water. It stays open, and the player does not fish.
  StandAt({-80, -41});
  // The water at Z = -51 is ten units from here, which leaves time to open the ranking while the
  // player walks. The later casts start from five units.
  cast();
  Touch("Header/Ranking");
  Pass(5);
  EXPECT_EQ(UIManager::Instance().GetCurrentState(), UIState::GUIView);
  PressBack();
  StandAt({-80, -46});
  const sandbox::Mischief error{.Instead = std::make_shared<Kivra::ErrorAck>()}, notOpened{.Result = 8};
  int casts = 0;
  for (const auto& answer : {error, notOpened}) {
    servers->Misbehave("PondFishingPlayBeginReq", answer);
    cast();
    // The count makes the second round wait for the second answer. Without it, the first one would
    // satisfy the wait at once.
    WaitForAnswer("PondFishingPlayBeginReq", ++casts);
    WaitUntilFree();
    Pass(3);
    EXPECT_FALSE(Find("FX_FishingSpot") || Find("Pond Fishing Reel Widget"));
    // Only the error is complained about and brings up a system message, which must be closed
    // before the next cast. The plain refusal passes quietly.
    EXPECT_EQ(TakeComplaints().empty(), !answer.Instead);
    if (answer.Instead) Touch("System Message Widget/Yes");
    Pass(1);
  }
  // No play was begun, so none may be reported as ended.
  EXPECT_EQ(servers->CountOf("PondFishingPlayEndReq"), 0);

  cast();
  WaitFor("Pond Fishing HP Widget");
  WaitForAnswer("PondFishingPlayEndReq");
  WaitUntilFree();
  // WaitUntilFree does not look at pond fish, so their removal is awaited here.
  WaitUntil([] { return FishManager::Instance().pondFishes.Count() == 0; });

  // In automatic fishing, the fish is landed without a touch.
  Pass(2);
  // The player has no ticket for this, so the servers are made to refuse the result, which the game accepts silently.
  servers->Misbehave("PondFishingPlayEndReq", {.Result = 8});
  // The test keeps its own pointer, because the result is read after the UI has left this state.
  auto attempt = std::make_shared<UIStatePondFishing>(nullptr, engine::Vector3(-80, -0.5f, -51), false, true);
  UIManager::Instance().ChangeState(attempt);
  WaitUntil([] { return UIManager::Instance().IsBasicState(); }, 90);
  EXPECT_TRUE(attempt->GetIsCatched());
}

TEST_F(Fishing, APondFishIsFoughtWithTheReelAndLanded) {
  GoToTheRiver(kEmptyNetAndFloats);
  Player().SetAngle(270);
  Player().ChangeState(std::make_shared<CharacterStatePondFishingCast>());
  WaitForState(POND_FISHING_HOLD);
  engine::Ref<PondFishingrod> rod = Player().pondFishingrod;
  ASSERT_TRUE(rod);
  // The rod is worked directly from here on, without the screen or the servers, so that each state
  // of the fish can be forced in turn.
  rod->DropCork(Water(), nullptr);
  rod->AttachFishObject(15000, Water() + engine::Vector3(0, 0, 3));
  WaitUntil([&] { return rod->IsFishAround(); });
  // The wheel does nothing until the fish has bitten, even when the fish is already near.
  EXPECT_FALSE(rod->CanPressWheel());
  rod->pondFishController->ChangeState(std::make_shared<PondFishStateBite>(false));
  WaitUntil([&] { return rod->CanPressWheel(); });
  rod->PressWheel();
  WaitForState(POND_FISHING_PULL);
  rod->pondFishController->ChangeState(std::make_shared<PondFishStateNotResist>());
  WaitForState(POND_FISHING_RELEASE);
  EXPECT_EQ(rod->GetFishState(), E_POND_FISH_STATE::RESIST);
  WaitForState(POND_FISHING_PULL);
  // The player stands at the larger X, so a growing X means that the cork was pulled in.
  EXPECT_GT(rod->GetCorkPosition().x, Water().x + 0.2f);

  // The flag is shared with the callback, which stays valid even if the character's state outlives
  // this scope.
  auto hasEnded = std::make_shared<bool>();
  // The weight is in grams: 1500 is shown as 1.5 kg.
  Player().ChangeState(std::make_shared<CharacterStatePondFishingCatch>(
      15000, 1500, Water(), [hasEnded] { *hasEnded = true; }, nullptr));
  WaitUntil([] { return IsWritten("Practice carp of 1.5 kg!"); });
  WaitUntil([&] { return *hasEnded; });
  EXPECT_FALSE(Player().GetEquippedTool());
  EXPECT_EQ(FishManager::Instance().pondFishes.Count(), 0);
}

TEST_F(Fishing, InAContestTheLineSnapsUnlessTheReelRestsWhileTheFishResists) {
  GoToTheRiver(R"({"Town": {"PondFishingContest": {"WillCloseAt": "now+00:10:00"}}})");
  StandAt({-80, -46});
  auto hook = [this] {
    Tap(GameManager::Scene->MainCamera()->WorldToScreen({-80, -0.5f, -51}).XY());
    WaitFor("Pond Fishing HP Widget");
    Pass(1);
    return PointOf(WaitFor("Pond Fishing Reel Widget/Base"));
  };
  // The rod may be gone once the fight is over, so it is checked before it is asked.
  auto isFighting = [] { return Player().pondFishingrod && Player().pondFishingrod->CanPressWheel(); };

  // The reel is held without a rest, which is what snaps the line. The loss is still reported to
  // the servers.
  finger.Press(hook());
  WaitUntil([] { return IsWritten("The line has snapped."); });
  finger.Release();
  WaitForAnswer("PondFishingPlayEndReq");
  WaitUntilFree();
  Pass(3);

  engine::Vector2 reel = hook();
  bool isHeld = false;
  for (int step = 0; step < 600 && isFighting(); step++) {
    bool isCalm = Player().pondFishingrod->GetFishState() != E_POND_FISH_STATE::RESIST;
    // The exchange returns the former state of the finger, so it is pressed or released only on a
    // change. If it is held and the fish starts to resist, true meets false and the finger lets
    // go.
    if (std::exchange(isHeld, isCalm) != isCalm) isCalm ? finger.Press(reel) : finger.Release();
    Pass(0.1);
    if (step == 50) Picture("reeling");
  }
  // The fight can end while the fish is calm, and then the finger is still down.
  if (isHeld) finger.Release();
  WaitUntil([] { return IsWritten("Old carp of 2.4 kg"); });
  // The second answer, as the first one belongs to the snapped line.
  WaitForAnswer("PondFishingPlayEndReq", 2);
  WaitUntilFree();
}

TEST_F(Fishing, TheRodFishesByItselfUntilItIsStoppedOrTheTicketsAreGone) {
  GoToTheRiver(R"({"Player": {"TicketList": {"+": [{"TicketRef": 3003, "Count": 2}]}},
      "Town": {"PondFishingContest": {"WillNextOpenAt": "now"}}})");
  auto tickets = [] { return Me().Ticket->GetCount(3003); };
  // The floating message must be on the screen, because the result of Find is used unchecked.
  auto goesOn = [] { return Find("Floating Pond Message")->GetComponent<FloatingPondMessage>()->isAutoMode; };
  auto hasFish = [] { return FishManager::Instance().pondFishes.Count() > 0; };
  NetworkHelper::SendPondFishingContestOpen();
  StandAt({-80, -44});
  WaitFor("ButtonAuto");
  Pass(1);
  Picture("by-itself");

  // Walking elsewhere ends the automatic fishing.
  Touch("ButtonAuto");
  WaitUntil([] { return !Player().IsArrived(false); });  // until the player walks or fishes
  EXPECT_TRUE(goesOn());
  Tap(GridPos(-82, -43));
  WaitUntil([&] { return !goesOn(); });
  Pass(3);
  EXPECT_TRUE(UIManager::Instance().IsBasicState());
  // Opening a screen before the character arrives also ends it.
  StandAt({-80, -44});
  WaitFor("ButtonAuto");
  Touch("ButtonAuto");
  Touch("Header/Ranking");
  WaitUntil([&] { return !goesOn(); });
  PressBack();
  Pass(1);

  Touch("ButtonAuto");
  WaitForState(POND_FISHING_HOLD);
  Pass(2);
  Picture("by-itself-fishing");
  EXPECT_FALSE(Find("Pond Fishing Reel Widget/Base"));
  WaitUntil([&] { return servers->CountOf("PondFishingPlayEndReq") == 1; }, 90);
  // The next cast starts without a touch, and one of the two tickets has been spent.
  WaitForState(POND_FISHING_CAST);
  EXPECT_EQ(tickets(), 1);

  // With a fish in the pond the cast is surely under way, so the stop comes in its middle.
  WaitUntil(hasFish);
  Touch("ButtonAuto");
  WaitUntilFree();
  EXPECT_FALSE(goesOn());
  EXPECT_EQ(servers->CountOf("PondFishingPlayEndReq"), 1) << "a cast that was stopped costs nothing";

  Touch("ButtonAuto");
  // When the tickets are used up, the store opens and offers more.
  WaitUntil([&] { return tickets() == 0 && IsWritten("Patient rod 5"); }, 90);
  PressBack();
  WaitUntilFree();
  EXPECT_FALSE(goesOn());
  EXPECT_EQ(TextOf("ButtonAuto/Label"), "0");
  // Without a ticket the button leads to the store again and must not start the automatic fishing.
  Touch("ButtonAuto");
  WaitUntil([] { return IsWritten("Patient rod 5"); });
  EXPECT_FALSE(goesOn() || UIManager::Instance().GetCurrentState() == UIState::PondFishing);
}

TEST_F(Fishing, WildFlocksPassByAndScatterNearATouch) {
  GoToTheRiver("");
  WildFishManager& wild = WildFishManager::Instance();
  using enum Kivra::Blueprint::FishHabitat;
  WaitUntil([&] { return wild.flocks.size() == 2; });
  // Both calls must leave the number of flocks at two, since the flocks already there have not
  // come far enough to make room for new ones.
  for (auto habitat : {River, Sea}) wild.TryGenerateFishFlock(habitat);
  Pass(1);
  ASSERT_EQ(wild.flocks.size(), 2u) << "these are not half way yet";
  auto flock = wild.flocks[0];
  InstanceID leader = flock->fishes.at(0);
  engine::Vector3 place = wild.Ctrls.Find(leader)->Object->object->Position();
  // Thirteen units above the leader is too far to scare it. The same call at the leader's own
  // place removes the whole flock.
  wild.Dismiss(place + engine::Vector3::Up() * 13);
  Pass(2.5);
  ASSERT_TRUE(wild.Ctrls.Find(leader));
  wild.Dismiss(place);
  Pass(2.5);
  EXPECT_FALSE(wild.Ctrls.Find(leader));
  EXPECT_TRUE(flock->fishes.empty());
}

}  // namespace
