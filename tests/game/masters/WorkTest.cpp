/*
 * Plays the work of hired workers from the choice of a place and goods to the emptied bag. The
 * tests use the screens where these matter and send requests through NetworkHelper where they do
 * not, then compare the player's data, the bodies in the scene and the open widgets. A test enters
 * the village with its own changes to the data, and its later steps build on the stock, bags and
 * jobs that the earlier ones left, so their order matters. Misbehave makes the servers answer a
 * request late or refuse it.
 */
#include "engine/widgets/InterfaceRoot.h"
#include "game/characters/looks/EquipmentResource.h"
#include "game/characters/pets/ElfPetController.h"
#include "game/characters/pets/PetManager.h"
#include "game/core/SceneTransitions.h"
#include "game/data/DataManager.h"
#include "game/data/town/TownData.h"
#include "game/data/town/production/FarmData.h"
#include "game/foundation/ServerTime.h"
#include "game/interaction/placement/UIStateFarmRangeSelect.h"
#include "game/net/requests/FarmRequests.h"
#include "game/net/requests/MasterRequests.h"
#include "game/net/requests/RanchRequests.h"
#include "game/net/requests/TreeRequests.h"
#include "game/ui/framework/WidgetManager.h"
#include "game/ui/screens/masters/ContentSelectWidget.h"
#include "game/ui/screens/masters/MasterWorkBagContentWidget.h"
#include "game/ui/screens/masters/MasterWorkBagWidget.h"
#include "game/world/buildings/BuildingManager.h"
#include "game/world/buildings/HouseController.h"
#include "game/world/fields/FarmController.h"
#include "game/world/fields/FarmManager.h"
#include "game/world/helpers/SceneHelper.h"
#include "game/world/markers/Warp.h"
#include "schema/design/Stuff.h"
#include "schema/wire/Common.h"
#include "tests/game/masters/TownWithMasters.h"

namespace {

using Kivra::WorkKind;

class MastersAtWork : public TownWithMasters {
 protected:
  // Searches from the root of the interface, so it serves the strip of crops as well as the strip
  // of foods. The slots found must have their data, which is read unchecked. Goods that are not
  // offered give null, at which PressAt throws.
  engine::SceneObject* GoodsInStrip(std::int32_t stuff) {
    for (auto* slot : WidgetManager::Instance().GetUIRoot()->object->GetComponentsInChildren<ContentSelectSlot>()) {
      if (slot->data->stuff->ID() == stuff) return slot->object;
    }
    return nullptr;
  }

  // Goes past the screens and returns once the client's data says that the worker is working. The
  // body may still be on its way, so tests that need it at the place wait for the distance too.
  // The target is a crop for plots, while the calls for a tree and a ranch pass 1.
  void SendToWork(std::int64_t id, WorkKind kind, int no, int target) {
    NetworkHelper::SendMasterSendToWorkReq(id, kind, no, target, 0);
    WaitUntil([=] { return Worker(id)->IsWorking(); });
  }
};

TEST_F(MastersAtWork, OneIsSentToThePlotsIsFedAndHandsOverPartOfTheBag) {
  // The elf is tied to worker 1, Hollis. It must appear when he goes to work and be gone when he
  // leaves.
  EnterVillage(R"("ElfList": {"0": {"FollowLead": false, "MasterId": 1}})", R"("TreeList": [])");
  StandAt({12, 13});
  Tap(Workplace(WorkKind::Farm, 11)->GetSceneObject());
  Pass(1.5);
  Picture("plot-menu");
  Press("ChooseWorkMasterButton");
  // CardOf waits for the screen first, so null here means that Quill is not offered, not that the
  // list is still loading.
  EXPECT_FALSE(CardOf(kQuill, "MasterChooseWorkWidget")) << "he has no room";
  PressAt(CardOf(kHollis, "MasterChooseWorkWidget"));
  Picture("work-page-empty");
  Press("WorkContent");
  Picture("crops");
  Press("MasterWorkContentSelectWidget/Right");
  Press("MasterWorkContentSelectWidget/Left");
  PressAt(GoodsInStrip(kCarrot));
  EXPECT_EQ(TextOf("WorkContent/Name"), "Carrot");

  Press("BtnSupplyAdd");
  Picture("foods");
  PressAt(GoodsInStrip(kApple));
  // The meal counts before the work starts: the bar reads 33 of 50, and the stock in the data and
  // the count on the strip's slot must agree on 5.
  EXPECT_EQ(TextOf("SupplyBar/Label"), "33/50");
  EXPECT_EQ(Me().Seed->FindItemByRefID(kApple), 5);
  EXPECT_EQ(GoodsInStrip(kApple)->GetComponent<ContentSelectSlot>()->data->hasCount, 5);
  PressBack();
  Pass(0.5);
  // A press takes 0.7 seconds and the answer 1 second, so the second press comes before the first
  // answer. Starting from off, three presses go on, off, on, and late answers must not turn the
  // last one back.
  servers->Misbehave("MasterSetAutoEatReq", {.Delay = 1});
  for (int time = 0; time < 3; time++) Press("AutoSupply");
  EXPECT_TRUE(Worker(kHollis)->Data->IsOpenAutoEat());
  Picture("work-page");
  Press("BtnStartWork");
  ASSERT_TRUE(Body(kHollis));
  EXPECT_TRUE(IsFree());
  EXPECT_GT(Between(kHollis, WorkKind::Farm, 11), 10) << "he comes from the work house";
  WaitUntil([] { return Between(kHollis, WorkKind::Farm, 11) < 0.5f; }, 9);
  auto elf = PetManager::Instance().ElfPets.Find(1);
  EXPECT_TRUE(elf && elf->Object->object->IsActive());

  // Hollis sows the two empty plots, and harvests wheat, corn and carrots when they are ripe.
  Skip(20);
  // The plot is sown but not locked, so the player can still tap it and see the menu with the
  // remaining time.
  EXPECT_TRUE(FarmManager::Instance().Ctrls.Find(11)->Data->HasCrop());
  EXPECT_FALSE(Workplace(WorkKind::Farm, 11)->IsLocked());
  EXPECT_EQ(Me().Seed->FindItemByRefID(kCarrot), 12);
  Tap(Workplace(WorkKind::Farm, 11)->GetSceneObject());
  Pass(1.5);
  Picture("plot-worked");
  // The seconds are left out of the comparison, because they depend on how long Hollis walked.
  EXPECT_NE(TextOf("ChooseWorkMasterButton/Time").find("03:59:"), std::string::npos);
  Skip(400);
  UIManager::Instance().DeselectObject();
  UIManager::Instance().ChangeToBasicState();
  // Taken before anything is handed over, because the check of the stock below needs the amount of
  // wheat that was in the bag.
  auto bag = Worker(kHollis)->WorkBag();
  ASSERT_EQ(bag.size(), 3u);

  OpenView("Master/MasterWorkBagWidget");
  Picture("bags");
  PressAt(WaitFor("MasterWorkBagWidget")->GetComponentInChildren<MasterWorkBagSlot>()->object);
  // Picks the first goods in the bag, which the check after "Get" expects to be the wheat.
  PressAt(WaitFor("MasterWorkBagContentWidget")->GetComponentInChildren<MasterWorkBagContentSlot>()->object);
  Picture("bag");
  Press("Get");
  // With 4 wheat in the bag, for example, the stock would have to grow from 11 to 15.
  EXPECT_EQ(Me().Seed->FindItemByRefID(kWheat), 11 + *bag.Find(kWheat));
  EXPECT_EQ(Worker(kHollis)->WorkBag().size(), 2u);
  Press("MasterWorkBagWidget/Cancel");

  // Moving one of Hollis's plots ends his work. He then waits with the rest of his goods.
  auto place = std::make_shared<Kivra::GrPos>();
  place->SetX(4);
  place->SetY(10);
  // Hollis was sent to plot 11, yet moving plot 12 is enough, because his work covers several
  // plots.
  NetworkHelper::SendFarmMove(12, place, nullptr);
  WaitUntil([] { return IsWritten("the work has stopped"); });
  WaitUntil([] { return !Worker(kHollis)->IsWorking(); });
  Pass(1);
  Picture("waiting");
  EXPECT_TRUE(Find("MasterWaitCollectWidget"));
  // The two are Hollis, with the corn and carrots that are left, and Marigold with her eggs. Quill
  // has no work and no body.
  EXPECT_EQ(Bodies(), 2u);
  OpenView("Master/MasterListWidget");
  Press("Collect");
  Press("GetAll");
  // Whoever has handed over everything and has no work leaves the scene.
  EXPECT_EQ(Bodies(), 0u);
  EXPECT_FALSE(PetManager::Instance().ElfPets.Find(1));
  EXPECT_FALSE(Find("MasterWaitCollectWidget") || Find("MasterWorkBagWidget"));
  // "GetAll" empties more than Hollis's bag: the 11 eggs include the six that Marigold held.
  EXPECT_EQ(Me().Stuff->FindItemByRefID(kEgg), 11);

  // Marigold gets a body from the pool, which must have nothing left of its last user.
  SendToWork(kMarigold, WorkKind::Farm, 11, kCarrot);
  WaitUntil([] { return Between(kMarigold, WorkKind::Farm, 11) < 0.5f; });
  Picture("reused");
  std::vector<std::int32_t> worn;
  for (auto& [id, piece] : Body(kMarigold)->equippedResources) {
    // Only pieces with a holder object count as worn; an entry without one is skipped.
    if (piece->HolderObject) worn.push_back(id);
  }
  // The order does not matter but the number does, so a piece left over from Hollis fails here
  // just as a missing one does.
  EXPECT_TRUE(std::ranges::is_permutation(worn, Worker(kMarigold)->Data->MountingsList()));
  EXPECT_FALSE(Find("MasterWaitCollectWidget"));
}

TEST_F(MastersAtWork, WhoLooksForWorkForOneChoosesAPlotAndTheServersDecide) {
  EnterVillage("", R"("TreeList": [])");
  OpenView("Master/MasterListWidget");
  PressAt(CardOf(kHollis, "MasterListWidget"));
  Press("BtnWorkTab");
  // No workplace is chosen yet, so this brings up a message instead of the crops. "Yes" must close
  // the screens, so that the player can go and tap a plot.
  Press("WorkContent");
  Picture("work-where");
  Press("Message Widget/Yes");
  Pass(1);
  EXPECT_TRUE(IsFree());
  StandAt({12, 13});
  Tap(Workplace(WorkKind::Farm, 11)->GetSceneObject());
  Pass(1.5);
  Press("ChooseWorkMasterButton");
  PressAt(CardOf(kHollis, "MasterChooseWorkWidget"));
  Press("WorkContent");
  PressAt(GoodsInStrip(kCarrot));
  // Only the client's data is changed, after the goods are chosen. The client now believes that
  // Hollis is exhausted, but must still send the request and leave the decision to the servers.
  Worker(kHollis)->Data->SetVit(0);
  Worker(kHollis)->Data->SetLastRefreshVitAt(ServerNow());
  servers->Misbehave("MasterSendToWorkReq", {.Result = static_cast<int>(Kivra::MasterSendToWorkResult::Error)});
  Press("BtnStartWork");
  WaitForAnswer("MasterSendToWorkReq");
  Pass(0.3);
  Picture("work-tired");
  // After the refusal the work page stays open for another try, and Hollis must not count as
  // working in the client's data.
  EXPECT_TRUE(Find("BtnStartWork"));
  EXPECT_FALSE(Worker(kHollis)->IsWorking());
}

TEST_F(MastersAtWork, OneEatsUnaskedAndLeavesInTheBagWhatDoesNotFit) {
  // The barn has room for 9 - 5 = 4 eggs. Of Marigold's six, four fit and two must stay in her
  // bag. Hollis starts with a strength of 1, so he soon has to eat.
  EnterVillage(R"("Barn": {"BarnCapacity": 9, "BarnItemList": [{"BarnItemRef": 52001, "BarnItemCount": 5}]},
                  "AvatarMasterList": {"0": {"Vit": 1, "IsOpenAutoEat": true}})");
  // Automatic eating takes only foods on this list, so the apple must be on it before Hollis
  // starts.
  NetworkHelper::SendMasterSetAutoFoodReq(kApple, true);
  WaitForAnswer("MasterSetAutoFoodReq");
  EXPECT_EQ(Me().MasterData->AutoEatItemList(), std::vector{kApple});
  SendToWork(kHollis, WorkKind::Farm, 1, kCarrot);
  Skip(10);
  EXPECT_EQ(Worker(kHollis)->Supply(), 3);
  EXPECT_EQ(Me().Seed->FindItemByRefID(kApple), 5);
  // With the apple off the list, nothing is left that he may eat unasked. His strength runs out
  // during the next skip and his work ends as VitEnd, although five apples are in stock.
  NetworkHelper::SendMasterSetAutoFoodReq(kApple, false);
  // The number counts the answers to this request since the start, so 2 means the one that takes
  // the apple off.
  WaitForAnswer("MasterSetAutoFoodReq", 2);
  Skip(40);
  EXPECT_EQ(Worker(kHollis)->WorkInfo()->WorkStatus(), Kivra::WorkStatus::VitEnd);

  OpenView("Master/MasterWorkBagWidget");
  Press("GetAll");
  EXPECT_TRUE(IsWritten("; 2 would stay"));
  Press("B2/Yes");
  EXPECT_EQ(*Worker(kMarigold)->WorkBag().Find(kEgg), 2);
  // Marigold still has two eggs and goes on waiting, while Hollis has nothing left to hand over
  // and is gone.
  EXPECT_TRUE(Body(kMarigold) && !Body(kHollis));
  Pass(6);  // until the goods have flown to the HUD
  // The client worked out the split of the eggs itself, and signing in again shows whether the
  // servers arrived at the same stock and bags.
  ExpectSameAfterSignIn();
}

// The silo has room, but nobody has gathered anything that belongs there.
TEST_F(MastersAtWork, NothingIsCollectedIntoAFullBarn) {
  // Five eggs fill a barn of five, so not even one of Marigold's eggs fits.
  EnterVillage(R"("Barn": {"BarnCapacity": 5, "BarnItemList": [{"BarnItemRef": 52001, "BarnItemCount": 5}]})");
  OpenView("Master/MasterWorkBagWidget");
  // The second round shows that the bag can be opened again after it was closed.
  for (int time = 0; time < 2; time++) {
    PressAt(WaitFor("MasterWorkBagWidget")->GetComponentInChildren<MasterWorkBagSlot>()->object);
    Press("MasterWorkBagContentWidget/Close");
  }
  Press("GetAll");
  Picture("stores-full");
  EXPECT_TRUE(Find("Storage Full Widget"));
  // The client sees by itself that nothing fits, and does not ask the servers.
  EXPECT_EQ(servers->CountOf("MasterCollectReq"), 0);
  PressBack();
  Pass(0.7);

  // The screen that enlarges the stores must not open behind the screen of the workers' bags.
  for (std::string list : {"Master/MasterListWidget", "Pet/PetListWidget"}) {
    // The lists of workers and of pets both lead to the same screen of bags, so the way to the
    // stores is tried from both.
    OpenView(list);
    Press("Collect");
    Press("GetAll");
    Press("Storage Full Widget/Expand");
    EXPECT_TRUE(Find("Storage Widget"));
    EXPECT_FALSE(Find("MasterWorkBagWidget"));
  }
}

TEST_F(MastersAtWork, AtTreesRanchesAndFactoriesAndWhileThePlayerIsIndoors) {
  // Position 1 is Marigold, who loses her work at the coop and is free for a new task. Position 2
  // is Quill, who is made ready and gets slot 3, so that he can be chosen this time.
  EnterVillage(R"("AvatarMasterList": {"1": {"WorkInfo": null}, "2": {"ReadyForWork": true}},
                  "MasterWorkSlotChangeBase": {"MasterWorkSlotDetailList": {"SlotNo=3": {"MasterId": 3}}})");
  StandAt({12, 18});
  Tap(Workplace(WorkKind::Tree, 2)->GetSceneObject());
  Pass(1.5);
  Picture("tree-menu");
  Press("ChooseWorkMasterButton");
  PressAt(CardOf(kHollis, "MasterChooseWorkWidget"));
  // At a tree this does not send Hollis off yet: a dialog first asks for how many times the player
  // pays.
  Press("BtnStartWork");
  Press("DRT/Count");
  Type("1000");
  Pass(0.2);
  // The field cuts 1000 down to its maximum of 999, and the request must carry the number that is
  // shown, not the one that was typed.
  EXPECT_EQ(TextOf("DRT/Count"), "999");
  Picture("pay-times");
  Press("Confirm");
  EXPECT_EQ(servers->Last<Kivra::MasterSendToWorkReq>()->PayTimes(), 999);
  WaitUntil([] { return Body(kHollis)->GetCurrentCharacterState() == E_CHARACTER_STATE::SHAKE_TREE; });
  Pass(0.4);
  Picture("shaking");
  // He stands beside the tree, about 1.5 away, and not in it as he would at a plot.
  EXPECT_NEAR(Between(kHollis, WorkKind::Tree, 2), 1.5f, 0.1f);
  EXPECT_TRUE(Worker(kHollis)->WorkBag().Contains(kApple));

  // The button of a tree at which Hollis works opens his own screen at once.
  Tap(Workplace(WorkKind::Tree, 2)->GetSceneObject());
  Press("ChooseWorkMasterButton");
  Pass(0.7);
  Picture("working");
  Press("BtnStopWork");
  Press("B2/Yes");
  EXPECT_FALSE(Worker(kHollis)->IsWorking());
  Press("BtnStartWork");
  // Stopping leaves the apples in his bag, and with goods in it he cannot be sent out again.
  EXPECT_TRUE(IsWritten("in the bag first"));
  UIManager::Instance().ChangeToBasicState();

  StandAt({-7, 10});
  Tap(Workplace(WorkKind::Factory, 2)->GetSceneObject());
  WaitFor("Factory Widget");
  Pass(1);
  Picture("factory");
  Press("ChooseWorkMasterButton");
  PressAt(CardOf(kQuill, "MasterChooseWorkWidget"));
  Press("WorkContent");
  PressAt(GoodsInStrip(kBread));
  Press("BtnStartWork");
  Skip(10);
  Pass(1);
  Picture("at-factory");
  EXPECT_TRUE(Worker(kQuill)->WorkBag().Contains(kBread));
  // The limit is wider than the 0.5 used at plots, since the distance is measured to the factory's
  // own position and he only has to be near it.
  EXPECT_LT(Between(kQuill, WorkKind::Factory, 2), 5);

  // Marigold begins to work while the player is indoors. When the player comes out, she and the other workers are
  // there.
  StandAt({0, -2});
  Tap(BuildingManager::Instance().FindHouse()->GetSceneObject());
  Touch("BuildingEnter");
  WaitUntil([] { return !DataManager::Instance().IsOutdoor() && IsFree(); });
  // Sent by request, since her workplace is not in the scene while the player is in the house.
  SendToWork(kMarigold, WorkKind::Ranch, 1, 1);
  Skip(20);
  // Two different checks: Marigold must not get a body at all, while Quill, who had one outdoors,
  // must merely not be active.
  EXPECT_FALSE(Body(kMarigold) || MasterManager::Instance().IsActive(kQuill));
  EXPECT_FALSE(Find("MasterWaitCollectWidget"));
  Pass(1.5);
  Tap(SceneHelper::FindExitWarp());
  WaitUntil([] { return DataManager::Instance().IsOutdoor() && IsFree(); });
  // Hollis waits with his apples, Quill is at the factory and Marigold is at the ranch.
  EXPECT_EQ(Bodies(), 3u);
  EXPECT_TRUE(Find("MasterWaitCollectWidget"));
  EXPECT_LT(Between(kMarigold, WorkKind::Ranch, 1), 6);
  // Her work began without a scene to stand in, so her height is checked too: she must be on the
  // ground.
  EXPECT_NEAR(Body(kMarigold)->currentHeight, 0, 0.5f);
  EXPECT_TRUE(Worker(kMarigold)->WorkBag().Contains(kEgg));

  NetworkHelper::SendRanchRemove(1, 31001);
  WaitUntil([] { return !Worker(kMarigold)->IsWorking(); });
  SignInAgain();
  // The village was already loaded once in this test, so the second answer is the one that belongs
  // to the new sign-in.
  WaitForAnswer("TownLoadFinishedReq", 2);
  // Hollis still has goods to hand over and Quill still works, so both must come back. Marigold
  // has eggs too, but no place left to wait at.
  EXPECT_TRUE(Body(kHollis) && Body(kQuill));
  EXPECT_FALSE(Body(kMarigold)) << "her ranch is gone";
}

TEST_F(MastersAtWork, NobodyGoesOnAtATreeThatIsGone) {
  EnterVillage(R"("AvatarMasterList": {"1": {"WorkInfo": null}})");
  SendToWork(kHollis, WorkKind::Tree, 2, 1);
  // Nothing tells Hollis to stop: the removal of tree 2 alone must end his work in the client's
  // data.
  NetworkHelper::SendTreeRemove({2}, {}, {});
  WaitUntil([] { return !Worker(kHollis)->IsWorking(); });
}

TEST_F(MastersAtWork, OneAtThePlotsStrollsFromPlotToPlot) {
  // No crop is ripe, so the servers send Hollis nowhere.
  EnterVillage(
      R"("AvatarMasterList": {"0": {"WorkInfo": {"WorkKind": "Farm", "WorkTarget": 50001, "WorkStatus": "Working",
                  "ManPosNoList": [7], "LastPosId": 7, "StartTime": "now", "EndTime": "now+01:00:00"}}})");
  StandAt({12, 13});
  // Both conditions are needed. The distance alone would also hold while he is walking between two
  // plots, where the count below would find none under him.
  WaitUntil([] { return Between(kHollis, WorkKind::Farm, 7) > 2 && !Body(kHollis)->IsMoving(); });
  int plotsUnderHim = 0;
  // A comparison adds 1 or 0, so the sum is the number of plots within 0.3 of him. One means that
  // he stands on a plot and not between two.
  for (int no = 1; no <= 12; no++) plotsUnderHim += Between(kHollis, WorkKind::Farm, no) < 0.3f;
  EXPECT_EQ(plotsUnderHim, 1);

  // A button on Hollis's screen moves the camera to him from anywhere.
  StandAt({-16, -2});
  OpenView("Master/MasterListWidget");
  Picture("list-working");
  PressAt(CardOf(kHollis, "MasterListWidget"));
  Press("BtnWorkTab");
  Press("BtnGoMaster");
  Pass(1.5);
  // {640, 360} is the middle of the screen, and Hollis must be seen within 150 of it.
  EXPECT_LT(engine::Distance(PointOf(Body(kHollis)), {640, 360}), 150);

  // The state is entered directly, without the buttons that lead to it, for plot 7.
  auto range = std::make_shared<UIStateFarmRangeSelect>(FarmManager::Instance().Ctrls.Find(7));
  UIManager::Instance().ChangeState(range);
  Pass(1);
  Picture("farm-range");
  // The range can be moved in two ways: dragged from (10, 7) to (7, 4), or set down by a tap at
  // another place.
  Drag(GridPos(10, 7), GridPos(7, 4));
  EXPECT_EQ(range->posData.GridPos, GridPos(7, 4));
  Tap(GridPos(13, 10));
  EXPECT_EQ(range->posData.GridPos, GridPos(13, 10));
  Press("FarmRangeSelectWidget/Cancel");
  EXPECT_TRUE(IsFree());
  EXPECT_FALSE(Find("FarmRangeSelectWidget"));

  // Hollis is shown only on the land where he works.
  for (auto [land, bodies] : {std::pair(2, 0u), std::pair(1, 2u)}) {
    SceneHelper::SwitchTown(land, nullptr);
    // There may be no town while the lands change, so this is tested before Town() is read.
    WaitUntil([land] { return DataManager::Instance().Town && Town().TownRefID == land && IsFree(); });
    Pass(0.5);
    // Land 2 shows nobody. Back on land 1 there are two again, Hollis at work and Marigold with
    // her eggs.
    EXPECT_EQ(Bodies(), bodies);
  }
}

}  // namespace
