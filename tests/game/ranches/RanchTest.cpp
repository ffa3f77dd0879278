/*
 * Plays the life of ranches and their animals: feeding, wandering, gathering, refusals, building,
 * moving and removal. An animal exists as a record in its Data, as a controller in
 * LivestockManager, and as a model in Object, which is missing while it is not loaded. The tests
 * therefore load the models before they touch an animal or read its state. Most actions go from a
 * tap and a sweep of the finger to a request, and a test waits for its answer before it checks the
 * barn, the locks and the displayed total. Animal numbers repeat between ranches, so an animal is
 * found by ranch and number together.
 */
#include "game/data/town/production/LivestockData.h"
#include "game/data/town/production/RanchData.h"
#include "game/net/requests/LivestockRequests.h"
#include "game/net/requests/RanchRequests.h"
#include "game/world/buildings/BuildingManager.h"
#include "game/world/buildings/HouseController.h"
#include "game/world/effects/ElementStencil.h"
#include "game/world/helpers/SceneHelper.h"
#include "game/world/ranches/AnimalEye.h"
#include "game/world/ranches/LivestockController.h"
#include "game/world/ranches/LivestockManager.h"
#include "game/world/ranches/RanchController.h"
#include "game/world/ranches/RanchManager.h"
#include "schema/design/Building.h"
#include "schema/design/Livestock.h"
#include "schema/wire/Common.h"
#include "schema/wire/Livestock.h"
#include "schema/wire/Login.h"
#include "schema/wire/Ranch.h"
#include "tests/game/ranches/TownWithAnimals.h"

#include <fmt/ranges.h>

namespace {

// The coop has two hens with an egg, one that is laying and one that is hungry. The cow barn has one cow with milk and
// one without.
class Ranches : public TownWithAnimals {
 protected:
  static constexpr int kCoop = 1, kCowBarn = 2, kEgg = 52001, kHenFeed = 20119;

  static std::shared_ptr<RanchController> Ranch(int number) { return RanchManager::Instance().Ctrls.Find(number); }
  // Gives null once the hen has left the town or was removed, which some tests check for.
  static std::shared_ptr<LivestockController> Hen(int number) {
    return LivestockManager::Instance().Find(kCoop, number);
  }
  // Needs a loaded model, because the state is read from Object and not from the record.
  static E_LIVESTOCK_STATE StateOfHen(int number) { return Hen(number)->Object->GetCurrentState(); }

  void GoToTheCoop(const std::string& patch = "") {
    Land(patch);
    StandAt({-5, 16});
    // Loads the models of all animals at once, so that the tests need not wait for them to come
    // into view.
    for (const auto& animal : LivestockManager::Instance().Ctrls) animal->EnsureModelLoaded();
    Pass(1);
  }
};

TEST_F(Ranches, AHenIsFedWandersInsideTheFenceAndGivesItsEgg) {
  GoToTheCoop();
  Picture("ranch");
  EXPECT_EQ(StateOfHen(1), E_LIVESTOCK_STATE::PRODUCED);
  ASSERT_EQ(StateOfHen(4), E_LIVESTOCK_STATE::HUNGRY);

  Tap(Hen(4)->Object);
  Pass(1);
  Picture("ranch-menu");
  // The finger also crosses hen 1, which has an egg and takes no feed. One portion is used, and
  // the same 5 remain as in the test that feeds hen 4 alone.
  Sweep("RanchFeed", {Hen(1)->Object, Hen(4)->Object});
  WaitForAnswer("LivestockFeedPutReq");
  EXPECT_EQ(InBarn(kHenFeed), 5);
  EXPECT_EQ(Doing(), UIState::Normal);
  // A hen is locked while its request is under way. A lock that stayed would keep it from being
  // gathered later.
  EXPECT_FALSE(Hen(4)->IsLocked());

  engine::Vector2 fedAt = Hen(4)->Object->currentPosition;
  // The comparisons below are strict, so the hen may not even step on the outermost cells, where
  // the fence stands.
  GridRect fence = Ranch(kCoop)->Footprint();
  float farthest = 0;
  for (int second = 0; second < 30; second++) {
    Pass(1);
    GridPos cell = Hen(4)->Object->CurrentGridPos();
    ASSERT_TRUE(cell.gridX > fence.xMin && cell.gridX < fence.xMax && cell.gridY > fence.yMin &&
                cell.gridY < fence.yMax);
    // Keeps the greatest distance and not the last one, because the hen may be back where it
    // started after thirty seconds.
    farthest = std::max(farthest, engine::Distance(fedAt, Hen(4)->Object->currentPosition));
  }
  EXPECT_GT(farthest, 0.9f);

  // Long enough for hen 4 to turn its feed into an egg, and for hen 3 to finish laying too, so
  // that all four can be gathered.
  Skip(20 * 60);
  WaitUntil([] { return StateOfHen(4) == E_LIVESTOCK_STATE::PRODUCED; });
  // Places the hens side by side, so that none covers another.
  for (int number = 1; number <= 4; number++) {
    Hen(number)->Object->SetPosition(
        {static_cast<float>(fence.xMin + number), static_cast<float>(fence.yMin + number)});
    // Brings the physics in line with the new places, so that the tap and the sweep find the hens
    // where they now stand.
    Hen(number)->Object->ForceUpdatePhysics();
  }
  Tap(Hen(4)->Object);
  Sweep("RanchGather", {Hen(1)->Object, Hen(2)->Object, Hen(3)->Object, Hen(4)->Object});
  WaitForAnswer("LivestockProductCollectReq");
  Picture("ranch-gathered");
  // The hen first shows that it was harvested and turns hungry a little later, so the two states
  // are checked one after the other.
  EXPECT_EQ(StateOfHen(4), E_LIVESTOCK_STATE::HARVEST);
  WaitUntil([] { return StateOfHen(4) == E_LIVESTOCK_STATE::HUNGRY; });
  EXPECT_EQ(InBarn(kEgg), 5 + 4);
  // FxTotalCount follows the real total with the flying items, so it needs time to catch up.
  WaitUntil([] { return Me().Stuff->FxTotalCount == Me().Stuff->TotalCount(); });
  // The request for the hens must not milk the cow that has the same number as one of them.
  EXPECT_TRUE(LivestockManager::Instance().Find(kCowBarn, 1)->Data->HasProduct());
}

// Watches the cows for a minute before and after a sign-in, which puts each cow somewhere else.
TEST_F(Ranches, NoCowStandsInAnotherAndAFingerGetsTheMilkOfAll) {
  constexpr int kCows = 6, kMilk = 52002;
  std::vector<std::string> cows;
  for (int number = 1; number <= kCows; number++) {
    // Cow 1 has milk after three minutes and one second, cow 6 after three minutes and six
    // seconds, so none has any at the start of the watch.
    cows.push_back(
        fmt::format(R"({{"LivestockNo": {}, "LivestockRef": 5955, "ProduceAt": "now+00:03:{:02}", "RanchNo": 2}})",
                    number, number));
  }
  // Compares each cow with all the others and leaves out the cow itself, whose distance of 0 would
  // always fail.
  auto expectRoom = [] {
    auto herd = Ranch(kCowBarn)->Animals();
    ASSERT_EQ(herd.size(), 6u);
    for (const auto& cow : herd) {
      for (const auto& other : herd) {
        float apart = engine::Distance(cow->Object->currentPosition, other->Object->currentPosition);
        ASSERT_TRUE(cow == other || apart > 0.9f) << cow->Data->AnimalNo << " in " << other->Data->AnimalNo;
      }
    }
  };
  // The doubled braces are fmt's way of writing one brace, and the cows are joined into the list
  // in the middle.
  Land(fmt::format(R"({{"Town": {{"RanchList": {{"RanchNo=2": {{"LivestockList": [{}]}}}}}}}})", fmt::join(cows, ",")));
  for (bool isBack : {false, true}) {
    // Signing in makes new controllers, so the place, the models and the herd below are all taken
    // afresh.
    if (isBack) SignInAgain();
    StandAt({-13, 16});
    for (const auto& cow : Ranch(kCowBarn)->Animals()) cow->EnsureModelLoaded();
    std::vector<engine::Vector2> places;
    float walked = 0;
    for (const auto& cow : Ranch(kCowBarn)->Animals()) places.push_back(cow->Object->currentPosition);
    for (int second = 0; second < 60; second++) {
      Pass(1);
      expectRoom();
      for (int i = 0; i < kCows; i++) {
        engine::Vector2 now = Ranch(kCowBarn)->Animals()[i]->Object->currentPosition;
        // Stores the new place and adds the way from the old one. The sum runs over all six cows
        // for a minute, so one resting cow does not fail the test.
        walked += engine::Distance(std::exchange(places[i], now), now);
      }
    }
    EXPECT_GT(walked, 10) << "They have room to wander";
  }

  // Fetched again after the sign-in, since the controllers from before it are out of date.
  auto herd = Ranch(kCowBarn)->Animals();
  WaitUntil([&] { return std::ranges::all_of(herd, [](auto& cow) { return cow->Data->HasProduct(); }); }, 120);
  Pass(1);
  Picture("ranch-cows");
  std::int64_t before = InBarn(kMilk);
  Tap(herd[0]->Object);
  engine::SceneObject* pail = WaitFor("RanchGather");
  Pass(0.7);
  // The finger goes down on the pail and stays down until it has passed every cow, so that a
  // single request gathers from the whole herd.
  finger.Press(PointOf(pail));
  for (const auto& cow : herd) {
    // The finger moves from the cow's legs up to its head, which can be seen over the cow in front of it.
    for (float height : {0.45f, 1.1f}) {
      engine::Vector3 body = cow->Object->object->Position() + engine::Vector3::Up() * height;
      finger.Move(GameManager::Scene->MainCamera()->WorldToScreen(body).XY(), 0.2);
    }
  }
  finger.Release();
  WaitForAnswer("LivestockProductCollectReq");
  // Each cow gives one milk, so six more show that none was missed behind another.
  EXPECT_EQ(InBarn(kMilk), before + kCows);
}

TEST_F(Ranches, ACowHasItsWalkAmongFiveThatStandWithTheirMilk) {
  // Cells counted from the fence's lower corner. The sixth cow gets {1, 1}, with {2, 2}, {3, 1}
  // and {1, 3} taken around it, so just {1, 2} and {2, 1} are free beside it.
  constexpr GridPos kCells[] = {{2, 2}, {3, 1}, {1, 3}, {4, 2}, {2, 4}, {1, 1}};
  std::vector<std::string> cows;
  for (int number = 1; number <= 6; number++) {
    // Five cows have had their milk for ten minutes. The sixth waits two more hours for it, so it
    // stays without milk throughout the test.
    cows.push_back(fmt::format(R"({{"LivestockNo": {}, "LivestockRef": 5955, "ProduceAt": "now{}", "RanchNo": 2}})",
                               number, number < 6 ? "-00:10:00" : "+02:00:00"));
  }
  Land(fmt::format(R"({{"Town": {{"RanchList": {{"RanchNo=2": {{"LivestockList": [{}]}}}}}}}})", fmt::join(cows, ",")));
  StandAt({-13, 16});
  auto herd = Ranch(kCowBarn)->Animals();
  GridRect fence = Ranch(kCowBarn)->Footprint();
  for (std::size_t i = 0; i < herd.size(); i++) {
    herd[i]->EnsureModelLoaded();
    herd[i]->Object->SetPosition(
        {static_cast<float>(fence.xMin + kCells[i].gridX), static_cast<float>(fence.yMin + kCells[i].gridY)});
  }
  engine::Vector2 corner = herd[5]->Object->currentPosition;
  // It must get almost a whole cell away from the corner within thirty seconds.
  WaitUntil([&] { return engine::Distance(herd[5]->Object->currentPosition, corner) > 0.9f; }, 30);
}

TEST_F(Ranches, ARefusalLeavesNothingLockedAndNothingCounted) {
  GoToTheCoop();
  // Each request fails in two ways: first with a refusal in its own answer, then with an ErrorAck
  // in place of the answer. Hens 4 and 1 can be used twice because a failed request must not
  // change them.
  struct {
    const char *button, *request;
    int hen;
    sandbox::Mischief answer;
  } cases[] = {{"RanchFeed", "LivestockFeedPutReq", 4, {.Result = 1}},
               {"RanchFeed", "LivestockFeedPutReq", 4, {.Instead = std::make_shared<Kivra::ErrorAck>()}},
               {"RanchGather", "LivestockProductCollectReq", 1, {.Result = 1}},
               {"RanchGather", "LivestockProductCollectReq", 1, {.Instead = std::make_shared<Kivra::ErrorAck>()}}};
  for (auto& c : cases) {
    SCOPED_TRACE(c.button);
    servers->Misbehave(c.request, c.answer);
    Tap(Hen(c.hen)->Object);
    Sweep(c.button, {Hen(c.hen)->Object});
    // Answers are counted over the whole test. The refusal is the first answer to its request and
    // the ErrorAck the second.
    WaitForAnswer(c.request, c.answer.Result ? 1 : 2);
    Pass(4);
    EXPECT_EQ(Doing(), UIState::Normal);
    EXPECT_FALSE(Hen(c.hen)->IsLocked());
    // Feed or eggs that were already counted on the screen must be taken back after the failure.
    EXPECT_EQ(Me().Stuff->FxTotalCount, Me().Stuff->TotalCount());
    // An ErrorAck also brings up a message, which has to be closed before the next case can tap a
    // hen.
    if (c.answer.Instead) Touch("System Message Widget/Yes");
    Pass(1);
    TakeComplaints();
  }
}

TEST_F(Ranches, FeedIsCountedOffAlsoWhenThePlayerDoesNotWaitForTheAnswer) {
  GoToTheCoop();
  // The delay leaves time to close the menu while the request is still under way. The feed must be
  // counted off all the same, in the barn and on the screen.
  servers->Misbehave("LivestockFeedPutReq", {.Delay = 2});
  Tap(Hen(4)->Object);
  Sweep("RanchFeed", {Hen(4)->Object});
  UIManager::Instance().ChangeToBasicState();
  WaitForAnswer("LivestockFeedPutReq");
  Pass(4);
  EXPECT_EQ(InBarn(kHenFeed), 5);
  EXPECT_EQ(Me().Stuff->FxTotalCount, Me().Stuff->TotalCount());
}

TEST_F(Ranches, ABarnWithRoomForOneEggTakesOne) {
  // The barn holds 37 things, so a capacity of 38 leaves room for one egg although the finger
  // passes two hens that have one.
  GoToTheCoop(R"({"Player": {"Barn": {"BarnCapacity": 38}}})");
  ASSERT_EQ(Me().Stuff->TotalCount(), 37);
  Tap(Hen(1)->Object);
  Sweep("RanchGather", {Hen(1)->Object, Hen(2)->Object});
  WaitForAnswer("LivestockProductCollectReq");
  EXPECT_EQ(servers->CountOf("LivestockProductCollectReq"), 1);
  EXPECT_EQ(InBarn(kEgg), 6);
  // The two must differ: one egg was gathered, the other is still with its hen. It does not matter
  // which.
  EXPECT_NE(Hen(1)->Data->HasProduct(), Hen(2)->Data->HasProduct());
  EXPECT_FALSE(Hen(1)->IsLocked() || Hen(2)->IsLocked());
}

TEST_F(Ranches, AnEggThatAWorkerHasTakenMeanwhileDoesNotCostTheOther) {
  GoToTheCoop();
  Tap(Hen(1)->Object);
  // The function runs during the sweep and collects the egg of hen 1 first, as a worker would. The
  // finger's own request then still names a hen that has nothing left.
  Sweep("RanchGather", {Hen(1)->Object, Hen(2)->Object}, [this] {
    NetworkHelper::SendLivestockProductCollect(nullptr, {NetworkHelper::AddressOf(*Hen(1)->Data)}, nullptr);
    WaitForAnswer("LivestockProductCollectReq");
  });
  WaitForAnswer("LivestockProductCollectReq", 2);
  // One egg came from the worker's request and one from the finger's, so the missing egg did not
  // spoil the request for hen 2.
  EXPECT_EQ(InBarn(kEgg), 5 + 2);
  Pass(4);
  EXPECT_EQ(Me().Stuff->FxTotalCount, Me().Stuff->TotalCount());
}

TEST_F(Ranches, WithoutFeedOnePortionIsBoughtForCrystals) {
  GoToTheCoop(R"({"Player": {"Barn": {"BarnItemList": {"BarnItemRef=20119": {"BarnItemCount": 0}}}}})");
  Tap(Hen(4)->Object);
  Sweep("RanchFeed", {Hen(4)->Object});
  Pass(1);
  Picture("ranch-no-feed");
  // Nothing may be sent before the player has agreed to pay.
  EXPECT_EQ(servers->CountOf("LivestockFeedPutReq"), 0);
  Touch("CrystalPayment Widget/Crystal");
  Touch("CrystalPayment Widget/Crystal");
  WaitForAnswer("LivestockFeedPutReq");
  EXPECT_FALSE(Hen(4)->Data->IsHungry());
  // The portion that was bought is eaten at once, so the stock stays at 0.
  EXPECT_EQ(InBarn(kHenFeed), 0);
  EXPECT_EQ(Doing(), UIState::Normal);
}

TEST_F(Ranches, WalkingIntoAHenByJoystickGathersItsEggOnce) {
  GoToTheCoop();
  // No tap and no menu here: touching the hen on the way is enough to gather.
  WalkInto(Hen(1)->GetSceneObject());
  WaitForAnswer("LivestockProductCollectReq");
  EXPECT_FALSE(Hen(1)->Data->HasProduct());
  EXPECT_FALSE(Hen(1)->IsLocked());
}

TEST_F(Ranches, OneIsBuiltCompletedAndStocked) {
  constexpr int kPigGarden = 31003, kPig = 32003, kNew = 3;
  Land(R"({"Player": {"AvatarMoney": {"Coin": 9000}}, "Town": {"SpecialtyMakerList": []}})");
  StandAt({-21, 15});
  auto place = std::make_shared<Kivra::GrPos>();
  place->SetX(-19);
  place->SetY(20);
  NetworkHelper::SendRanchAdd(kPigGarden, place, Kivra::Blueprint::Direction::South, nullptr, nullptr);
  WaitForAnswer("RanchAddReq");
  ASSERT_TRUE(Ranch(kNew) && Ranch(kNew)->Scaffold);
  // Loads the model before it reads the name, and gives an empty name while there is none, so it
  // can be asked again and again in a wait.
  auto model = [] {
    Ranch(kNew)->EnsureModelLoaded();
    return Ranch(kNew)->Object ? Ranch(kNew)->Object->Model()->Name() : "";
  };
  WaitUntil([&] { return model() == "UnderConstruction_6b6"; });
  EXPECT_GE(Ranch(kNew)->GetLemurs().size(), 2u);
  // Stops ten seconds before the ten minutes of building are over, so that the ranch is finished
  // while the player has it selected. The lemurs and the focus grid must then go by themselves.
  Skip(10 * 60 - 10);
  Tap(Ranch(kNew)->ID());
  WaitFor("FX_FocusGrid");
  WaitUntil([&] { return model() == "UnderConstruction_6b6_Done"; });
  EXPECT_TRUE(Ranch(kNew)->GetLemurs().empty());
  WaitUntil([] { return !Find("FX_FocusGrid"); }, 2);

  // After the servers have refused the completion, the ranch must not appear complete when its model is loaded again.
  servers->Misbehave("RanchCompleteReq", {.Result = 1});
  Tap(Ranch(kNew)->ID());
  WaitForAnswer("RanchCompleteReq");
  TakeComplaints();
  // Throws the model away, so that the next call of model() has to choose one from the state after
  // the refusal.
  Ranch(kNew)->Rebuild();
  EXPECT_EQ(model(), "UnderConstruction_6b6_Done");
  Pass(1);
  Tap(Ranch(kNew)->ID());
  // The count includes the refused request, so the successful one is the second.
  WaitForAnswer("RanchCompleteReq", 2);
  EXPECT_EQ(model(), "Ranch_PigGarden");

  using Kivra::Blueprint::RanchType;
  // The same area is asked for twice. The number is given only when the type fits too, otherwise
  // 0.
  EXPECT_EQ(RanchManager::Instance().IsInRectRanchId(Ranch(kNew)->Footprint(), RanchType::Pork), kNew);
  EXPECT_EQ(RanchManager::Instance().IsInRectRanchId(Ranch(kNew)->Footprint(), RanchType::Egg), 0);
  NetworkHelper::SendLivestockBuy(kPig, kNew, nullptr, nullptr);
  WaitForAnswer("LivestockBuyReq");
  auto pig = LivestockManager::Instance().Find(kNew, 1);
  ASSERT_TRUE(pig);
  // An animal that was just bought has had no feed, so it starts out hungry.
  WaitUntil([&] { return pig->Object->GetCurrentState() == E_LIVESTOCK_STATE::HUNGRY; });
  ASSERT_EQ(pig->Object->Model()->GetComponent<AnimalEye>()->eyes.size(), 1u);
  Pass(1);
  Picture("ranch-built");
}

TEST_F(Ranches, CrystalsEndTheWaitAndTheMenuComesBack) {
  GoToTheCoop();
  Tap(Hen(1)->Object);
  Pass(1);
  NetworkHelper::SendLivestockProductFinishNow(3, kCoop, 3, Hen(3), nullptr);
  // Sent again before the first answer has come. One request may reach the servers, or the player
  // would pay twice for one egg.
  NetworkHelper::SendLivestockProductFinishNow(3, kCoop, 3, Hen(3), nullptr);
  // Gives up the selection while the answer is still on its way. Afterwards the coop must be
  // selected again.
  UIManager::Instance().DeselectObject();
  WaitForAnswer("LivestockProductFinishNowReq");
  EXPECT_EQ(servers->CountOf("LivestockProductFinishNowReq"), 1);
  // Hen 3 must have its egg within a second of the answer, not after the rest of its time.
  WaitUntil([] { return StateOfHen(3) == E_LIVESTOCK_STATE::PRODUCED; }, 1);
  EXPECT_FALSE(Hen(3)->IsLocked());
  EXPECT_EQ(UIManager::Instance().GetSelectedTarget(), Ranch(kCoop)->GetSceneObject());
}

TEST_F(Ranches, AnimalsShowTheirPowderAndWhetherTheGroundSuitsThem) {
  GoToTheCoop();
  engine::SceneObject* hen = Hen(4)->Object->Model();
  // The first effect shows with 3 powders and the second joins it with 5. The 0 comes last, to
  // show that both are switched off again.
  struct {
    int count;
    bool first, second;
  } powders[] = {{3, true, false}, {5, true, true}, {0, false, false}};
  for (auto& c : powders) {
    Tell<Kivra::LivestockChangeNoti>(fmt::format(R"({{"LivestockChangeList": [{{"LivestockChangeState":
        {{"RanchNo": 1, "LivestockNo": 4, "LuckyPowderCount": {}}}}}]}})",
                                                 c.count));
    EXPECT_EQ(hen->At("powder_effect/Powder_effect_1")->IsActive(), c.first) << c.count;
    EXPECT_EQ(hen->At("powder_effect/Powder_effect_2")->IsActive(), c.second) << c.count;
  }

  constexpr int kFire = 1, kWater = 2, kWood = 4;
  for (auto [element, suits] : {std::pair{kWood, true}, {kFire, false}, {kWater, false}}) {
    // Changes the ground under the coop without moving it. The hen's stencil may come on for wood
    // alone, and only while the hen is selected.
    Ranch(kCoop)->Object->element = element;
    Tap(Hen(4)->Object);
    Pass(1);
    if (suits) Picture("ranch-element");
    EXPECT_EQ(hen->GetComponent<ElementStencil>()->IsEnabled(), suits) << element;
    UIManager::Instance().DeselectObject();
    Pass(1);
    EXPECT_FALSE(hen->GetComponent<ElementStencil>()->IsEnabled());
  }
}

TEST_F(Ranches, WhatChangesWhileThePlayerIsIndoorsIsThereOnComingOut) {
  Land();
  auto house = BuildingManager::Instance().FindHouse();
  house->EnsureModelLoaded();
  engine::Vector3 door = SceneHelper::GetBuildingSpawnPoint(house->GetSceneObject())->Position();
  // StandAt takes a place on the ground, which is x and z of the position in space.
  StandAt({door.x, door.z});
  Tap(house->GetSceneObject());
  Touch("BuildingEnter");
  WaitUntil([] { return !DataManager::Instance().IsOutdoor() && Doing() == UIState::Normal; });
  // Indoors the controllers remain but the hens have no models, so the changes below meet records
  // without anything to move on the screen.
  EXPECT_FALSE(Hen(3)->Object);

  Tell<Kivra::RanchChangeNoti>(R"({"RanchChangeList": [{"RanchChangeMove":
      {"RanchNo": 1, "TownRef": 1, "Pos": {"X": -5, "Y": 28}, "Direction": "South"}}]})");
  // Ten minutes indoors are enough for hen 3 to finish its egg, which it must show once its model
  // is back.
  Skip(10 * 60);
  Pass(2);
  Tap(GameManager::Scene->MainCamera()->WorldToScreen(Find("Exit")->Position()).XY());
  WaitUntil([] { return DataManager::Instance().IsOutdoor() && Doing() == UIState::Normal; });

  StandAt({-5, 24});
  ASSERT_TRUE(Ranch(kCoop)->Object && Hen(3)->Object);
  // The coop was moved to Y 28 in the meantime. The hens stand anywhere inside the fence, so three
  // cells either way are allowed.
  EXPECT_NEAR(Hen(3)->Object->currentPosition.y, 28, 3);
  WaitUntil([] { return StateOfHen(3) == E_LIVESTOCK_STATE::PRODUCED; });
}

TEST_F(Ranches, AnimalsGoWhereTheirRanchGoes) {
  GoToTheCoop();
  // Places the coop in a town at the given X by a notice, just as if it had been moved elsewhere.
  auto moveTo = [&](int town, int x) {
    Tell<Kivra::RanchChangeNoti>(fmt::format(R"({{"RanchChangeList": [{{"RanchChangeMove":
        {{"RanchNo": 1, "TownRef": {}, "Pos": {{"X": {}, "Y": 20}}, "Direction": "South"}}}}]}})",
                                             town, x));
  };
  moveTo(1, -21);
  EXPECT_NEAR(Hen(1)->Object->currentPosition.x, -21, 3);

  moveTo(2, -21);
  // In another town the coop and its hens lose their controllers here, but the records stay and
  // carry the new town.
  EXPECT_FALSE(Ranch(kCoop) || Hen(1));
  EXPECT_EQ(DataManager::Instance().GetLivestock(kCoop, 1)->TownRefID, 2);

  moveTo(1, -5);
  // All four hens must come back with the coop, built again from their records.
  ASSERT_EQ(Ranch(kCoop)->Animals().size(), 4u);
  EXPECT_NEAR(Hen(1)->Object->currentPosition.x, -5, 3);

  Tell<Kivra::LivestockChangeNoti>(
      R"({"LivestockChangeList": [{"LivestockChangeRemove": {"RanchNo": 1, "LivestockNo": 2}}]})");
  EXPECT_FALSE(Hen(2));
  Tell<Kivra::RanchChangeNoti>(R"({"RanchChangeList": [{"RanchChangeRemove": {"RanchNo": 1}}]})");
  // Hen 2 went by itself and the other three with their coop, which leaves the two cows, both as
  // controllers and as records.
  EXPECT_EQ(LivestockManager::Instance().Ctrls.size(), 2u);
  EXPECT_EQ(DataManager::Instance().Livestocks.size(), 2u);
}

}  // namespace
