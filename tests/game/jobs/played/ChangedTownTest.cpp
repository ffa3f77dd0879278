/*
 * Plays long stretches in a town that has a second page and checks that the client's data, the
 * objects in the scene and the servers' state keep in step. The helpers of the fixture each do one
 * piece of rebuilding: they send a request or touch the screen, wait for the answer and check the
 * result. The first test chains them and then compares the town with what a fresh sign-in shows.
 * The others deal with changes that arrive from the servers or fall due while the player is
 * elsewhere.
 */
#include "game/characters/camera/CameraController.h"
#include "game/core/GameManager.h"
#include "game/core/SceneTransitions.h"
#include "game/data/events/AvatarEventData.h"
#include "game/data/events/EventData.h"
#include "game/data/player/AssetBasketData.h"
#include "game/data/player/StorageStuffData.h"
#include "game/data/town/ArtifactData.h"
#include "game/data/town/TownData.h"
#include "game/data/town/buildings/HouseData.h"
#include "game/data/town/buildings/HouseInteriorData.h"
#include "game/data/town/buildings/WorShipStatueSaveData.h"
#include "game/data/town/production/FactoryProductData.h"
#include "game/foundation/ServerTime.h"
#include "game/foundation/containers/FindBy.h"
#include "game/jobs/buildings/BuildingChanges.h"
#include "game/net/requests/FactoryProductRequests.h"
#include "game/net/requests/FactoryRequests.h"
#include "game/net/requests/FieldDecoRequests.h"
#include "game/net/requests/HouseRequests.h"
#include "game/net/requests/LivestockRequests.h"
#include "game/net/requests/RanchRequests.h"
#include "game/world/CachedSceneObjects.h"
#include "game/world/buildings/BuildingController.h"
#include "game/world/buildings/BuildingManager.h"
#include "game/world/helpers/Identity.h"
#include "game/world/ranches/LivestockController.h"
#include "game/world/ranches/LivestockManager.h"
#include "game/world/ranches/RanchManager.h"
#include "game/world/rooms/FurnitureManager.h"
#include "game/world/workshops/FactoryController.h"
#include "game/world/workshops/FactoryManager.h"
#include "game/world/workshops/FactoryObject.h"
#include "sandbox/Json.h"
#include "schema/design/Building.h"
#include "schema/wire/Barn.h"
#include "schema/wire/Common.h"
#include "schema/wire/FactoryProduct.h"
#include "schema/wire/FieldDeco.h"
#include "schema/wire/Interior.h"
#include "schema/wire/Money.h"
#include "tests/game/placing/EditedTown.h"

namespace {

using namespace NetworkHelper;
using Kivra::Blueprint::Direction;

// kCoop is the number of one particular ranch in the town; the other five name designs, which
// several things may share.
constexpr std::int32_t kCoop = 1, kBakery = 1012, kBread = 20120, kSnowySkin = 10122, kFence = 41003, kPaper = 40103;
constexpr InstanceID kStatue{IdentifierType::WorShipStatue, 1}, kBench{IdentifierType::Facility, 2};

// A piece of JSON without outer braces, since it is set into the Town or NeighbourTown object of
// the tests below. It goes in as an argument of fmt::format, so its own braces stay single.
constexpr const char* kSecondPage = R"(
    "TownRefList": {"+": [{"TownRef": 2, "IsNftLand": true, "TownCfgRef": 2, "BuildRef": 1, "Lock": false}]},
    "House": {"+": [{"HouseRef": 1, "TownRef": 2, "Pos": {"X": -6, "Y": -8}, "Direction": "South"}]})";

std::shared_ptr<Kivra::GrPos> Cell(int x, int y) {
  auto cell = std::make_shared<Kivra::GrPos>();
  cell->SetX(x);
  cell->SetY(y);
  return cell;
}

class ChangedTown : public EditedTown {
 protected:
  // Goes to the cell and lets the camera follow the player again.
  void StandAt(GridPos cell) {
    // Other steps, such as carrying a thing, can leave the camera looking elsewhere, and taps need
    // their target in view.
    GameManager::Scene->CameraController->SetLookAtTarget(Player().object);
    GoTo(cell);
  }

  void WaitForRest() {
    // The state can still be Normal just after a change has been asked for. Without this pause the
    // wait below could end before the change has begun.
    Pass(0.5);
    WaitUntil([] { return State() == UIState::Normal; }, 60);
  }

  // The helpers that use ASSERT return void, because GoogleTest allows it only in such functions.
  void TurnTo(int page) {
    SceneHelper::SwitchTown(page, nullptr);
    WaitForRest();
    ASSERT_EQ(Data().Town->TownRefID, page);
  }

  void BuildABakeryAndBake() {
    auto price = std::make_shared<Kivra::AvatarMoneyPay>();
    price->SetCoin(100);
    SendFactoryAdd(kBakery, Cell(-10, 6), Direction::South, nullptr, price);
    WaitForAnswer("FactoryAddReq");
    auto bakery = FactoryManager::Instance().FindByRefID(kBakery);
    ASSERT_TRUE(bakery);
    StandAt({-7, 9});
    // Lets the time for building go by, so that the tap finishes the bakery and sends
    // FactoryCompleteReq.
    Skip(700);
    Pass(1);
    Tap(bakery->ID());
    WaitForAnswer("FactoryCompleteReq");
    Pass(3);

    std::int64_t loaves = Me().GetStuffCount(kBread);
    SendFactoryProductAdd(*bakery->Data, kBread);
    WaitForAnswer("FactoryProductAddReq");
    // The servers number the products, so the loaf's number can be read only after the answer to
    // FactoryProductAddReq.
    std::int64_t loaf = Data().FactoryProducts.Find(bakery->ID().No())->Products.at(0)->ProductNo();
    SendFactoryProductFinishNowByTicket(*bakery->Data, loaf, 3002, 1);
    WaitForAnswer("FactoryProductFinishNowByTicketReq");
    // Collecting has no wait of its own. The count of loaves below relies on it having been
    // answered by the time the answer about the skin is there.
    SendFactoryProductCollect(std::make_shared<AssetBasketData>(), *bakery->Data, {loaf});
    SendFactorySkinApply(kSnowySkin);
    WaitForAnswer("FactorySkinApplyReq");
    EXPECT_EQ(Me().GetStuffCount(kBread), loaves + 1);
    EXPECT_EQ(bakery->Object->modelName, "Factory_BakerySnow");
  }

  void StoreTheFencesFromTheBench() {
    StandAt({-14, -13});
    Tap(kBench);
    // The fences are to vanish while the player is sitting, so the request must not go out before
    // the character has settled on the bench.
    WaitUntil([] { return Player().GetCurrentCharacterState() == E_CHARACTER_STATE::SIT_IDLE; });
    // Makes sure that a fence stood here at first; otherwise its absence below would prove
    // nothing.
    ASSERT_TRUE(Has({18, 5}, GridOccupants::Fence));
    SendFieldDecoRemoveByRef(kFence);
    WaitForAnswer("FieldDecoRemoveByRefReq");
    EXPECT_FALSE(Has({18, 5}, GridOccupants::Fence));
    // The next step walks and carries, so it has to wait until the player has left the bench.
    WaitUntil([] { return !Player().IsOccupyingProp(); });
    Pass(2);
  }

  void MoveTheStatueAndStoreIt() {
    StandAt({11, 9});
    Carry(kStatue, {12, 6});
    Touch("00_Place");
    WaitForAnswer("ActivityBuildingMoveReq");
    Pass(1);
    Picture("statue-moved");
    // The move has to arrive twice: in the controller that stands in the scene and in the data
    // that it was built from.
    EXPECT_EQ(BuildingManager::Instance().Ctrls.Find(kStatue)->Placement.GridPos, GridPos(12, 6));
    EXPECT_EQ(GetOrNull(Data().Buildings, kStatue)->LocalGridPos, GridPos(12, 6));

    Hold(kStatue);
    Touch("Store");
    WaitForAnswer("ActivityBuildingRemoveReq");
    EXPECT_FALSE(Find(kStatue));
    // The statue has not been lost: it has left the scene, and the storage now counts one of
    // design 1.
    EXPECT_EQ(Data().WorShipStatueSaveData->GetCount(1), 1);
    WaitForRest();
  }

  void CarryTheCoopToTheSecondPage() {
    // Feeds one animal first, so that the coop moves with a state of its own that must survive the
    // move and the sign-in.
    SendLivestockFeedPut(std::make_shared<AssetBasketData>(), {AddressOf(*Data().GetLivestock(kCoop, 4))}, {});
    WaitForAnswer("LivestockFeedPutReq");
    // The request to move names no page, so the second page has to be on show before it is sent.
    TurnTo(2);
    SendRanchMove(kCoop, Cell(6, 12), Direction::South, nullptr);
    WaitForAnswer("RanchMoveReq");
    StandAt({6, 8});
    Picture("coop-on-second-page");
    // The animals come along with their coop, all four of them.
    EXPECT_EQ(LivestockManager::Instance().Ctrls.size(), 4u);
    TurnTo(1);
    EXPECT_FALSE(RanchManager::Instance().Ctrls.Find(kCoop) || LivestockManager::Instance().Find(kCoop, 4));
  }

  void PaperTheRoomAndEnlargeTheHouse() {
    SceneHelper::VisitHouse(nullptr);
    WaitForRest();
    SendWallPaperAddAll(kPaper, {});
    WaitForAnswer("WallPaperAddAllReq");
    // The request papers the whole room; slot 002 of the front wall is taken as a sample.
    EXPECT_EQ(Find("front_wall")->At<Identity>("002")->refID, kPaper);
    Picture("papered");
    SceneHelper::LeaveHouse(nullptr);
    WaitForRest();
    // Read before the request, because the upgrade gives the house another design. The next grade
    // is asked for as the next design number, and the check below confirms that this raises the
    // grade by exactly one.
    int grade = Data().GetHouse()->HouseRef->Grade();
    SendHouseUpgrade(Data().GetHouse()->HouseRef->ID() + 1);
    WaitForAnswer("HouseUpgradeReq");
    EXPECT_EQ(Data().GetHouse()->HouseRef->Grade(), grade + 1);
  }

  // Sorted by slot, so that two rooms compare equal whatever the order of their lists.
  static std::map<int, int> Wallpapers() {
    std::map<int, int> bySlot;
    for (const auto& paper : Data().GetHouse()->InteriorData->WallpaperList)
      bySlot[paper->SlotNo()] = paper->FurnitureRef();
    return bySlot;
  }
};

TEST_F(ChangedTown, IsAfterADayOfRebuildingWhatAFreshSignInShows) {
  // The text passes through fmt::format, so its own braces are doubled and the single {} takes the
  // second page. It gives the player the level, money, materials and wallpaper that the steps
  // below use up, and sets the statue at (8, 6).
  EnterAt({11, 9}, fmt::format(R"({{
      "Player": {{"AvatarLevel": {{"Level": 18, "Exp": 3200, "RewardLevel": 18}},
        "AvatarMoney": {{"Coin": 90000, "Crystal": 5000, "FreeCrystal": 5000}},
        "Barn": {{"BarnCapacity": 2000, "BarnItemList": {{
          "6": {{"BarnItemCount": 8}}, "7": {{"BarnItemCount": 10}}, "8": {{"BarnItemCount": 6}}}}}},
        "Furniture": {{"FurnitureItemList": [{{"FurnitureRef": 40103, "ItemCount": 30}}]}}}},
      "Town": {{"FarmList": [], "FactoryList": [], {},
        "FactorySkinList": [{{"SkinRef": 10121, "Apply": true}}, {{"SkinRef": 10122, "Apply": false}}],
        "ActBuildingList": [
          {{"BuildingNo": 1, "BuildingRef": 1, "TownRef": 1, "Pos": {{"X": 8, "Y": 6}}, "Direction": "South"}}]}}}})",
                               kSecondPage));
  BuildABakeryAndBake();
  StoreTheFencesFromTheBench();
  MoveTheStatueAndStoreIt();
  CarryTheCoopToTheSecondPage();
  // Both pages have been built anew since the statue was stored, and neither may bring it back.
  EXPECT_FALSE(Find(kStatue)) << "it stays in the storage";
  PaperTheRoomAndEnlargeTheHouse();

  Pass(6);
  // A copy taken before the sign-in, which loads the house again.
  auto papers = Wallpapers();
  ExpectSameAfterSignIn();
  EXPECT_EQ(Wallpapers(), papers);
}

TEST_F(ChangedTown, AHostRefurnishesAnotherPageWhileTheVisitorsRoomStaysAsItIs) {
  EnterAt({0, 0}, fmt::format(R"({{"NeighbourTown": {{{}}},
      "Neighbour": {{"Furniture": {{"FurnitureItemList": [{{"FurnitureRef": 40003, "ItemCount": 2}}]}}}}}})",
                              kSecondPage));
  SceneHelper::LeaveTown(Sandbox::kNeighbour, false);
  // The first TownLoadFinishedReq came from the player's own town, so the second one means that
  // the neighbour's town is ready.
  WaitUntil([&] { return servers->CountOf("TownLoadFinishedReq") == 2; }, 60);
  WaitForRest();
  SceneHelper::VisitHouse(nullptr);
  WaitForRest();
  auto addChair = [&](int page) {
    auto chair = fmt::format(
        R"({{"FurnitureRef": 40003, "Pos": {{"X": 1, "Y": -1}}, "Direction": "South", "TownRef": {}}})", page);
    // The servers are asked in the neighbour's name, so the visitor learns of the chair only
    // through the notification that follows.
    EXPECT_EQ(servers->AskAsNeighbour("DecoItemAddReq", chair), "Success");
    Pass(0.3);
  };

  addChair(2);
  // The chair belongs to the house on page 2. It must appear in that house's data, but neither in
  // the data nor in the scene of the room where the visitor stands.
  EXPECT_EQ(FurnitureManager::Instance().Ctrls.Count(), 0);
  EXPECT_TRUE(Data().GetHouse()->InteriorData->DecoList.empty());
  EXPECT_EQ(BuildingChanges::HouseOf(2)->InteriorData->DecoList.size(), 1u);
  addChair(1);
  EXPECT_EQ(FurnitureManager::Instance().Ctrls.Count(), 1);
}

TEST_F(ChangedTown, EventsEndOnTimeThoughPagesAreTurned) {
  EnterAt({0, 0}, fmt::format(R"({{"Town": {{{}}}, "Events": {{
      "AttendanceEventList": {{"0": {{"EndAt": "now+00:05:00"}}}},
      "GoalAchieveEventList": {{"0": {{"EndAt": "now+00:06:00"}}}},
      "MoneyAchieveEventList": {{"0": {{"EndAt": "now+00:07:00"}}}}}}}})",
                              kSecondPage));
  // Gives nothing once the event has left the list, which is how the tests see that it has ended.
  auto endOf = [](PayEventType type) {
    auto event = FindBy(Me().EventData->EventList, &EventData::EventType, type);
    return event ? std::optional(event->ExpireAt) : std::nullopt;
  };
  // Skips to three seconds after the end; with five minutes left that is 303 seconds. If the event
  // has gone too early, value() throws and the test fails.
  auto skipPastEndOf = [&](PayEventType type) { Skip((endOf(type).value() - ServerNow()).TotalSeconds() + 3); };

  skipPastEndOf(PayEventType::AttendanceEvent);
  EXPECT_FALSE(endOf(PayEventType::AttendanceEvent));
  TurnTo(2);
  skipPastEndOf(PayEventType::GoalAchieveEvent);
  EXPECT_FALSE(endOf(PayEventType::GoalAchieveEvent));

  // The last event ends during the change of scenes, when no timers run.
  SceneHelper::SwitchTown(1, nullptr);
  // Waits only until the data has turned to page 1, not until the scene is at rest, so that the
  // last event ends in between.
  WaitUntil([] { return Data().Town->TownRefID == 1; });
  skipPastEndOf(PayEventType::MoneyAchieveEvent);
  WaitForRest();
  EXPECT_FALSE(endOf(PayEventType::MoneyAchieveEvent));
}

TEST_F(ChangedTown, ABarnThatIsToldAnewReachesThoseWhoWatchIt) {
  EnterAt({0, 0});
  int heard = 0;
  // Skip(1) passes over the value that is there at the start. The subscription is held in a
  // variable so that it lasts to the end of the test.
  engine::Subscription watcher = Me().Stuff->ChangedAt.Skip(1).Subscribe([&] { ++heard; });
  auto tell = [&](const char* fields) {
    servers->Notify(*sandbox::MakeRecord(Kivra::BarnItemUpdateNoti::kRecordType, sandbox::Json::parse(fields)));
    Pass(0.3);
  };
  tell(
      R"({"Barn": {"BarnCapacity": 70, "TypeCount": 9, "BarnItemList": [{"BarnItemRef": 20120, "BarnItemCount": 9}]}})");
  // A message without a barn changes nothing: no second call to the watcher, and the stock stays
  // as the first message left it.
  tell("{}");
  EXPECT_EQ(heard, 1);
  EXPECT_EQ(Me().GetStuffCount(kBread), 9);
  // The barn that was told replaces the old one entirely, so whatever else the player had is gone.
  EXPECT_EQ(Me().Stuff->Items.size(), 1u);
  EXPECT_EQ(Me().Stuff->Capacity(), 70);
}

TEST_F(ChangedTown, ANumberThatIsFreedAndGivenAgainInOneListBelongsToTheNewThing) {
  EnterAt({15, 5});
  // The changes have to be applied in the order of the list. Number 10 is freed and then given to
  // a new thing at (18, 8); if removals ran after additions, the new thing would vanish with the
  // old one.
  servers->Notify(*sandbox::MakeRecord(Kivra::FieldDecoChangeNoti::kRecordType, sandbox::Json::parse(R"({
      "FieldDecoChangeList": [{"FieldDecoChangeRemove": {"FieldDecoNo": 10}}, {"FieldDecoChangeRemove": {"FieldDecoNo": 11}},
        {"FieldDecoChangeAdd": {"NewFieldDeco":
          {"FieldDecoNo": 10, "ArtifactRef": 41001, "TownRef": 1, "Pos": {"X": 18, "Y": 8}, "Direction": "South"}}},
        {"FieldDecoChangeRemove": {"FieldDecoNo": 12}}]})")));
  Pass(0.3);
  for (int y : {4, 5, 6}) EXPECT_FALSE(Has({18, y}, GridOccupants::Fence)) << y;
  EXPECT_FALSE(Data().FieldDecos.Contains(11) || Data().FieldDecos.Contains(12));
  EXPECT_EQ(GetOrNull(Data().FieldDecos, 10)->GridPos, GridPos(18, 8));
  // The scene has to follow as well as the data: number 10 must have an object again.
  EXPECT_TRUE(Find(InstanceID{IdentifierType::FieldDeco, 10}));
}

}  // namespace
