/*
 * Plays the work on trees: harvesting, replanting, felling and watering, and harvesting by walking
 * with the joystick. A harvest is requested when the finger lifts, and the fruit is in the silo
 * with the answer, while the player goes on to shake one tree after the other. Trees are locked
 * during that work, so the tests check that every ending, including errors and interruptions,
 * unlocks them. Look 0 is a tree with fruit and look 1 a tree without.
 */
#include "engine/widgets/controls/Slider.h"
#include "game/characters/looks/EquipmentResource.h"
#include "game/core/SceneTransitions.h"
#include "game/core/start/GameFlow.h"
#include "game/data/town/production/FactoryData.h"
#include "game/interaction/UIStateBase.h"
#include "game/jobs/production/TreeJobs.h"
#include "game/net/requests/TreeRequests.h"
#include "game/net/signin/AuthCtxVisitTown.h"
#include "game/world/workshops/FactoryController.h"
#include "game/world/workshops/FactoryManager.h"
#include "schema/wire/Login.h"
#include "schema/wire/Tree.h"
#include "tests/game/fields/PlayedFields.h"

namespace {

class Trees : public PlayedFields {
 protected:
  // The button's name depends on the tree's state, so waiting for it also checks that the right
  // menu has opened.
  engine::SceneObject* OpenMenu(int treeNo, const std::string& button) {
    Tap(Trunk(treeNo));
    Pass(1.5);
    return WaitFor(button);
  }
};

// Tree 1 bears fruit in the sandbox's town already. A time one minute in the past makes tree 2
// ripe as well.
constexpr const char* kTwoRipeTrees = R"({"Town": {"TreeList": {"TreeNo=2": {"FruitAt": "now-00:01:00"}}}})";

TEST_F(Trees, LoseTheirFruitOneAfterTheOtherAndBearAgain) {
  EnterAt({14.5f, 13}, kTwoRipeTrees);
  engine::SceneObject* stick = OpenMenu(1, "TreeHarvest");
  Picture("tree-menu");
  Stroke(stick, {Trunk(1), Trunk(2)});
  Lift();
  WaitForAnswer("TreeFruitCollectReq");
  EXPECT_EQ(InSilo(kApple), 12);
  // Tree 1 loses fruit first while tree 2 still has all 7, which shows that they are shaken in
  // turn.
  WaitUntil([] { return Tree(1)->Data->RemainCount == 5; });
  EXPECT_EQ(Tree(2)->Data->RemainCount, 7);
  Pass(1.2);
  Picture("shaking");
  EXPECT_FLOAT_EQ(WaitFor("work/progress")->GetComponent<engine::Slider>()->Value(), 0.5f);
  WaitUntil(IsFree);
  Pass(2);
  for (int no : {1, 2}) EXPECT_EQ(LooksOf(*Tree(no)->Object), "1");
  // Half an hour later the fruit has grown again, which the next harvest needs.
  Skip(1800);
  EXPECT_EQ(LooksOf(*Tree(2)->Object), "0");

  // An error in place of the answer frees the player and the tree.
  servers->Misbehave("TreeFruitCollectReq", {.Instead = std::make_shared<Kivra::ErrorAck>()});
  Stroke(OpenMenu(2, "TreeHarvest"), {Trunk(2)});
  Lift();
  WaitForAnswer("TreeFruitCollectReq", 2);
  WaitUntil([] { return IsFree() && !Tree(2)->IsLocked(); });
  TakeComplaints();
}

TEST_F(Trees, AreBareAlsoWhenTheWorkIsCutShort) {
  EnterAt({14.5f, 13}, kTwoRipeTrees);
  Stroke(OpenMenu(1, "TreeHarvest"), {Trunk(1), Trunk(2)});
  Lift();
  WaitForAnswer("TreeFruitCollectReq");
  // Stops the shaking right after the answer. The fruit is already credited, so both trees must
  // become bare and free without the rest of the work.
  UIManager::Instance().ChangeToBasicState();
  Pass(5);
  for (int no : {1, 2}) {
    EXPECT_EQ(LooksOf(*Tree(no)->Object), "1");
    EXPECT_FALSE(Tree(no)->IsLocked());
  }
}

TEST_F(Trees, GiveTheirFruitThoughAWorkerHasTakenThatOfOneMeanwhile) {
  EnterAt({14.5f, 13}, kTwoRipeTrees);
  Stroke(OpenMenu(1, "TreeHarvest"), {Trunk(1), Trunk(2)});
  // The worker uses the same request as the player. Its answer is applied to the trees while the
  // finger is down, so it is the first answer and the player's the second.
  NetworkHelper::SendTreePickFruit({1}, [](auto ack) { JobHelper::Run(Jobs::ApplyTreeChange(ack->TreeChangeList())); });
  WaitForAnswer("TreeFruitCollectReq");
  Lift();
  EXPECT_FALSE(Tree(1)->IsLocked());  // the worker has already picked this tree, so the player does not shake it
  WaitForAnswer("TreeFruitCollectReq", 2);
  // As many apples as in the first test, so the fruit of tree 1 has been counted once.
  EXPECT_EQ(InSilo(kApple), 12);
  WaitUntil(IsFree);
  EXPECT_FALSE(Tree(2)->IsLocked());
}

TEST_F(Trees, AreReplantedOrFelledWhenTheyHaveDied) {
  // Tree 4 is dead in the sandbox's town already; the patch adds tree 5 for the felling.
  EnterAt({14.5f, 22}, R"({"Town": {"TreeList": {"TreeNo=5": {"State": "Dead", "RemainCount": 0}}}})");
  OpenMenu(4, "TreePlant");
  Picture("dead-menu");
  Touch("TreePlant");
  WaitForAnswer("TreeReviveReq");
  Pass(1.5);
  Picture("sprout");
  Pass(3);
  EXPECT_TRUE(IsFree());
  EXPECT_EQ(LooksOf(*Tree(4)->Object), "1");

  // Read after the replanting, so that the comparison covers the felling alone.
  std::int64_t coins = Me().Money->Coin();
  Stroke(OpenMenu(5, "TreeCut"), {Trunk(5)});
  Lift();
  WaitForAnswer("TreeRemoveReq");
  EXPECT_EQ(Me().Money->Coin(), coins);
  Pass(2);
  Picture("felling");
  // The tree stays in the scene after the answer until the player has felled it. Then it has to
  // vanish from the controllers and from the data.
  EXPECT_TRUE(Tree(5));
  WaitUntil(IsFree);
  EXPECT_FALSE(Tree(5));
  EXPECT_FALSE(DataManager::Instance().Trees.Find(5));
  EXPECT_FALSE(AvatarManager::Instance().GetPlayerCharacter()->GetEquippedTool());
}

TEST_F(Trees, AndCropsOfANeighbourAreWatered) {
  // Three buckets are just enough for the plots 1, 2 and 3.
  EnterAt({0, 8}, R"({"Player": {"FarmWaterBucketInfo": {"FarmWaterBucketCount": 3}}})");
  auto visit = std::make_shared<AuthCtxVisitTown>(Sandbox::kNeighbour, 1, false, 0);
  GameFlow::VisitAnotherTown(visit);
  WaitForAnswer("TownLoadFinishedReq", 2);
  StandAt({5.5f, 7.5f});
  Picture("dry");
  Tap(Soil(1));
  Pass(1.5);
  // Touches the cue above the crop instead of the soil; both ways have to water the plot.
  Tap(Plot(2)->Crop->Model()->At("P_FX_WaterClickA02_SocialClick01"));
  Pass(0.5);
  Picture("watering");
  WaitForAnswer("FarmCropWaterReq");
  EXPECT_TRUE(Plot(3)->Crop->helpCueVisible);
  Tap(Soil(3));  // uses up the last bucket of water
  WaitForAnswer("FarmCropWaterReq", 3);
  WaitUntil(IsFree);
  EXPECT_EQ(DataManager::Instance().GetFarmHelpedCount(Me().ID), 3);
  EXPECT_FALSE(Plot(2)->Crop->helpCueVisible || Plot(2)->IsLocked());

  StandAt({0, 7.5f});
  // The buckets are used up by now, and the tree can be watered all the same.
  Tap(Find("P_FX_TreeSapClickA01"));
  WaitForAnswer("TreeFruitWaterReq");
  Pass(2);
  Picture("watered");
  EXPECT_TRUE(IsFree());
  EXPECT_EQ(Tree(1)->Data->HelperID, Me().ID);
  WaitUntil([] { return !Tree(1)->IsLocked(); });
}

TEST_F(Trees, OfTheTownsfolkNeedNoWater) {
  Enter();
  WaitForAnswer("TownLoadFinishedReq");
  SceneHelper::LeaveTown(-1, false);
  WaitForAnswer("TownLoadFinishedReq", 2);
  StandAt({14.5f, 13});
  Tap(Trunk(1));
  // Leaves ample time for a walk to the tree, since a request sent late would otherwise escape the
  // count.
  Pass(8);
  EXPECT_TRUE(IsFree());
  EXPECT_EQ(servers->CountOf("TreeFruitWaterReq"), 0);
}

TEST_F(Trees, AndCropsAreHarvestedByWhoeverSteersIntoThem) {
  EnterAt({14.5f, 12.5f});
  auto* player = AvatarManager::Instance().GetPlayerCharacter();
  auto stepTo = [&](engine::Vector2 place) {
    player->WarpTo(place);
    Pass(0.5);
  };
  stepTo({16.5f, 7.5f});
  EXPECT_TRUE(Plot(5)->Crop) << "without the joystick";

  // From here on the game takes the player to be steered, and stepping onto a ripe plot harvests
  // it.
  UIManager::Instance().ChangeState(std::make_shared<UIStateBase>(UIState::Joystick));
  stepTo({13.5f, 7.5f});
  WaitForAnswer("FarmCropCollectReq");
  EXPECT_FALSE(Plot(6)->Crop || Plot(5)->IsLocked());

  const sandbox::Mischief noAnswer{.Instead = std::make_shared<Kivra::ErrorAck>()};
  servers->Misbehave("FarmCropCollectReq", noAnswer);
  stepTo({16.5f, 7.5f});
  WaitForAnswer("FarmCropCollectReq", 2);
  // The failed harvest must not leave FxTotalCount ahead of the real total.
  EXPECT_EQ(Me().Seed->FxTotalCount, Me().Seed->TotalCount());

  int asked = 0;
  const sandbox::Mischief refusal{.Result = static_cast<int>(Kivra::TreeResult::BadTreeNo)};
  for (const sandbox::Mischief& answer : {refusal, noAnswer}) {
    servers->Misbehave("TreeFruitCollectReq", answer);
    stepTo({16.5f, 14.6f});
    WaitForAnswer("TreeFruitCollectReq", ++asked);
    Pass(2);
    EXPECT_EQ(LooksOf(*Tree(1)->Object), "0") << "the fruit is back";
    EXPECT_FALSE(Tree(1)->IsLocked());
    // Steps away from the tree, so that the next round walks into it anew.
    stepTo({14.5f, 12.5f});
  }
  // One complaint comes from the crop's error and two from the tree's failures.
  EXPECT_EQ(TakeComplaints().size(), 3u);

  for (const auto& [no, factory] : FactoryManager::Instance().Ctrls) {
    if (!factory->Data->HasCompleteProduct()) continue;
    // The player can walk into a workshop before its model is loaded, so loading is made sure of
    // first.
    factory->EnsureModelLoaded();
    Pass(1);
    stepTo(factory->Placement.GetLogicPos());
    EXPECT_FALSE(factory->Data->HasCompleteProduct() || factory->Data->IsLocked());
  }
  // Also proves that the loop found a workshop with a finished product, for without one no request
  // would be sent.
  WaitForAnswer("FactoryProductCollectReq");
}

}  // namespace
