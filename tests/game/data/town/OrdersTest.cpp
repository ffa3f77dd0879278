/*
 * Checks the order board and the boats of a town. Orders are built from JSON records and matched
 * against a player who owns two of item 5. Boats live in the shared data.Boats, which a LessonBoat
 * takes over for as long as it exists, so the braces in that test decide when the town's own boats
 * return. Box changes are applied to a single BoatData.
 */
#include "engine/platform/time/Clock.h"
#include "game/data/player/StorageStuffData.h"
#include "game/data/town/BoardOrderData.h"
#include "game/data/town/BoatData.h"
#include "game/data/town/LessonBoat.h"
#include "schema/wire/Barn.h"
#include "schema/wire/Boat.h"
#include "schema/wire/OrderBoard.h"
#include "schema/wire/Silo.h"
#include "tests/game/data/town/TownTest.h"

namespace {

using testing::ElementsAre;
using testing::IsEmpty;

class OrdersTest : public TownTest {
 protected:
  // Members are initialized before this body runs, so the Stuff table already knows item 5 when
  // the storage is built.
  OrdersTest() {
    data.MyAvatar->Seed = std::make_shared<StorageStuffData>(RecordOf<Kivra::SiloInfo>());
    data.MyAvatar->Stuff = std::make_shared<StorageStuffData>(
        RecordOf<Kivra::BarnInfo>(R"({"BarnItemList": [{"BarnItemRef": 5, "BarnItemCount": 2}]})"), false);
  }
  DesignTables tables{{"Stuff", R"({"5": {}})"}};
};

TEST_F(OrdersTest, TheBoardShowsItsOrdersBySlot) {
  // The slots arrive as 5, 4, 1, 2, 3 and have to come out sorted, so Orders[2] is slot 3 and
  // Orders[4] is slot 5.
  BoardOrderData board(nullptr, RecordsOf<Kivra::BoardOrderItem>(R"([
      {"SlotNo": 5, "State": "Normal", "MaterialList": [{"ItemRef": 5, "Count": 2}]},
      {"SlotNo": 4, "State": "WaitForCollectReward"},
      {"SlotNo": 1, "State": "WaitForCoolTime", "MaterialList": [{"ItemRef": 5, "Count": 1}]},
      {"SlotNo": 2, "State": "Normal", "MaterialList": [{"ItemRef": 5, "Count": 3}]},
      {"SlotNo": 3, "State": "WaitForCollectReward", "SpecialOrder": true}])"));
  std::vector<int> slots;
  for (const auto& order : board.Orders) slots.push_back(order->SlotNo);
  EXPECT_THAT(slots, ElementsAre(1, 2, 3, 4, 5));
  // Slots 3 and 4 both wait for their reward, and the lower slot wins.
  EXPECT_EQ(board.GetDeliveredOrder(), board.Orders[2]);
  EXPECT_TRUE(board.Orders[2]->SpecialOrder);
  // Slot 1 needs just one item but is cooling down, and slot 2 needs three. Only slot 5, which
  // needs two, can be delivered.
  EXPECT_EQ(board.GetDeliverableOrder(*data.MyAvatar), board.Orders[4]) << "the player has two";
  board.Orders.pop_back();
  EXPECT_FALSE(board.GetDeliverableOrder(*data.MyAvatar));
  // Rewards still wait in slots 3 and 4; what makes the board busy is DeliveringOrder.
  EXPECT_TRUE(board.IsIdle());
  board.DeliveringOrder = board.Orders[0];
  EXPECT_FALSE(board.IsIdle());

  BoardOrderData empty(nullptr, {});
  EXPECT_THAT(empty.Orders, IsEmpty());
  EXPECT_EQ(empty.UpdatedAt.Value(), engine::Clock::LocalNow());
  EXPECT_FALSE(empty.GetDeliveredOrder());
}

// The town's own boats come back when the lesson ends, but not if the player has left the town by then.
TEST_F(OrdersTest, ALessonsBoatKeepsTheTownsOwnAside) {
  auto newBoat = [] { return std::make_shared<BoatData>(*RecordOf<Kivra::Boat>()); };
  auto own = newBoat(), lessons = newBoat(), second = newBoat();
  data.NewBoats({{1, own}});
  {
    // The lesson's boat is found under 1 until the end of the block, where the destructor brings
    // the town's own boats back.
    LessonBoat stands(lessons);
    EXPECT_EQ(*data.Boats.Find(1), lessons);
    LessonBoat::Own()[2] = second;  // a new boat that the servers send during the lesson
    EXPECT_FALSE(data.Boats.Find(2));
  }
  EXPECT_EQ(*data.Boats.Find(1), own);
  EXPECT_EQ(*data.Boats.Find(2), second);
  {
    LessonBoat stands(lessons);
    // Leaving the town also drops the boats that were put aside, so boat 1 does not return. Boat 3
    // is added afterwards and does.
    data.NewBoats({});
    LessonBoat::Own()[3] = second;
  }
  EXPECT_FALSE(data.Boats.Find(1));
  EXPECT_TRUE(data.Boats.Find(3));
}

TEST_F(OrdersTest, TheBoatsBoxesAreFilledOneByOne) {
  BoatData boat(*RecordOf<Kivra::Boat>(
      R"({"BoatState": "Supplying", "RewardCoolTime": 90, "BoxList": [{"BoxNo": 1}, {"BoxNo": 2, "HelpState": "NeedHelp"}]})"));
  EXPECT_EQ(boat.TradingTimeMinute, 90);
  EXPECT_FALSE(boat.IsTutorial);
  EXPECT_EQ(boat.BoxUpdatedAt.Value(), engine::DateTime());
  // The change affects box 2 only, and its HelpState falls from NeedHelp to None.
  boat.UpdateBoatBoxItem(*RecordOf<Kivra::BoatChangeBoxState>(R"({"BoxNo": 2, "BoxState": "Closed", "HelperId": 8})"));
  EXPECT_EQ(boat.BoxList[0]->BoxState(), Kivra::BoatBoxState::Opened);
  EXPECT_EQ(boat.BoxList[1]->BoxState(), Kivra::BoatBoxState::Closed);
  EXPECT_EQ(boat.BoxList[1]->HelpState(), Kivra::BoatBoxHelpState::None);
  EXPECT_EQ(boat.BoxList[1]->HelperId(), 8);

  // The clock moves on so that the time of this update differs from that of the last one. No box
  // has number 4, yet BoxUpdatedAt still has to change.
  engine::Clock::Turn(1);
  boat.UpdateBoatBoxItem(*RecordOf<Kivra::BoatChangeBoxState>(R"({"BoxNo": 4, "BoxState": "Closed"})"));
  EXPECT_EQ(boat.BoxList[0]->BoxState(), Kivra::BoatBoxState::Opened);
  EXPECT_EQ(boat.BoxUpdatedAt.Value(), engine::Clock::LocalNow()) << "whoever watches looks again";
}

}  // namespace
