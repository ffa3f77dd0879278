#include "engine/widgets/scroll/ScrollView.h"
#include "game/characters/CharacterHelper.h"
#include "game/characters/PlayerCharacter.h"
#include "game/core/config/GameSetting.h"
#include "game/core/jobs/JobHelper.h"
#include "game/data/DataManager.h"
#include "game/data/people/MasterData.h"
#include "game/data/player/MyAvatarData.h"
#include "game/jobs/UIJobs.h"
#include "game/npc/agents/AgentData.h"
#include "game/npc/agents/NTAgentHelper.h"
#include "game/tutorial/CutsceneManager.h"
#include "game/tutorial/TopScreen.h"
#include "game/tutorial/TutorialBase.h"
#include "game/ui/framework/UIManager.h"
#include "game/ui/framework/WidgetManager.h"
#include "game/ui/screens/placing/PropSelectWidget.h"
#include "game/world/buildings/BuildingManager.h"
#include "game/world/buildings/HouseController.h"
#include "game/world/grid/GridSystem.h"
#include "sandbox/Json.h"
#include "schema/wire/Facility.h"
#include "schema/wire/Tutorial.h"
#include "tests/game/day/Pupil.h"
#include "tests/game/interaction/RefuseEverything.h"
#include "tests/support/AllActive.h"

#include <algorithm>
#include <cmath>
#include <initializer_list>
#include <memory>
#include <set>

using engine::Vector2;

namespace {

// Plays every lesson with trouble. Each time the lesson shows something new, all lists are scrolled to their end, a new
// level is celebrated, and the player is told of a new guild. The servers refuse almost every kind of request once. No
// lesson may get stuck or be put off, which the log would tell.
//
// Add each new lesson to one of these tests, with the player's data that it needs.
class TroubledLessons : public Pupil {
 protected:
  TroubledLessons() { situation = "Newcomer"; }

  struct Begin {
    Lesson After;
    int Level;
    std::string Player, Town;
  };

  void Take(const Begin& begin, std::initializer_list<Lesson> lessons, Line line = Line::current()) {
    EnterAfter(begin.After,
               fmt::format(R"("AvatarLevel": {{"Level": {0}, "RewardLevel": {0}}},
                              "AvatarMoney": {{"Coin": 3000, "Crystal": 200, "FreeCrystal": 200}}, {1})",
                           begin.Level, begin.Player),
               begin.Town);
    FollowThrough(lessons, line);
  }
  // Plays the lessons in the town that is already open.
  void FollowThrough(std::initializer_list<Lesson> lessons, Line line = Line::current()) {
    RefuseOnce();
    for (Lesson lesson : lessons) {
      met_.clear();
      Follow(lesson, line);
    }
    // Each celebration stays, or comes again, until the player has closed it.
    FollowUntil([this] { return levelsCelebrated >= celebrations_; }, line);
    for (const std::string& complaint : TakeComplaints()) {
      if (complaint.find("Result") == complaint.npos) ADD_FAILURE() << complaint;
    }
  }

  void Interfere() override {
    hasSeenMatch |= Find("IndividualRankingMatchWidget") != nullptr;
    // Makes trouble once for each thing that the lesson shows, and once when it shows nothing.
    if (!met_.insert(WhatIsShown()).second) return;
    for (auto* list : AllActive<engine::ScrollView>()) list->SetDragAmount(1, 1);
    celebrations_++;
    JobHelper::PushUI(false, UIJobs::LevelUp(Me().Level, 0, 0, 0, {}, {}, {}));
    JobHelper::PushUI(true, [] {
      UIManager::Instance().ChangeToGUIView("Association/GuildCreateSucccess Widget", GUIViewOption::Default);
    });
    Pass(0.5);
  }

  bool hasSeenMatch = false;

 private:
  void RefuseOnce() {
    auto refused = std::make_shared<std::set<std::string_view>>();
    servers->Misbehave([refused](const engine::thrift::RecordType& answer) -> sandbox::Mischief {
      // The requests that save the progress of lessons are not refused.
      bool isProgress = answer.ShortName().starts_with("TutorialSave");
      return isProgress || !refused->insert(answer.ShortName()).second ? sandbox::Mischief() : RefuseEverything(answer);
    });
  }

  std::set<std::string> met_;
  int celebrations_ = 0;
};

TEST_F(TroubledLessons, OfTheVillage) {
  Take({.Level = 1, .Player = R"("NicknameChangeCount": 0)"}, {
                                                                  GreetJames,
                                                                  MeetWiz,
                                                                  HarvestCrop,
                                                                  SeedCrop,
                                                                  BuyFarm,
                                                                  ChangeName,
                                                                  Quest,
                                                              });
}

TEST_F(TroubledLessons, OfTheWorkshops) {
  Take({.After = Quest,
        .Level = 2,
        .Player = R"("Silo": {"SiloItemList": [{"SiloItemRef": 20101, "SiloItemCount": 20}]}, "BoardOrderItemList": [
            {"SlotNo": 1, "State": "Normal", "SpecialOrder": false, "MaterialList": [{"ItemRef": 52001, "Count": 9}]},
            {"SlotNo": 2, "State": "Normal", "SpecialOrder": false, "MaterialList": [{"ItemRef": 20101, "Count": 2}]}])"},
       {
           BuyBakery,
           ProduceBread,
           OrderBoard,
       });
}

// The wardrobe comes after nine other kinds of furniture, and the stall's free place after fifteen wares. A tree stands
// at the edge of the ranch's place.
TEST_F(TroubledLessons, OfTheHouse) {
  std::string furniture, wares;
  for (int kind = 1; kind <= 9; kind++)
    furniture += fmt::format(R"({{"FurnitureRef": 4000{}, "ItemCount": 1}}, )", kind);
  for (int slot = 1; slot <= 15; slot++) {
    wares += fmt::format(R"({}{{"SlotNo": {}, "StuffRef": 20101, "Count": 1, "Price": 7, "SellingState": "Selling",
                            "AdvertState": "None"}})",
                         slot > 1 ? "," : "", slot);
  }
  Take({.After = OrderBoard,
        .Level = 6,
        .Player = fmt::format(R"("Furniture": {{"FurnitureItemList": [{}{{"FurnitureRef": 80002, "ItemCount": 1}}]}},
            "Barn": {{"BarnItemList": [{{"BarnItemRef": 55001, "BarnItemCount": 4}},
                                       {{"BarnItemRef": 55002, "BarnItemCount": 4}}]}})",
                              furniture),
        .Town = fmt::format(R"("RoadShop": {{"Capacity": 16, "RoadShopItemList": [{}]}},
            "TreeList": [{{"TreeNo": 1, "TreeRef": 20001, "TownRef": 1, "Pos": {{"X": -2, "Y": 12}},
                          "State": "Growing", "FruitAt": "now+05:00:00", "RemainCount": 6}}])",
                            wares)},
       {
           FieldDeco,
           House,
           WildObject,
           Equipment,
           RoadShop,
           OpenInvitationCodeWidget,
           BuyRanch,
       });
  EXPECT_EQ(servers->CountOf("DecoItemAddReq"), 2);
}

TEST_F(TroubledLessons, OfTheRanch) {
  Take({.After = BuyRanch,
        .Level = 6,
        .Player = R"("Silo": {"SiloItemList": [{"SiloItemRef": 50003, "SiloItemCount": 4},
                                               {"SiloItemRef": 20101, "SiloItemCount": 3}]})",
        .Town = R"("RanchList": [{"RanchNo": 1, "RanchRef": 1008, "TownRef": 1, "Pos": {"X": 1, "Y": 13},
                                  "Direction": "South", "State": "WaitForBuild", "BuildAt": "now",
                                  "LivestockList": []}])"},
       {
           BuyLivestock,
           ProduceFeed,
           FeedLivestock,
           ProduceMilk,
           GatherMilk,
       });
  EXPECT_EQ(Me().GetStuffCount(52002), 3);
}

TEST_F(TroubledLessons, OfTheWilds) {
  Take({.After = GatherMilk,
        .Level = 14,
        .Player = R"("FieldPoint": 40, "Barn": {"BarnItemList": [{"BarnItemRef": 55001, "BarnItemCount": 4},
            {"BarnItemRef": 55002, "BarnItemCount": 4}, {"BarnItemRef": 55003, "BarnItemCount": 2}]})"},
       {
           SiteOpen,
           Fishing,
           Boat,
           PondFishing,
           Animal,
           RailroadCrossing,
           Guild,
           Puzzle,
       });
}

class OddMoments : public Pupil {
 protected:
  OddMoments() { situation = "Newcomer"; }
  ~OddMoments() override { GameSetting::Instance().Tutorial = true; }

  // Does the same as EnterAfter(), but no lesson begins until LetLessonsBegin() is called.
  void EnterInPeace(Lesson lesson, const std::string& player, const std::string& town = "") {
    GameSetting::Instance().Tutorial = false;
    EnterAfter(lesson, player, town);
    Pass(10);
  }
  static void LetLessonsBegin() {
    GameSetting::Instance().Tutorial = true;
    CutsceneManager::Instance().StartNextTutorial();
  }
};

constexpr const char* kBaker = R"("AvatarLevel": {"Level": 2, "RewardLevel": 2}, "AvatarMoney": {"Coin": 120})";
constexpr const char* kCartwright = R"("AvatarLevel": {"Level": 4, "RewardLevel": 4}, "AvatarMoney": {"Coin": 60},
    "Barn": {"BarnItemList": [{"BarnItemRef": 55002, "BarnItemCount": 1}]})";

// The player sits on a swing, on a bench or at a drum when the lesson begins.
class Seats : public OddMoments, public testing::WithParamInterface<InstanceID> {};

TEST_P(Seats, AreLeftForALesson) {
  EnterInPeace(Quest, kBaker, R"("FacilityList": [
      {"FacilityNo": 1, "FacilityRef": 33001, "TownRef": 1, "Pos": {"X": -10, "Y": -16}, "Direction": "South", "State": "Normal"},
      {"FacilityNo": 2, "FacilityRef": 33002, "TownRef": 1, "Pos": {"X": -14, "Y": -16}, "Direction": "South", "State": "Normal"}],
      "FieldDecoList": [{"FieldDecoNo": 1, "ArtifactRef": 41106, "TownRef": 1, "Pos": {"X": -6, "Y": -16}, "Direction": "South"}])");
  engine::Ref<engine::SceneObject> seat = Find(GetParam());
  WalkUpTo(seat.Get());
  Tap(Aim(seat.Get()));
  WaitUntil([] { return CharacterHelper::IsPropDetachableState(Player().GetCurrentCharacterState()); });
  Look("seated");
  LetLessonsBegin();
  Follow(BuyBakery);
  EXPECT_FALSE(Player().occupyingProp);
}

INSTANTIATE_TEST_SUITE_P(OddMoments, Seats,
                         testing::Values(InstanceID{IdentifierType::Facility, 1},
                                         InstanceID{IdentifierType::Facility, 2},
                                         InstanceID{IdentifierType::FieldDeco, 1}));

// The lesson takes place outdoors, but the player is about to enter a house.
TEST_F(OddMoments, BeginOnTheWayToADoor) {
  EnterInPeace(Quest, kBaker);
  engine::SceneObject* house = BuildingManager::Instance().FindHouse()->GetSceneObject();
  WalkTo({house->Position().x, house->Position().z - 12});
  TurnTo(house->Position());
  PressAt(Aim(house));
  Touch("BuildingEnter");
  LetLessonsBegin();
  Follow(BuyBakery);
  EXPECT_TRUE(DataManager::Instance().IsOutdoor());
}

// The second touch, after the menu has closed, stops the player for a moment on the long way to the door.
TEST_F(OddMoments, LeadThroughADoorThatIsTouchedTwice) {
  EnterAfter(OrderBoard, kCartwright);
  Follow(FieldDeco);
  FollowUntil([] { return engine::Finger::FindReachable("BuildingEnter") != nullptr; });
  Pass(1);
  Vector2 enter = PointOf(Find("BuildingEnter"));
  finger.Tap(enter);
  Pass(0.26);
  finger.Tap(enter);
  Follow(House);
  EXPECT_EQ(servers->CountOf("DecoItemAddReq"), 1);
}

constexpr const char* kRancher = R"("AvatarLevel": {"Level": 6, "RewardLevel": 6}, "AvatarMoney": {"Coin": 2000})";
constexpr const char* kNewRanch = R"("RanchList": [{"RanchNo": 1, "RanchRef": 1008, "TownRef": 1,
    "Pos": {"X": 1, "Y": 13}, "Direction": "South", "State": "WaitForBuild", "BuildAt": "now+00:10:00"}])";

// The player touches the hammer at the moment when the ranch is finished and the lesson begins.
TEST_F(OddMoments, BeginUnderAQuickFinger) {
  EnterAfter(BuyRanch, kRancher, kNewRanch);
  ExpectFree();
  Vector2 hammer = PointOf(Find("FieldDeco"));
  Skip(600);
  WaitUntil([] { return CutsceneManager::Instance().IsPlaying(); });
  finger.Tap(hammer);
  Follow(BuyLivestock);
}

// The only button of a growing crop's screen spends crystals. The lesson must not need it.
TEST_F(OddMoments, BeginWhileThePlayerLooksAtACrop) {
  EnterInPeace(Quest, kBaker, R"("FarmList": {"FarmNo=1": {"CropRef": 50003, "GrowAt": "now+05:00:00"}})");
  engine::Ref<engine::SceneObject> plot = Find(InstanceID{IdentifierType::Farm, 1});
  WalkUpTo(plot.Get());
  Tap(plot.Get());
  WaitFor("Crop Info Widget");
  LetLessonsBegin();
  Follow(BuyBakery);
  EXPECT_EQ(servers->CountOf("FarmCropFinishNowReq"), 0);
}

// Closing a celebration within its first second removes the mark from the water.
TEST_F(OddMoments, MarkTheWaterAgain) {
  EnterAfter(GatherMilk, R"("AvatarLevel": {"Level": 7, "RewardLevel": 7})");
  FollowUntil([] { return Find("FX_TargetFishingA01") != nullptr; });
  UIManager::Instance().DeselectObject();
  Follow(Fishing);
  EXPECT_EQ(servers->CountOf("FishingReq"), 1);
}

// The hand disappears after some minutes. It must come back when the player touches the screen.
TEST_F(OddMoments, ShowAgainWhatToDo) {
  EnterAfter(Quest, kBaker);
  auto showsHand = [] { return Find("Finger Widget") != nullptr; };
  FollowUntil([&] { return Find("PropSelect Widget") && showsHand(); });
  Pass(300);
  EXPECT_FALSE(showsHand());
  finger.Tap({640, 600});
  WaitUntil(showsHand, 3);
  Follow(BuyBakery);
}

// The ranch is finished while the player writes in the chat, and then looks through the catalogue. The lesson must not
// begin under those screens.
TEST_F(OddMoments, LetThePlayerFinish) {
  EnterAfter(BuyRanch, kRancher, kNewRanch);
  Touch("RSafe/Chat");
  Skip(600);
  Pass(5);
  EXPECT_TRUE(Find("ChatInput/Input"));
  Press("FieldDeco");
  Press("PropSelect Widget/Tabs/0");
  Look("catalogue");
  EXPECT_FALSE(CutsceneManager::Instance().IsPlaying());
  // The lesson must not begin either while the player is placing something.
  Vector2 card = PointOf(Shown<PropSelectWidget>().FindSlot(1009));
  finger.Press(card);
  finger.Move(card + Vector2(0, 120));
  finger.Move({640, 360});
  finger.Release();
  Pass(5);
  Look("in-hand");
  EXPECT_EQ(UIManager::Instance().GetCurrentState(), UIState::PlaceOutdoor);
  EXPECT_FALSE(CutsceneManager::Instance().IsPlaying());
  Press("MoveOutdoor Widget/Cancel");
  if (Find("PropSelect Widget")) Press("PropSelect Widget/Close");
  Follow(BuyLivestock);
  EXPECT_EQ(DataManager::Instance().Livestocks.size(), 3u);
}

// The seed menu that is open in town must not hide what the lesson shows.
TEST_F(OddMoments, BeginWhileThePlayerChoosesASeed) {
  EnterAfter(BuyRanch, kRancher, fmt::format(R"({}, "FarmList": {{"FarmNo=1": {{"CropRef": 0}}}})", kNewRanch));
  engine::Ref<engine::SceneObject> plot = Find(InstanceID{IdentifierType::Farm, 1});
  WalkUpTo(plot.Get());
  Tap(plot.Get());
  WaitFor("Crop Seed Widget");
  Skip(600);
  Follow(BuyLivestock);
}

// A lesson that becomes due while the player writes in the chat must not take the line away.
TEST_F(OddMoments, LetThePlayerWrite) {
  EnterInPeace(Elf, R"("AvatarLevel": {"Level": 15, "RewardLevel": 15})");
  Touch("RSafe/Chat");
  Pass(0.5);
  Touch("ChatInput/Input");
  Type("Who has");
  GameSetting::Instance().Tutorial = true;
  Pass(10);
  EXPECT_TRUE(Find("ChatInput/Input"));
  for (int times = 0; times < 2; times++) PressBack();  // leaves the line, then the chat
  Follow(MultiTown);
}

// Nor must it take away a visitor's question.
TEST_F(OddMoments, LetThePlayerAnswerAVisitor) {
  EnterInPeace(Elf, R"("AvatarLevel": {"Level": 15, "RewardLevel": 15})");
  servers->Notify(*sandbox::MakeRecord(sandbox::TypeNamed("OneToOneChatChangeNoti"), sandbox::Json::parse(R"({
      "OneToOneChatChangeList": [{"OneToOneChatChangePropose": {
          "ProposerId": 7, "Nickname": "Tansy", "ProposeExpireAt": "2040-01-01T00:00:00"}}]})")));
  GameSetting::Instance().Tutorial = true;
  Pass(10);
  Press("OneToOneNoti Widget/Deny");
  Follow(MultiTown);
  EXPECT_EQ(servers->CountOf("OneToOneChatProposeReplyReq"), 1);
}

// In the middle of a dialogue at the stall, the shop opens because the player lacks crystals.
TEST_F(OddMoments, GoOnWhenTheShopTakesOver) {
  EnterAfter(Equipment, R"("AvatarLevel": {"Level": 5, "RewardLevel": 5})");
  FollowUntil([] { return Find("RoadShop Widget") && Find("Dialog Widget"); });
  UIManager::Instance().ShowDiamondShopWidget();
  Press("NewAllShop Widget/Close");
  Follow(RoadShop);
}

// A player who closes the stall during the talk has not seen yet how to sell.
TEST_F(OddMoments, LeadBackToTheStall) {
  EnterAfter(Equipment, R"("AvatarLevel": {"Level": 5, "RewardLevel": 5})");
  FollowUntil([] { return Find("RoadShop Widget") && Find("Dialog Widget"); });
  Press("RoadShop Widget/Close");
  FollowUntil([] { return Find("RoadShopSell Widget/Sale") || IsOver(RoadShop); });
  EXPECT_FALSE(IsOver(RoadShop));
  Follow(RoadShop);
}

// The teacher and the player must not stand inside a ranch, nor on the same place.
TEST_F(OddMoments, MeetBesideWhatIsBuilt) {
  EnterAfter(Quest, kBaker, R"("RanchList": [{"RanchNo": 1, "RanchRef": 1008, "TownRef": 1,
      "Pos": {"X": -14, "Y": 13}, "Direction": "South", "State": "Normal", "LivestockList": []}])");
  WaitFor("Dialog Widget");
  Look("talk");
  Vector2 teacher = NTAgentHelper::GetAgent(TutorialBase::NpcRefID_Wiz)->character->currentPosition;
  engine::Vector3 yard = Find(InstanceID{IdentifierType::Ranch, 1})->Position();
  for (Vector2 place : {teacher, Player().currentPosition}) {
    EXPECT_GT(std::max(std::abs(place.x - yard.x), std::abs(place.y - yard.z)), 2.9f) << place.x << ", " << place.y;
  }
  EXPECT_GT(engine::Distance(teacher, Player().currentPosition), 1);
  Follow(BuyBakery);
}

// A player who cancels the placement is shown again what to do.
TEST_F(OddMoments, TakeBackWhatIsHeld) {
  EnterAfter(Quest, kBaker);
  FollowUntil([] { return Find("MoveOutdoor Widget/Cancel") != nullptr; });
  Press("MoveOutdoor Widget/Cancel");
  EXPECT_FALSE(Find("MoveOutdoor Widget/Cancel"));
  Follow(BuyBakery);
}

// The bakery is finished but not opened yet, because the player had no crystals to speed it up.
TEST_F(OddMoments, UnwrapTheBakery) {
  EnterAfter(BuyBakery, R"("AvatarLevel": {"Level": 2, "RewardLevel": 2},
                           "Silo": {"SiloItemList": [{"SiloItemRef": 20101, "SiloItemCount": 20}]})",
             R"("FactoryList": {"+": [{"FactoryNo": 2, "FactoryRef": 1012, "TownRef": 1, "Pos": {"X": -9, "Y": 6},
                                       "Direction": "South", "State": "WaitForBuild", "BuildAt": "now", "Capacity": 2}]})");
  Follow(ProduceBread);
  EXPECT_EQ(servers->CountOf("FactoryProductAddReq"), 1);
}

// The player touches the hammer while the HUD's buttons are being hidden for the first dialogue. The lesson waits, and
// the catalogue can still be closed.
TEST_F(OddMoments, LeaveTheCatalogue) {
  EnterInPeace(Elf, R"("AvatarLevel": {"Level": 15, "RewardLevel": 15})");
  Vector2 hammer = PointOf(Find("FieldDeco"));
  LetLessonsBegin();
  WaitFor("Dialog Widget");
  finger.Tap(hammer);
  WaitFor("PropSelect Widget");
  Touch("Dialog Widget/PageButtons/2_End");
  Pass(40);
  Press("PropSelect Widget/Close");
  Pass(1);
  EXPECT_FALSE(Find("PropSelect Widget"));
  Follow(MultiTown);
}

// The corn for the feed still grows, and the player has no crystals to speed anything up.
TEST_F(OddMoments, WaitForWhatTheCowsNeed) {
  EnterAfter(
      BuyLivestock,
      R"("AvatarLevel": {"Level": 6, "RewardLevel": 6}, "AvatarMoney": {"Coin": 0, "Crystal": 0, "FreeCrystal": 0},
                "Silo": {"SiloItemList": [{"SiloItemRef": 20101, "SiloItemCount": 3}]})",
      R"("RanchList": [{"RanchNo": 1, "RanchRef": 1008, "TownRef": 1, "Pos": {"X": 1, "Y": 13},
                               "Direction": "South", "State": "Normal", "LivestockList": [
                                   {"LivestockNo": 1, "LivestockRef": 5955, "ProduceAt": "0001-01-01", "RanchNo": 1}]}])");
  Pass(10);
  ExpectFree();
  EXPECT_FALSE(IsOver(ProduceFeed));

  // A player who signs in while the lesson still waits sees all buttons.
  SignInAgain();
  Pass(10);
  Look("all-buttons");
  EXPECT_TRUE(Find("Header/LoginEvent"));
}

// The player has just enough seeds for the lesson's recipe or order. The lesson must not use them up.
struct Scarcity {
  int Before, Level;  // the last finished lesson, and the player's level
  const char *Silo, *Player;
};
class LastSeeds : public OddMoments, public testing::WithParamInterface<Scarcity> {};

TEST_P(LastSeeds, AreLeftToSow) {
  const Scarcity& scarcity = GetParam();
  EnterAfter(
      static_cast<Lesson>(scarcity.Before),
      fmt::format(R"("AvatarLevel": {{"Level": {0}, "RewardLevel": {0}}}, "Silo": {{"SiloItemList": [{1}]}}, {2})",
                  scarcity.Level, scarcity.Silo, scarcity.Player),
      R"("FarmList": {"FarmNo=1": {"CropRef": 0}, "FarmNo=2": {"CropRef": 0}},
                "FactoryList": {"+": [{"FactoryNo": 2, "FactoryRef": 1012, "TownRef": 1, "Pos": {"X": -9, "Y": 6},
                                       "Direction": "South", "State": "Normal", "Capacity": 2}]},
                "RanchList": [{"RanchNo": 1, "RanchRef": 1008, "TownRef": 1, "Pos": {"X": 1, "Y": 13}, "Direction": "South",
                               "State": "Normal", "LivestockList": [
                                   {"LivestockNo": 1, "LivestockRef": 5955, "ProduceAt": "0001-01-01", "RanchNo": 1}]}])");
  Pass(20);
  ExpectFree();
  EXPECT_EQ(Me().Tutorial->State(), Kivra::TutorialState::Add) << "it waits";
}

constexpr const char* kCrystals = R"("AvatarMoney": {"Crystal": 20, "FreeCrystal": 20})";
INSTANTIATE_TEST_SUITE_P(OddMoments, LastSeeds,
                         testing::Values(Scarcity{3080, 2, R"({"SiloItemRef": 20101, "SiloItemCount": 3})", kCrystals},
                                         Scarcity{3090, 2, R"({"SiloItemRef": 20101, "SiloItemCount": 2})",
                                                  R"("BoardOrderItemList": [
                        {"SlotNo": 1, "State": "Normal", "SpecialOrder": false,
                         "MaterialList": [{"ItemRef": 20101, "Count": 2}]}])"},
                                         Scarcity{3210, 6, R"({"SiloItemRef": 50003, "SiloItemCount": 2},
                                         {"SiloItemRef": 20101, "SiloItemCount": 3})",
                                                  kCrystals}));

// A player who cannot feed the cows gets other lessons after a while. The cows' lessons come back when there is corn.
TEST_F(OddMoments, GoOnWithoutTheCows) {
  EnterAfter(BuyLivestock, R"("AvatarLevel": {"Level": 7, "RewardLevel": 7},
                 "AvatarMoney": {"Coin": 0, "Crystal": 20, "FreeCrystal": 20},
                 "Silo": {"SiloItemList": [{"SiloItemRef": 20101, "SiloItemCount": 3}]})",
             R"("FarmList": {"FarmNo=1": {"CropRef": 50003, "GrowAt": "now+00:30:00"},
                             "FarmNo=2": {"CropRef": 50003, "GrowAt": "now+00:30:00"}},
                "RanchList": [{"RanchNo": 1, "RanchRef": 1008, "TownRef": 1, "Pos": {"X": 1, "Y": 13},
                               "Direction": "South", "State": "Normal", "LivestockList": [
                                   {"LivestockNo": 1, "LivestockRef": 5955, "ProduceAt": "0001-01-01", "RanchNo": 1}]}])");
  Pass(10);
  ExpectFree();
  Pass(300);
  auto isLearning = [] { return CutsceneManager::Instance().IsPlaying(); };
  WaitUntil(isLearning);
  Follow(Fishing);
  EXPECT_FALSE(IsOver(ProduceFeed));
  ExpectFree();
  SignInAgain();
  Skip(1800);
  std::vector<engine::Ref<engine::SceneObject>> corn;
  for (int no : {1, 2}) corn.emplace_back(Find(InstanceID{IdentifierType::Farm, no}));
  WalkUpTo(corn[0].Get());
  Harvest(50003, corn);
  WaitUntil(isLearning);
  Follow(ProduceFeed);
  Follow(FeedLivestock);
  SignInAgain();
  EXPECT_EQ(Me().Tutorial->TutorialRef(), Fishing);
  EXPECT_TRUE(IsOver(FeedLivestock));
}

// The player visits twice for a few minutes. The second visit begins at the place where the first one ended.
TEST_F(OddMoments, GoOnForWhoNeverStaysLong) {
  EnterAfter(BuyLivestock, R"("AvatarLevel": {"Level": 7, "RewardLevel": 7}, "AvatarMoney": {"Coin": 0})");
  for (int visit = 0; visit < 2; visit++) {
    Pass(130);
    WalkTo({-2, -20});
    Vector2 place = Player().currentPosition;
    EXPECT_EQ(Me().Tutorial->TutorialRef(), ProduceFeed);
    SignInAgain();
    EXPECT_LT(engine::Distance(Player().currentPosition, place), 1);
  }
  WaitUntil([] { return Me().Tutorial->TutorialRef() == Fishing && CutsceneManager::Instance().IsPlaying(); }, 100);
  Follow(Fishing);
}

// When two screens have the same depth, the latest one is on top, whatever their names are.
TEST_F(OddMoments, LeaveTheLatestScreenToThePlayer) {
  EnterInPeace(Quest, kBaker);
  std::string screens[] = {"Account Widget", "Language Widget"};
  for (int turn = 0; turn < 2; turn++) {
    for (const std::string& screen : screens) {
      WidgetManager::Instance().Show(screen);
      Pass(1);
      EXPECT_EQ(TopScreen::Find(), WidgetManager::Instance().Find(screen)) << screen;
    }
    for (const std::string& screen : screens) WidgetManager::Instance().Hide(screen);
    Pass(1);
    std::swap(screens[0], screens[1]);
  }
}

// The lesson repeats the same steps for each plot. It must not be mistaken for a lesson that is stuck.
TEST_F(OddMoments, BuyManyPlotsInARow) {
  EnterAfter(SeedCrop, R"("AvatarLevel": {"Level": 12, "RewardLevel": 12}, "AvatarMoney": {"Coin": 3000})");
  Follow(BuyFarm);
  EXPECT_EQ(DataManager::Instance().Farms.size(), 20u);
}

// The cart takes two minutes to build, and the player does not speed it up.
TEST_F(OddMoments, FindTheCartThatIsBuilt) {
  EnterAfter(OrderBoard, kCartwright);
  FollowUntil([] { return Find("UnderConstruction Widget") != nullptr; });
  Pass(130);
  Look("built");
  Follow(FieldDeco);
  EXPECT_EQ(DataManager::Instance().GetFacilityCount(50012, Kivra::FacilityState::Normal, 1), 1);
}

// After something was placed outdoors, the buttons for what is held indoors must still work.
TEST_F(OddMoments, GiveBackTheWardrobe) {
  EnterAfter(OrderBoard, kCartwright);
  Follow(FieldDeco);
  FollowUntil([] { return Find("MoveIndoor Widget/Cancel") != nullptr; });
  Press("MoveIndoor Widget/Cancel");
  EXPECT_FALSE(Find("MoveIndoor Widget/Cancel"));
  FollowUntil([this] { return servers->CountOf("DecoItemAddReq") == 1; });
  Pass(1);
  GridPos stand = Player().CurrentGridPos();
  EXPECT_TRUE(GridSystem::Instance().IsWalkable(false, stand.gridX, stand.gridY)) << "the wardrobe encloses the player";
  Follow(House);
}

// The buttons for what is held stay in memory when they close. They must not keep this lesson away.
TEST_F(OddMoments, BringAStarToWhoHasHeldSomething) {
  EnterInPeace(Animal, R"("AvatarLevel": {"Level": 12, "RewardLevel": 12})");
  Press("FieldDeco");
  Press("PropSelect Widget/Tabs/0");
  Vector2 card = PointOf(Shown<PropSelectWidget>().FindSlot(1009));
  finger.Press(card);
  finger.Move(card + Vector2(0, 120));
  finger.Move({640, 360});
  finger.Release();
  Press("MoveOutdoor Widget/Cancel");
  if (Find("PropSelect Widget")) Press("PropSelect Widget/Close");
  LetLessonsBegin();
  Follow(StarSeedCrop);
  EXPECT_FALSE(IsOver(RailroadCrossing));
}

// The room has no two free cells side by side.
TEST_F(OddMoments, LeaveAFullRoomAsItIs) {
  std::string pieces;
  for (int cell = 0; cell < 25; cell += 2) {
    pieces += fmt::format(R"({}{{"ItemNo": {}, "ItemRef": 40003, "Pos": {{"X": {}, "Y": {}, "Z": 0}},
                             "Direction": "South", "TownRef": 1}})",
                          cell > 0 ? ", " : "", cell + 1, cell % 5 - 2, cell / 5 - 2);
  }
  EnterAfter(FieldDeco, R"("AvatarLevel": {"Level": 4, "RewardLevel": 4})",
             fmt::format(R"("House": {{"HouseRef=1": {{"DecoItemList": [{}]}}}})", pieces));
  Follow(House);
  EXPECT_EQ(servers->CountOf("DecoItemAddReq"), 0);
  ExpectFree();
}

// The star seed is the last but one in the seed menu.
TEST_F(TroubledLessons, OfGoodCompany) {
  Take({.After = Puzzle, .Level = 16, .Player = R"("TicketList": [{"TicketRef": 7000, "Count": 3, "CreatedAt": "now"}],
            "Silo": {"SiloItemList": [
                {"SiloItemRef": 50100, "SiloItemCount": 1}, {"SiloItemRef": 20101, "SiloItemCount": 5},
                {"SiloItemRef": 50001, "SiloItemCount": 5}, {"SiloItemRef": 50003, "SiloItemCount": 5}]},
            "AvatarMasterList": [
                {"MasterId": 1, "Name": "Hollis", "masterType": "MasterFree", "Rarity": 1, "Element": "Wood", "Level": 2,
                 "Vit": 30, "LastRefreshVitAt": "now", "MountingsList": [100026, 2, 110001, 111001],
                 "SkillList": [2001], "Attr_1": 9, "Attr_2": 7, "Attr_3": 8, "Attr_4": 10, "Attr_5": 6, "Attr_6": 5}])"},
       {
           Master,
           StarSeedCrop,
           PetReal,
           Elf,
           MultiTown,
           Packing,
           GardenPartyInfo,
       });
  EXPECT_EQ(servers->CountOf("FarmCropCollectReq"), 2) << "the star, which was refused once";
  EXPECT_TRUE(Me().MasterData->List[0]->IsWorking());
}

TEST_F(TroubledLessons, OfTheMatch) {
  situation = "Village";
  Enter(R"({"Operators": {"Visitors": 0}, "Player": {"Tutorials": [
      {"TutorialRef": 4102, "State": "Closed"}, {"TutorialRef": 4104, "State": "Closed"},
      {"TutorialRef": 3310, "State": "Closed"}, {"TutorialRef": 3440, "State": "Closed"}]}})");
  // Nothing is drawn here, so the player's marker appears as if the player were out of sight. It would cover the person
  // they talk to.
  Find("Avatar Locator Widget")->SetActive(false);
  FollowThrough({IndividualRanking});
  EXPECT_TRUE(hasSeenMatch);
}

}  // namespace
