/*
 * Plays the mission screen: progress and its mark, collecting one reward or all, steps, renewal
 * and the ways to a task. The tests set the missions' values in the JSON they enter with, act
 * mostly by touch, and compare the order of the list, the money and points, and how many requests
 * the servers received. Late and refused answers show that a reward is neither paid twice nor
 * asked for again. Open needs the button of the main view, so other screens must be closed before
 * it.
 */
#include "engine/render/materials/Texture.h"
#include "engine/widgets/TextureWidget.h"
#include "game/data/avatar/AvatarMoneyData.h"
#include "game/data/quests/MissionCenterData.h"
#include "game/design/BlueprintStorage.h"
#include "game/foundation/ServerTime.h"
#include "game/services/quests/QuestManager.h"
#include "game/ui/framework/WidgetManager.h"
#include "game/ui/framework/lists/UIReuseGrid.h"
#include "game/ui/screens/missions/MissionCenterWidget.h"
#include "game/ui/screens/missions/MissionDailySlot.h"
#include "schema/design/DailyMission.h"
#include "schema/text/Quest.h"
#include "schema/wire/DailyMission.h"
#include "tests/game/fields/PlayedFields.h"

#include <gmock/gmock.h>

namespace {

class Missions : public PlayedFields {
 protected:
  // One such request collects one mission, so its count tells how many missions the client tried
  // to collect.
  static constexpr const char* kCollect = "DailyMissionLineRewardCollectReq";

  void Open() {
    Touch("MissionCenter");
    WaitFor("Mission Center Widget/Inset");
    Pass(1);
  }
  // The result of Find is used unchecked, so the type must be one that the player has.
  static const Kivra::DailyMission& Of(std::string_view type) { return *Me().MissionData->Find(type); }
  // Returns the numbers of the missions in the list, from the first row on.
  static std::vector<int> Rows(const char* view) {
    std::vector<int> rows;
    engine::SceneObject* list = Find(std::string("View/") + view + "/Rows");
    // A list that is not in the scene gives the same empty result as a list without rows.
    if (!list) return rows;
    list->GetComponent<UIReuseGrid>()->ForEachItem<DailyMissionData>(
        [&](auto* row) { rows.push_back(row->DailyMissionRef->ID()); });
    return rows;
  }
};

TEST_F(Missions, AFinishedOneIsMarkedAndPaysAndItsPointsFillTheGauge) {
  // The crop of plot 12 is ripe, and mission 101 stands at 19, one harvest short of its end.
  EnterAt({8.5f, 12.5f}, R"({
      "Town": {"FarmList": {"FarmNo=12": {"CropRef": 50001, "GrowAt": "now-00:01:00"}}},
      "Player": {"DailyMission": {"DailyMission": {"MissionPoint": 0, "LineList": {
          "DailyMissionLineRef=101": {"LineState": "Opened", "LineValue": 19}}}}}})");
  EXPECT_FALSE(Find("MissionCenter/New"));
  Tap(Soil(12));
  Pass(1.5);
  Stroke(WaitFor("FarmHarvest"), {Soil(12)});
  Lift();
  WaitForAnswer("FarmCropCollectReq");
  Pass(4);
  EXPECT_TRUE(Find("MissionCenter/New"));

  Open();
  Picture("missions");
  // A finished mission whose reward is waiting goes to the front.
  EXPECT_EQ(Rows("1").front(), 101);
  EXPECT_EQ(TextOf("Total"), "0");
  // Kept before collecting, so that the check sees the reward alone and would notice if it were
  // paid twice.
  std::int32_t coins = Me().Money->Coin();
  servers->Misbehave(kCollect, {.Delay = 3});
  Touch("Collect");
  PressBack();
  Pass(0.5);
  Open();  // before the answer, when the reward could still be offered
  Pass(2);
  Picture("points-fly");
  Pass(3);
  EXPECT_EQ(Me().Money->Coin(), coins + 20);
  EXPECT_EQ(TextOf("Total"), "20");
  // Once paid, 101 moves from the front to behind 106, but stays before 107.
  EXPECT_EQ(Rows("1"), std::vector<int>({102, 103, 104, 105, 106, 101, 107}));
  Picture("step-reached");
  ExpectSameAfterSignIn();
}

TEST_F(Missions, AllThatAreFinishedAreCollectedAtOnceAndThenTheStep) {
  Enter(R"({"Player": {"DailyMission": {
      "DailyMission": {"MissionPoint": 0, "LineList": {"DailyMissionLineRef=102": {"LineValue": 5}}},
      "WeekMission": {"MissionPoint": 10, "LineList": {
          "DailyMissionLineRef=201": {"LineValue": 140}, "DailyMissionLineRef=202": {"LineValue": 35},
          "DailyMissionLineRef=207": {"LineValue": 3}}}}}})");
  Open();
  Touch("Tabs/2");
  Pass(0.5);
  // The three finished ones, 201, 202 and 207, come first in the order of their numbers, then the
  // unfinished ones.
  EXPECT_EQ(Rows("2"), std::vector<int>({201, 202, 207, 203, 204, 205, 206}));
  Picture("week");
  Hold(Find("Lines/3/BG_Off"), 1);
  Touch("GetAll");
  // "GetAll" sends a request for each finished mission, so three answers are due.
  WaitForAnswer(kCollect, 3);
  Pass(3);
  EXPECT_FALSE(Find("GetAll"));
  // The three missions bring 60 points together, on top of the 10 at the start.
  EXPECT_EQ(Of("WeekMission").MissionPoint(), 70);
  EXPECT_EQ(servers->CountOf(kCollect), 3);
  Picture("week-collected");

  std::int32_t hearts = Me().Money->Heart();
  for (const char* step : {"Lines/1/BG", "Lines/2/BG", "Lines/3/BG"}) {
    Touch(step);
    // The pause lets a step's reward be settled before the next step is touched.
    Pass(2);
  }
  EXPECT_EQ(Of("WeekMission").RewardedStepRef(), 3);
  EXPECT_EQ(Me().Money->Heart(), hearts + 6);
  // The third step is already paid. Touching it again must not send a fourth request.
  Touch("Lines/3/BG");
  Pass(1);
  EXPECT_EQ(servers->CountOf("DailyMissionStepRewardCollectReq"), 3);
  ExpectSameAfterSignIn();
}

TEST_F(Missions, CollectingAllEndsWithTheFirstRefusal) {
  Enter(R"({"Player": {"DailyMission": {"DailyMission": {"LineList": {
      "DailyMissionLineRef=102": {"LineValue": 5}, "DailyMissionLineRef=103": {"LineValue": 5}}}}}})");
  Open();
  // Two missions are finished, but the first request is refused, so the one for 103 must never be
  // sent.
  servers->Misbehave(kCollect, {.Result = static_cast<int>(Kivra::DailyMissionResult::BadLineState)});
  Touch("GetAll");
  WaitForAnswer(kCollect);
  Pass(1);
  // Takes the complaint about the refusal that this test provokes, and requires that it is the
  // only one.
  EXPECT_THAT(TakeComplaints(), testing::ElementsAre(testing::HasSubstr("BadLineState")));
  Open();
  // This fills the list again, as when the player harvests something meanwhile.
  Me().MissionData->ChangedAt.Touch();
  Pass(2);
  // Neither opening the screen again nor the refilled list may resume the collection.
  EXPECT_EQ(servers->CountOf(kCollect), 1);
  EXPECT_EQ(Rows("1").front(), 102);
}

TEST_F(Missions, AreNotCollectedTwiceWhileTheScreenCloses) {
  Enter(R"({"Player": {"DailyMission": {"DailyMission": {"LineList": {
      "DailyMissionLineRef=107": {"LineValue": 1}}}}}})");
  Open();
  // The point is kept, because the button may no longer be found while the screen closes and the
  // finger must go on tapping the same place.
  engine::Vector2 collect = PointOf(WaitFor("Rview/Collect"));
  while (Find("Mission Center Widget/Inset")) finger.Tap(collect);
  EXPECT_TRUE(Find("StarMissionTipWidget"));
  // However many taps hit the button, only the first may send a request.
  EXPECT_EQ(servers->CountOf(kCollect), 1);
}

TEST_F(Missions, AreRenewedAlsoWhenTheirTimeEndsDuringACollection) {
  Enter(R"({"Player": {"DailyMission": {"DailyMission": {"ExpireAt": "now+00:01:00", "LineList": {
      "DailyMissionLineRef=102": {"LineValue": 5}}}}}})");
  Open();
  // The answer is held back for 3 seconds, and the skip of 62 takes the clock past the missions'
  // end one minute after entry while the collection is still open.
  servers->Misbehave(kCollect, {.Delay = 3});
  Touch("Collect");
  Skip(62);
  Pass(6);
  // The new day starts at 0: points from the old day's mission must not be carried over.
  EXPECT_EQ(Of("DailyMission").MissionPoint(), 0);
}

TEST_F(Missions, OfTheDayAndTheWeekAreAskedForOnceThoughTheyEndTogether) {
  Enter(R"({"Player": {"DailyMission": {"DailyMission": {"ExpireAt": "now+00:01:00"},
                                        "WeekMission": {"ExpireAt": "now+00:01:00"}}}})");
  servers->Misbehave("DailyMissionAddReq", {.Result = 1});
  Skip(62);
  Pass(10);
  // Both kinds end in the same moment, yet one request serves both, and its refusal is not
  // followed by another within ten seconds.
  EXPECT_EQ(servers->CountOf("DailyMissionAddReq"), 1);
  // After a longer wait the client asks again by itself, and this time the missions get a new end
  // in the future.
  Skip(600);
  WaitForAnswer("DailyMissionAddReq", 2);  // after the refusal
  EXPECT_GT(Of("DailyMission").ExpireAt(), ServerNow());
}

TEST_F(Missions, OfAlwaysAreListedByPartAndTheWayToOneClosesTheScreen) {
  Enter(R"({"Player": {"AvatarLevel": {"Level": 11, "RewardLevel": 11}, "DailyMission": {"TotalMission": {"LineList": {
      "DailyMissionLineRef=304": {"LineValue": 312}}}}}})");
  Open();
  Touch("Tabs/3");
  Touch("Grid/1");
  Pass(0.5);
  // Progress beyond the goal is shown as it is and not cut off at 300.
  EXPECT_TRUE(IsWritten("312 / 300"));
  Picture("always");
  Touch("Grid/4");
  Pass(0.5);
  // The parts filter the list: the fourth holds only mission 307.
  EXPECT_EQ(Rows("3"), std::vector<int>({307}));
  Touch("ShortCut");
  Pass(2);
  EXPECT_FALSE(Find("Mission Center Widget/Inset"));
  Picture("on-the-way");
  EXPECT_TRUE(Find("Friend Widget"));
}

TEST_F(Missions, ShowTheWayAlsoToWhomHasNothingForThemYet) {
  // The town has a single plot and no ranches, trees or factories, so most of the missions tried
  // here have no place where they could be done.
  Enter(R"({"Town": {"RanchList": [], "TreeList": [], "FactoryList": [],
      "FarmList": [{"FarmNo": 1, "FarmRef": 1009, "TownRef": 1, "Pos": {"X": 8, "Y": 12}}]},
      "Player": {"DailyMission": {"DailyMission": {"LineList": {
          "DailyMissionLineRef=101": {"LineState": "Opened", "LineValue": 0}}}}}})");
  for (int mission : {101, 102, 103, 104}) {
    Open();
    auto rows = Find("View/1/Rows")->GetComponentsInChildren<MissionDailySlot>();
    // Finds the row by its mission's number. The result is used without a check for the end, so
    // the mission must be in the list.
    auto row = std::ranges::find(rows, mission, [](auto* each) { return each->dailyData->DailyMissionRef->ID(); });
    (*row)->OnClickShortCut();
    // For 101 there is a plot to sow, so the seeds open. The other three lead to the selection of
    // props instead.
    WaitFor(mission == 101 ? "Crop Seed Widget" : "PropSelect Widget");
    Pass(1);
    // Closes what the shortcut opened, or the next round could not open the missions.
    UIManager::Instance().ChangeToBasicState();
    Pass(1);
  }
}

// The mission screen does not offer the level guide's tab, so the test shows its page directly.
TEST_F(Missions, TheLevelGuideRewardsWhoHasComeThatFar) {
  Enter();
  Open();
  engine::SceneObject* views = Find("Mission Center Widget/View");
  views->At("1")->SetActive(false);
  views->At("4")->SetActive(true);
  // The image arrives some time after the page is shown, and the picture should not be taken
  // without it.
  WaitUntil([views] { return views->At<engine::TextureWidget>("4/Image")->texture.Value() != nullptr; });
  Picture("level-guide");
  std::int32_t hearts = Me().Money->Heart();
  Touch("View/4/1");
  WaitForAnswer("LevelGuideRewardCollectReq");
  Pass(1);
  EXPECT_EQ(Me().LevelGuideRef, 1);
  EXPECT_EQ(Me().Money->Heart(), hearts + 3);
  EXPECT_FALSE(Rows("1").empty());  // the screen has returned to a tab that it offers
}

TEST_F(Missions, HaveRoomForLongTextsAndForNone) {
  Enter();
  const auto& tables = Designs();
  for (const auto& [id, line] : tables.L10N.DailyMissionLine->Records()) {
    // The tables are changed before the screen opens, so that the rows are built with the long
    // texts and large numbers from the start.
    line->SetTitle("Freundliche Nachbarschaftshilfe am Wochenende");
    line->SetDesc("Hilf zwölf verschiedenen Nachbarinnen und Nachbarn beim Beladen ihrer Boote, bevor die Flut kommt");
  }
  for (const auto& [id, line] : tables.DailyMissionLine->Records()) {
    line->SetGoalValue(1'500'000);
    line->SetCoin(1'250'000);
    line->SetCrystal(1'250);
    line->SetHeart(12'500);
    line->SetExp(125'000);
  }
  Open();
  Picture("long");
  // With 999 as their reference none of the missions is listed any more. The touch of ChangedAt
  // makes the open screen fill its list again.
  for (auto& line : Of("DailyMission").LineList()) line->SetDailyMissionLineRef(999);
  Me().MissionData->ChangedAt.Touch();
  Pass(0.5);
  Picture("empty");
  EXPECT_TRUE(Rows("1").empty());
}

TEST_F(Missions, AwaitWhoeverPlaysTheNeighbourAndSoDoesHisStory) {
  Enter();
  SignInAsNeighbour();
  Open();
  for (int tab : {1, 2, 3}) {
    Touch(fmt::format("Tabs/{}", tab));
    Pass(0.5);
    // The tab is printed on failure, since the same check runs for three of them.
    EXPECT_FALSE(Rows(std::to_string(tab).c_str()).empty()) << tab;
  }
  // The story and the tailor's house must be there for the neighbour too, not only for the player
  // who entered first.
  EXPECT_TRUE(QuestManager::Instance().MainQuestData);
  EXPECT_TRUE(Find(InstanceID{IdentifierType::Shop, 1})) << "the tailor's house";
}

}  // namespace
