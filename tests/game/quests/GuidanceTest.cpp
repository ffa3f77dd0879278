/*
 * Plays a town, or a room in a house, and checks where a shortcut leads: to a selected object, to
 * an arrow that points at a catalogue slot or a door, or to a message that refuses. Every test
 * first calls Arrive, often with a JSON patch for the quests and buildings it needs, and then
 * touches a quest's shortcut or calls ShortCutHelper directly. The outcome is read from the target
 * that UIManager has selected, or from the follow component of the arrow, which holds the object
 * pointed at. Calls to Pass and WaitFor stand between the steps because screens and arrows need
 * time to appear.
 */
#include "game/core/SceneTransitions.h"
#include "game/data/DataManager.h"
#include "game/data/player/MyAvatarData.h"
#include "game/data/town/production/FarmData.h"
#include "game/interaction/guidance/ShortCutHelper.h"
#include "game/services/quests/QuestShortCuts.h"
#include "game/ui/framework/components/placement/TFollowObject.h"
#include "game/ui/framework/components/placement/TFollowTransform.h"
#include "game/ui/screens/placing/PropSelectWidget.h"
#include "game/world/helpers/Identity.h"
#include "schema/design/Guide.h"
#include "schema/design/Quest.h"
#include "tests/game/quests/QuestTown.h"
#include "tests/game/rooms/PlayedRooms.h"

#include <fmt/format.h>

namespace {

using Guidance = QuestTown;
using GuidanceIndoors = PlayedRooms;
using Way = Kivra::Blueprint::QuestShortCutType;

// The selected object may be a child of the thing that carries the Identity, so the search goes up
// through its parents. With nothing selected, or no Identity above it, the result is a default
// InstanceID, and callers can compare types and numbers without a null check.
InstanceID Selected() {
  engine::SceneObject* thing = UIManager::Instance().GetSelectedTarget();
  auto* identity = thing ? thing->GetComponentInParent<Identity>() : nullptr;
  return identity ? identity->ID() : InstanceID();
}

TEST_F(Guidance, GoThereSelectsTheRipeFieldBeforeTheGrowingOne) {
  // Field 1 ripens in an hour and field 2 ripened a minute ago, so field 2 is the one to select
  // although it comes later.
  Arrive(R"({"Player": {"MainQuest": {"MainQuestRef": 20000, "State": "Opened", "Value1": 1}},
      "Town": {"FarmList": {"FarmNo=1": {"CropRef": 50001, "GrowAt": "now+01:00:00"}, "FarmNo=2": {"CropRef": 50001,
      "GrowAt": "now-00:01:00"}}}})");
  Touch("Slots/Main/Icon");
  WaitForScreen("Quest Info Widget");
  EXPECT_EQ(TextOf("Grid/1/Count"), "1/4");
  Touch("Grid/1/ShortCut");
  Pass(2);
  Picture("guide-field");
  EXPECT_EQ(Selected().Type(), IdentifierType::Farm);
  // The second entry of Farms is the ripe field. A shortcut that simply took the first field with
  // the right crop would fail here.
  EXPECT_EQ(Selected().No(), std::next(DataManager::Instance().Farms.begin())->first);
}

TEST_F(Guidance, WithoutTheFactoryTheCatalogueOpensAtIt) {
  Arrive(R"({"Town": {"FactoryList": []}})");
  // With true as its second argument, Stuff answers whether there is a way without taking it, so
  // the catalogue must still be closed a moment later.
  EXPECT_TRUE(ShortCutHelper::Stuff(20120, true));
  Pass(1);
  EXPECT_FALSE(Find("PropSelect Widget")) << "a dry run only answers";
  EXPECT_TRUE(ShortCutHelper::DoShortCut(Way::Stuff, 20120));
  WaitFor("Touch Arrow Surface Widget");
  Pass(1);
  Picture("guide-catalogue");
  // Nothing is touched after the picture, so the arrow has to go away by itself.
  WaitUntil([] { return !Find("Touch Arrow Surface Widget"); });
}

TEST_F(Guidance, GoThereOffersTheFactoryThatTheQuestWants) {
  constexpr int kBakery = 1012;
  Arrive(R"({"Player": {"MainQuest": {"MainQuestRef": 20001, "State": "Opened", "Cond1": true, "Value1": 1}},
      "Town": {"FactoryList": []}})");
  EXPECT_NE(QuestManager::InQuireActionName(Kivra::Blueprint::MainQuestActionType::FactoryCompletePossess, kBakery),
            "");
  Touch("Slots/Main/Icon");
  WaitForScreen("Quest Info Widget");
  Touch("Quest Info Widget/ShortCut");
  engine::SceneObject* pointedAt =
      WaitFor("Touch Arrow Surface Widget")->GetComponent<TFollowTransform>()->target.Get();
  // This must come before the comparison: if both the target and the slot were null, they would
  // compare as equal and the test would pass without an arrow that points at anything.
  ASSERT_TRUE(pointedAt);
  EXPECT_EQ(pointedAt, WaitFor("PropSelect Widget")->GetComponent<PropSelectWidget>()->FindSlot(kBakery));
  Pass(1);
  Picture("guide-bakery");
}

// These quests ask for two buildings, and count only finished ones.
TEST_F(Guidance, GoThereLeadsToTheSecondOneThatIsMissing) {
  // kSite is the number that the patches below give to the unfinished building, so a selection of
  // 9 means that the player was led to the building site.
  constexpr int kHenHouses = 30002, kMills = 30005, kHenHouse = 31001, kMill = 1011, kSite = 9;
  const struct {
    int quest;
    const char* town;
    // selected is the number of the building that must be selected, and offered is the kind whose
    // catalogue slot the arrow must point at. In each case one of them is 0, for no selection or
    // no catalogue.
    int selected, offered;
  } cases[] = {{kHenHouses, R"({"RanchList": []})", 0, kHenHouse},
               {kHenHouses, "{}", 0, kHenHouse},
               {kHenHouses, R"({"RanchList": {"+": [{"RanchNo": 9, "RanchRef": 31001, "TownRef": 1,
      "Pos": {"X": 5, "Y": 20}, "State": "WaitForBuild", "BuildAt": "now+00:10:00"}]}})",
                kSite, 0},
               {kMills, "{}", 0, kMill},
               {kMills, R"({"FactoryList": {"+": [{"FactoryNo": 9, "FactoryRef": 1011, "TownRef": 1,
      "Pos": {"X": 5, "Y": 20}, "State": "WaitForBuild", "BuildAt": "now+00:10:00"}]}})",
                kSite, 0}};
  for (auto& c : cases) {
    SCOPED_TRACE(fmt::format("{} {}", c.quest, c.town));
    // Doubled braces come out of the format as single ones, while c.town is an argument and keeps
    // its braces as written. Level and RewardLevel are equal so that no level reward is waiting to
    // be celebrated in front of the quest.
    Arrive(fmt::format(
        R"({{"Player": {{"AvatarLevel": {{"Level": 17, "RewardLevel": 17}}, "SideQuest": {{"SideQuestRef": {},
        "State": "Opened"}}}}, "Town": {}}})",
        c.quest, c.town));
    Touch("Slots/Side/Icon");
    WaitForScreen("Quest Info Widget");
    Touch("Quest Info Widget/ShortCut");
    Pass(2);
    Picture("guide-missing");
    EXPECT_EQ(Selected().No(), c.selected);
    // A building site is selected in the town itself, so there is no arrow or catalogue to wait
    // for.
    if (c.offered == 0) continue;
    auto* arrow = WaitFor("Touch Arrow Surface Widget")->GetComponent<TFollowTransform>();
    EXPECT_EQ(arrow->target.Get(), WaitFor("PropSelect Widget")->GetComponent<PropSelectWidget>()->FindSlot(c.offered));
  }
}

TEST_F(Guidance, TheWayToAStuffLeadsToTheOneOfTwoOvensThatHasIt) {
  constexpr int kBread = 20120, kCake = 54002;
  // "FactoryNo=2" changes a factory that the town has already, and "+" adds another one. The cake
  // lies finished in factory 2 and the bread in factory 9, so a way that always chose the same
  // oven would fail for one of them.
  Arrive(R"({"Town": {"FactoryList": {"FactoryNo=2": {"ProductList": [{"ProductNo": 3, "ItemRef": 54002,
      "FinishAt": "now-00:10:00", "State": "WaitOrComplete"}]}, "+": [{"FactoryNo": 9, "FactoryRef": 1012, "TownRef": 1,
      "Pos": {"X": 5, "Y": 20}, "Direction": "South", "Capacity": 2, "State": "Normal", "ProductList": [{"ProductNo": 1,
      "ItemRef": 20120, "FinishAt": "now-00:10:00", "State": "WaitOrComplete"}]}]}}})");
  // times lives through both rounds because WaitForAnswer takes the total number of answers so
  // far: 1 for the bread, 2 for the cake. Waiting for 1 again would be satisfied by the first
  // round's answer.
  for (int times = 0; int stuff : {kBread, kCake}) {
    SCOPED_TRACE(stuff);
    auto before = Me().GetStuffCount(stuff);
    EXPECT_TRUE(ShortCutHelper::DoShortCut(Way::Stuff, stuff));
    WaitForScreen("Factory Widget");
    Tap(Find("Finished/0"));
    WaitForAnswer("FactoryProductCollectReq", ++times);
    EXPECT_GT(Me().GetStuffCount(stuff), before);
    Touch("Factory Widget/Close");
    Pass(2);
  }
}

// Missions that ask for animals' products lead the player to a ranch in this way.
TEST_F(Guidance, TheWayToAnyRanchLeadsToOneThatStands) {
  Arrive();
  EXPECT_TRUE(ShortCutHelper::DoShortCut(Way::Ranch, 0));
  Pass(2);
  EXPECT_EQ(Selected().Type(), IdentifierType::Ranch);
}

TEST_F(GuidanceIndoors, GoTherePointsAtTheDoor) {
  // The empty RanchList makes a ranch the first one, and the added field grows crop 50006 under
  // TownRef 2. Both are needed by the direct calls at the end.
  Arrive(R"({"Player": {"MainQuest": {"MainQuestRef": 20000, "State": "Opened", "Value1": 1}, "EventQuestList": [
      {"EventQuestRef": 40001, "State": "Opened", "AddAt": "now", "NpcOrder": {"ItemRef": 20120, "Count": 99}}]},
      "Town": {"RanchList": [], "FarmList": {"+": [{"FarmNo": 20, "FarmRef": 1009, "TownRef": 2,
      "Pos": {"X": 4, "Y": 4}, "CropRef": 50006, "GrowAt": "now"}]}}})");
  GoInto(IdentifierType::House);
  // Indoors the arrow is another widget with another follow component, and its target must carry a
  // Warp. The last wait sees the arrow go, so that the next call cannot mistake it for a new one.
  auto expectArrowAtTheDoor = [this] {
    engine::SceneObject* pointedAt = WaitFor("Touch Arrow Back Widget")->GetComponent<TFollowObject>()->Target();
    EXPECT_TRUE(pointedAt && pointedAt->GetComponent<Warp>());
    Pass(1);
    Picture("guide-door");
    EXPECT_FALSE(Find("PropSelect Widget"));
    WaitUntil([] { return !Find("Touch Arrow Back Widget"); }, 3);
  };
  for (const char* quest : {"Slots/Main/Icon", "Events/40001/Icon"}) {
    Touch(quest);
    WaitFor("Quest Info Widget/Child");
    Pass(0.7);
    Touch("Grid/1/ShortCut");
    expectArrowAtTheDoor();
  }

  // A factory or a first ranch cannot be placed in a room, and the player cannot go from a room to another land.
  constexpr int kCropElsewhere = 50006;
  // The first entry names std::pair and thereby fixes the type of the braced ones after it. Each
  // call must return true although it gets the player no further than the door.
  for (auto [way, id] : {std::pair(Way::UI_Factory, 0), {Way::UI_Livestock, 0}, {Way::Crop, kCropElsewhere}}) {
    EXPECT_TRUE(ShortCutHelper::DoShortCut(way, id));
    expectArrowAtTheDoor();
  }
}

TEST_F(Guidance, AnArrowAtTheEdgeOfTheScreenIsTurned) {
  Arrive();
  // The second round calls the shortcut while the first arrow may still be shown, so reusing an
  // arrow must turn it as well as creating one does.
  for (const char* arrow : {"a new one", "one that is there already"}) {
    ASSERT_TRUE(ShortCutHelper::DoShortCut(Way::UI_Chat, 0));
    Pass(1);
    // A quarter turn carries the x axis (1, 0, 0) to (0, 1, 0), so y is close to 1. For an arrow
    // that is not turned, y would be 0.
    EXPECT_NEAR((WaitFor("Touch Arrow Surface Widget")->LocalRotation() * engine::Vector3(1, 0, 0)).y, 1, 0.01)
        << arrow;
    Picture("guide-chat");
  }
}

TEST_F(Guidance, TheButtonThatMovesAFacilityStaysWhereTheArrowPoints) {
  Arrive();
  ASSERT_TRUE(ShortCutHelper::DoShortCut(Way::MoveFacility, 0));
  Pass(1.5);
  Picture("guide-edit");
  EXPECT_TRUE(Find("Touch Arrow Surface Widget"));
  // The touch comes after the arrow has been up for a while, and the change of state below shows
  // that it reached the button.
  Touch("H/Edit");
  Pass(1);
  EXPECT_EQ(UIManager::Instance().GetCurrentState(), UIState::PlaceOutdoorSelect);
}

TEST_F(Guidance, EachKindOfGoodsLeadsToItsSource) {
  Arrive();
  struct {
    int stuff;
    IdentifierType source;
  } cases[] = {{52001, IdentifierType::Ranch}, {51001, IdentifierType::Tree}};
  for (auto& c : cases) {
    // Starting again from the basic state keeps the ranch of the first round from getting in the
    // way of the second.
    UIManager::Instance().ChangeToBasicState();
    Pass(1);
    EXPECT_TRUE(ShortCutHelper::Stuff(c.stuff, false)) << c.stuff;
    // There is no Pass before this, so Stuff must have made its selection by the time it returns.
    EXPECT_EQ(Selected().Type(), c.source) << c.stuff;
  }
  EXPECT_FALSE(ShortCutHelper::Stuff(999999, false));
}

TEST_F(Guidance, InANeighboursTownNothingIsTendedOrBuilt) {
  Arrive();
  SceneHelper::LeaveTown(Sandbox::kNeighbour, false);
  // The home town's loading gave the first answer, so the neighbour's town is ready with the
  // second.
  WaitForAnswer("TownLoadFinishedReq", 2);
  WaitUntilFree();
  for (Way way : {Way::Stuff, Way::UI_Factory, Way::Farm, Way::UI_Farm, Way::UI_Livestock, Way::UI_Artifact}) {
    SCOPED_TRACE(static_cast<int>(way));
    // The result is true even though the player is turned away: the shortcut has been dealt with
    // by the message. Of these ways, Stuff is the one given an item to look for.
    EXPECT_TRUE(ShortCutHelper::DoShortCut(way, way == Way::Stuff ? 20120 : 0));
    EXPECT_TRUE(IsWritten("You can do that at home."));
    Pass(1);
    Picture("guide-home");
    EXPECT_TRUE(UIManager::Instance().IsBasicState() && !UIManager::Instance().GetSelectedTarget());
    EXPECT_FALSE(Find("PropSelect Widget"));
    // This leaves time for the message to go, since the next round looks for the same words.
    Pass(3);
  }
  constexpr std::int32_t kFillet = 56001;
  EXPECT_TRUE(ShortCutHelper::Stuff(kFillet, false));
  EXPECT_TRUE(IsWritten("You can do that at home.")) << "nor is anything fished or found";
}

// No shortcut may throw or leave the player stuck, whether its target exists or not.
TEST_F(Guidance, EveryWayCanBeTaken) {
  Arrive();
  // Ways above 55 are not tried, so the bound has to be raised if the enum grows past it. The
  // result is ignored because a way without a target may well answer false.
  for (int way = 0; way <= 55; way++) {
    SCOPED_TRACE(way);
    ShortCutHelper::DoShortCut(static_cast<Way>(way), 0);
    Pass(0.5);
    UIManager::Instance().ChangeToBasicState();
    Pass(0.5);
  }
  WaitUntilFree();
}

}  // namespace
