/*
 * Sells, buys and trades at the road stall, in the player's own town and in those of others. Most
 * checks compare three things: what the screen says, what the town's data hold, and how often the
 * servers were asked. The fixture opens the stall and finds rows and wares by slot number, both
 * for the town the player is in at that moment. After a journey the same calls therefore concern
 * the other town's stall. Time is skipped to bring buyers or end a waiting time, and answers are
 * delayed to test impatient touches.
 */
#include "game/characters/camera/CameraController.h"
#include "game/core/SceneTransitions.h"
#include "game/data/DataManager.h"
#include "game/data/avatar/AvatarData.h"
#include "game/data/avatar/AvatarMoneyData.h"
#include "game/data/player/MyAvatarData.h"
#include "game/data/player/StorageStuffData.h"
#include "game/data/town/TownData.h"
#include "game/ui/framework/WidgetManager.h"
#include "game/ui/framework/lists/UIReuseGrid.h"
#include "game/ui/framework/lists/UIReuseScrollView.h"
#include "game/ui/framework/lists/UIReuseScrollViewCell.h"
#include "game/ui/screens/roadshop/RoadShopSellWidget.h"
#include "game/ui/screens/roadshop/RoadShopWares.h"
#include "game/ui/screens/roadshop/RoadShopWidget.h"
#include "game/ui/screens/roadshop/TradeWidget.h"
#include "game/world/props/RoadShop.h"
#include "schema/design/Stuff.h"
#include "schema/wire/NpcTown.h"
#include "schema/wire/RoadShop.h"
#include "tests/game/orders/PropsInTown.h"

#include <fmt/format.h>
#include <gmock/gmock.h>

namespace {

class AtTheStall : public PropsInTown {
 protected:
  static constexpr std::int32_t kCarrot = 50001;

  // The default for `line` is evaluated where OpenStall is called, so a tap or wait that fails is
  // reported at the line of the test and not in here.
  void OpenStall(Line line = Line::current()) {
    GameManager::Scene->CameraController->SetLookAtTarget(AvatarManager::Instance().GetPlayerCharacter()->object);
    GoTo(Land().roadShop->object);
    Tap(Land().roadShop, line);
    WaitUntil([] { return RoadShopWidget::Find() != nullptr; }, kPatience, line);
    Pass(1);
  }

  // The visible row of a slot of the stall. Slots are counted from 1.
  static engine::SceneObject* Slot(int number) {
    for (auto& cell : RoadShopWidget::Find()->uiGrid->ViewCells()) {
      // CellDataIndex counts from 0, so slot 3 is the cell with index 2. Cells are reused while
      // scrolling, so a row should be looked up again after the list has moved.
      if (cell->CellDataIndex == number - 1) return cell->object;
    }
    throw std::runtime_error("That slot is out of sight");
  }
  static Kivra::RoadShopItem* Ware(int slot) {
    // The wares are searched in the data of the present town, whether or not their row is in
    // sight. An empty slot gives nullptr, which the tests use to see that a ware is gone. The list
    // owns the ware, so the pointer should not be kept beyond a request that may remove it.
    for (auto& ware : Town().RoadShop->RoadShopItemList()) {
      if (ware->SlotNo() == slot) return ware.get();
    }
    return nullptr;
  }
};

TEST_F(AtTheStall, CarrotsWithAnAdvertAreSoldAndTheCoinsCollected) {
  Arrive(R"({"Operators": {"Visitors": 0}})");
  int coins = Me().Money->Coin();
  OpenStall();
  Picture("stall");
  Tap(Slot(3));
  WaitFor("RoadShopSell Widget");
  Pass(1);
  Touch("Rows/SellbyNpcSlot: 1x0");
  Pass(0.5);
  Picture("stall-sell");
  // The player holds 14 carrots, so 7 are suggested. One touch on CountPlus makes 8, which leaves
  // 6 in store after the sale.
  EXPECT_EQ(TextOf("Right/Count"), "7") << "half of what is there";
  Hold(Find("RoadShopSell Widget/AD"), 0.6);  // a long touch explains the advert, but does not switch it off
  Touch("CountPlus");
  Touch("Max");
  Pass(0.3);
  // The highest price is read from the screen, to be compared with the ware and later with the
  // coins that come in.
  int price = std::stoi(TextOf("Right/Coin"));
  Touch("Sale/Ok");
  WaitForAnswer("RoadShopItemSellReq");
  Pass(1);
  ASSERT_TRUE(Ware(3));
  EXPECT_EQ(Ware(3)->Count(), 8);
  EXPECT_EQ(Ware(3)->Price(), price);
  EXPECT_EQ(Me().GetStuffCount(kCarrot), 14 - 8);
  Picture("stall-on-sale");

  Skip(61);
  Pass(1);
  EXPECT_TRUE(IsWritten("Tansy"));
  Picture("stall-sold");
  // The sale alone does not pay. The coins arrive only when the sold ware is tapped, and that also
  // empties the slot.
  Tap(Slot(3));
  WaitForAnswer("RoadShopItemIncomeCollectReq");
  Pass(3);
  EXPECT_FALSE(Ware(3));
  EXPECT_EQ(Me().Money->Coin(), coins + price);
  Picture("stall-collected");
}

TEST_F(AtTheStall, ASlotIsBoughtAWareTakenBackAndAnAdvertPaidFor) {
  // CanAdvertAt lies ten minutes ahead, so an advert now costs a crystal. "SlotNo=1" changes the
  // ware that is already in that slot, while "+" adds one in slot 3.
  Arrive(R"({"Operators": {"Visitors": 0}, "Town": {"RoadShop": {"CanAdvertAt": "now+00:10:00",
      "RoadShopItemList": {"SlotNo=1": {"ExpireTime": "now-00:01:00"}, "+": [{"SlotNo": 3, "StuffRef": 50001,
      "Count": 2,
      "Price": 20, "SellingState": "Selling", "AdvertState": "None"}]}}}})");
  int crystals = Me().Money->Crystal();
  OpenStall();
  Picture("stall-expired");
  // The first tap on the slot for sale only asks, and the second one buys it.
  Tap(Slot(7));
  Pass(0.5);
  Picture("stall-slot-asked");
  Tap(Slot(7));
  WaitForAnswer("RoadShopCapacityIncreaseReq");
  Pass(0.5);
  EXPECT_EQ(Town().RoadShop->Capacity(), 7);
  // The slot costs 5 crystals. Removing the expired ware must leave the sum at that, and the
  // advert takes one more, which makes 6 in all.
  EXPECT_EQ(Me().Money->Crystal(), crystals - 5);
  Picture("stall-larger");

  // Removing an expired ware costs nothing.
  Tap(Slot(1));
  WaitFor("RoadShopItem Widget");
  Pass(1);
  Picture("stall-item-expired");
  Touch("Trash");
  WaitForAnswer("RoadShopItemRemoveReq");
  Pass(1.5);
  EXPECT_FALSE(Ware(1));
  EXPECT_EQ(Me().Money->Crystal(), crystals - 5);

  Tap(Slot(3));
  WaitFor("RoadShopItem Widget");
  Pass(1);
  Picture("stall-item-waits");
  Spend("ADTime/Crystal");
  WaitForAnswer("RoadShopItemAdvertReq");
  Pass(0.5);
  EXPECT_EQ(Ware(3)->AdvertState(), Kivra::RoadShopItemAdvertState::Advert);
  EXPECT_EQ(Me().Money->Crystal(), crystals - 6);
  Picture("stall-item-advertised");
}

TEST(RoadShopPrices, VisitorsPayATenthMoreAndAtLeastOne) {
  struct {
    std::int32_t asked, shown;
  } cases[] = {{0, 1}, {5, 6}, {9, 10}, {10, 11}, {25, 27}, {120, 132}, {2'147'483'647, 2'147'483'647}};
  for (auto [asked, shown] : cases) EXPECT_EQ(RoadShopWares::PriceForVisitors(asked), shown) << asked;
}

TEST_F(AtTheStall, HalfOfTheGoodsIsSuggestedAndTheirPriceHasLimits) {
  Arrive(R"({"Operators": {"Visitors": 0}})");
  auto goods = *Me().Seed->Items.Find(kCarrot);
  auto design = std::make_shared<Kivra::Blueprint::Stuff>(*goods->StuffRef);
  // The prices below are set on a copy, so the design that the goods pointed to before keeps its
  // own price for whatever else uses it.
  goods->StuffRef = design;
  struct {
    int held, price, count, most, lowest, highest;
  } cases[] = {{1, 8, 1, 1, 4, 24}, {9, 8, 4, 9, 36, 216}, {30, 8, 10, 10, 40, 240}, {1, 0, 1, 1, 1, 1}};
  for (auto& c : cases) {
    SCOPED_TRACE(fmt::format("{} at {}", c.held, c.price));
    goods->SetCount(c.held);
    design->SetPrice(c.price);
    RoadShopSellWidget::Open(3);
    WaitFor("RoadShopSell Widget");
    Pass(1);
    Touch("Rows/SellbyNpcSlot: 1x0");
    EXPECT_EQ(TextOf("Right/Count"), std::to_string(c.count));
    EXPECT_EQ(TextOf("Right/Coin"), std::to_string(std::max(c.count * c.price, 1)));
    auto* screen = WidgetManager::Instance().Get<RoadShopSellWidget>();
    // Twenty steps are more than any case allows, so the count must stop at its limit by itself.
    for (int i = 0; i < 20; i++) screen->OnClickCountPlus();
    // Minus is held first and plus last, so the count falls and has to climb back to the most that
    // may be sold.
    for (const char* button : {"CountMinus", "CountPlus"}) Hold(Find(button), 2);
    EXPECT_EQ(TextOf("Right/Coin"), std::to_string(std::max(c.most * c.price, 1))) << "more goods are worth more";
    EXPECT_EQ(TextOf("Right/Count"), std::to_string(c.most));
    Touch("Min");
    EXPECT_EQ(TextOf("Right/Coin"), std::to_string(c.lowest));
    // At the lowest price another step down must change nothing.
    Touch("CoinMinus");
    EXPECT_EQ(TextOf("Right/Coin"), std::to_string(c.lowest));
    Touch("Max");
    EXPECT_EQ(TextOf("Right/Coin"), std::to_string(c.highest));
    // Closing lets the next case begin with a fresh suggestion instead of the count and price
    // chosen here.
    Touch("RoadShopSell Widget/Close");
    Pass(1);
  }
}

TEST_F(AtTheStall, WhoLacksTheCrystalForAnAdvertCanTryAgain) {
  Arrive(R"({"Operators": {"Visitors": 0}, "Player": {"AvatarMoney": {"Crystal": 0, "FreeCrystal": 0}},
      "Town": {"RoadShop": {"CanAdvertAt": "now+00:10:00"}}})");
  OpenStall();
  Tap(Slot(1));
  WaitFor("RoadShopItem Widget");
  Pass(1);
  // Without crystals the request to skip the waiting time fails. The second round shows that the
  // button still works afterwards and sends its own request.
  for (int attempt = 1; attempt <= 2; attempt++) {
    Touch("ADTime/Crystal");
    WaitForAnswer("RoadShopAdvertCoolTimeSkipReq", attempt);
    Pass(1);
  }
  EXPECT_EQ(servers->CountOf("RoadShopItemAdvertReq"), 0);
  // These 600 seconds are the ten minutes until CanAdvertAt. After them the advert must be offered
  // without a crystal, while the same screen is still open.
  Skip(600);
  WaitFor("AD/Checkoff");
}

// On a slow connection the removed ware still lies in the stall for a moment, and can be touched again.
TEST_F(AtTheStall, AWareThatIsOnItsWayBackIsNotAskedForAgain) {
  Arrive(R"({"Operators": {"Visitors": 0}, "Town": {"RoadShop": {"RoadShopItemList":
      {"SlotNo=1": {"ExpireTime": "now-00:01:00"}}}}})");
  OpenStall();
  servers->Misbehave("RoadShopItemRemoveReq", {.Delay = 3});
  // The first round removes the ware, and the second only opens its screen again. Both fit into
  // the 3 seconds of the delay, so the ware is still in its slot at the second tap.
  for (int touch = 0; touch < 2; touch++) {
    Tap(Slot(1));
    WaitFor("RoadShopItem Widget");
    Pass(1);
    if (touch == 0) Touch("Trash"), Pass(0.7);
  }
  WaitForAnswer("RoadShopItemRemoveReq");
  // Nobody closes the second screen: it has to go by itself when the answer takes its ware away.
  WaitUntil([] { return !Find("RoadShopItem Widget"); });
  EXPECT_FALSE(Ware(1));
  EXPECT_EQ(servers->CountOf("RoadShopItemRemoveReq"), 1);
}

TEST_F(AtTheStall, TheSignSaysWhatItsOwnerWrites) {
  Arrive(R"({"Operators": {"Visitors": 0}})");
  OpenStall();
  Touch("RoadShop Widget/Tabs/1");
  Pass(0.3);
  Picture("stall-sign");
  // This keeps the part from the slash on, so "12/60" becomes "/60". The two counts are compared
  // only by the length they allow.
  auto room = [](const std::string& count) { return count.substr(count.find('/')); };
  std::string onSign = room(TextOf("Notice/Count"));
  // The place of the tab is noted before the input window opens, so that the tap can be aimed at
  // it while the window is there.
  engine::Vector2 otherTab = PointOf(Find("RoadShop Widget/Tabs/0"));
  Touch("Notice/Board");
  WaitFor("String Input Widget");
  Pass(0.5);
  finger.Tap(otherTab);  // does nothing while the question is open
  EXPECT_EQ(room(TextOf("String Input Widget/Input/Count")), onSign);
  Touch("String Input Widget/Input");
  Type(" [FF0000]Also on Sundays[-]");
  Picture("stall-sign-written");
  Touch("String Input Widget/OK");
  WaitForAnswer("RoadShopNoticeModifyReq");
  Pass(1);
  // The sign must show just what the town's data hold. The next check looks only for a word, so it
  // leaves open what becomes of the brackets and the space in front.
  EXPECT_EQ(TextOf("RoadShop Widget/Notice/Label"), Town().RoadShop->Notice());
  EXPECT_THAT(Town().RoadShop->Notice(), testing::HasSubstr("Sundays"));

  Touch("Notice/Board");
  WaitFor("String Input Widget");
  // The player leaves while the input window is still open, and the window must not follow him.
  SceneHelper::LeaveTown(Sandbox::kNeighbour, false);
  WaitForAnswer("TownLoadFinishedReq", 2);
  EXPECT_FALSE(Find("String Input Widget")) << "another town has another sign";
}

TEST_F(AtTheStall, TheLastSeedsAreOfferedOnlyWhenThePlayerAgrees) {
  // With no fields nothing is growing, so the three pumpkins in store are the last seeds.
  Arrive(R"({"Operators": {"Visitors": 0}, "Town": {"FarmList": []}})");
  TradeWidget::Open(DataManager::Instance().MyAvatar);
  WaitFor("Trade Widget");
  Pass(1);
  Touch("Rows/SellbyNpcSlot: 0x1");
  for (int i = 0; i < 3; i++) Touch("Sell/Plus");
  EXPECT_EQ(TextOf("Right/Sell/Count"), "3") << "all pumpkins";
  Touch("Right/Ok");
  WaitFor("Crop Seed Confirm Widget");
  Pass(1);
  Picture("trade-last-seeds");
  // The question must come before the request: nothing may have been sent until the player agrees.
  EXPECT_EQ(servers->CountOf("RoadShopItemTradeSellReq"), 0);
  Touch("Crop Seed Confirm Widget/Okay");
  WaitForAnswer("RoadShopItemTradeSellReq");
}

TEST_F(AtTheStall, AnImpatientFingerBuysOneSlot) {
  Arrive(R"({"Operators": {"Visitors": 0}})");
  OpenStall();
  // The answer takes 5 seconds and the count is read after less than 2, so both clicks happen
  // while the stall still has its old size.
  servers->Misbehave("RoadShopCapacityIncreaseReq", {.Delay = 5});
  RoadShopWidget::Find()->AddSlotClicked();
  Pass(1.2);
  RoadShopWidget::Find()->AddSlotClicked();
  Pass(0.5);
  EXPECT_EQ(servers->CountOf("RoadShopCapacityIncreaseReq"), 1);
}

TEST_F(AtTheStall, AVisitorAcceptsATradeAndInHisTownThePlayerAcceptsHis) {
  Arrive(R"({"Operators": {"Visitors": 1}})");
  auto& visitors = AvatarManager::Instance().OnlineFriends;
  // The visitor can be in the list before his figure exists, and the figure is needed to select
  // him.
  WaitUntil([&] { return !visitors.empty() && visitors[0]->Character; });
  UIManager::Instance().SelectTarget(visitors[0]->Character->object);
  Touch("AvatarTrade");
  WaitFor("Trade Widget");
  Pass(1);
  Touch("Rows/SellbyNpcSlot: 1x0");
  // The count begins at 1, so nine touches make the 10 carrots that the ware must hold later.
  for (int i = 0; i < 9; i++) Touch("Sell/Plus");
  Touch("Right/Buy");
  Touch("Tabs/1");
  Pass(0.3);
  Picture("trade");
  Touch("Rows/SellbyNpcSlot: 1x0");
  Touch("Buy/Plus");

  // Buying stamps in the shop does not change the trade that the player has begun.
  std::string stamps = TextOf("Stamp/Count");
  Touch("Stamp/Charge");
  // The shop opens over the trade. When it closes, the 2 of the wanted goods must still be there,
  // and the stamps must have grown by 10.
  WaitFor("NewAllShop Widget");
  Pass(1);
  Spend("List/Slots/1/Button");
  WaitForAnswer("TicketShopItemBuyReq");
  Touch("NewAllShop Widget/Close");
  WaitFor("Trade Widget");
  Pass(1);
  Picture("trade-with-stamps");
  EXPECT_EQ(TextOf("Stamp/Count"), std::to_string(std::stoi(stamps) + 10));
  EXPECT_EQ(TextOf("Right/Buy/Count"), "2");
  // One step down and one up leave the count at 2, and show that the buttons still work after the
  // visit to the shop.
  Touch("Buy/Minus");
  Touch("Buy/Plus");

  Touch("Right/Sell");
  Touch("Sell/Minus");
  Touch("Sell/Plus");
  Pass(0.3);
  Picture("trade-offer");
  Touch("Right/Ok");
  WaitForAnswer("RoadShopItemTradeSellReq");
  Pass(1);
  ASSERT_TRUE(Ware(3));
  EXPECT_EQ(Ware(3)->Count(), 10);
  EXPECT_EQ(Ware(3)->TradeItemCount(), 2);
  auto wanted = Me().GetStuffCount(Ware(3)->TradeItemRef());
  // The kind of goods is copied now, because the ware is collected below and can no longer be
  // asked.
  std::int32_t wantedRef = Ware(3)->TradeItemRef();

  OpenStall();
  Picture("trade-at-stall");
  Tap(Slot(3));
  WaitFor("RoadShopItem Widget");
  Pass(1);
  Picture("trade-up-close");
  PressBack();
  // In these 50 seconds the visitor accepts the trade. Tapping the slot then collects the goods
  // instead of showing the ware.
  Skip(50);
  Pass(1);
  Tap(Slot(3));
  WaitForAnswer("RoadShopItemTradeCollectReq");
  Pass(2);
  EXPECT_EQ(Me().GetStuffCount(wantedRef), wanted + 2);
  Touch("RoadShop Widget/Close");
  Pass(1);

  // From here on OpenStall, Slot and Ware concern Marlow's stall.
  SceneHelper::LeaveTown(Sandbox::kNeighbour, false);
  WaitUntil([&] { return servers->CountOf("TownLoadFinishedReq") >= 2; }, 60);
  Pass(1);
  OpenStall();
  Picture("stall-of-marlow");
  auto carrots = Me().GetStuffCount(kCarrot);
  int coins = Me().Money->Coin();
  // A trade opens the ware's screen first and must be accepted there. The priced ware in slot 1 is
  // bought with a single tap.
  Tap(Slot(2)->At("Child/Sale/Buy"));
  WaitFor("RoadShopItem Widget");
  Pass(1);
  Picture("trade-of-marlow");
  Touch("Accept");
  WaitForAnswer("RoadShopItemTradeBuyReq");
  Pass(2);
  EXPECT_EQ(Me().GetStuffCount(kCarrot), carrots - 3);
  Tap(Slot(1)->At("Child/Sale/Buy"));
  WaitForAnswer("RoadShopItemBuyReq");
  Pass(2);
  // The sum is the price with the visitors' tenth included: an asking price of 50 gives 55.
  EXPECT_EQ(Me().Money->Coin(), coins - 55) << "the price that the player was shown";
  Picture("stall-of-marlow-bought");
}

TEST_F(AtTheStall, AWareForOlderPlayersIsExplainedButNotSold) {
  Arrive(R"({"Operators": {"Visitors": 0}, "Player": {"AvatarLevel": {"Level": 2, "RewardLevel": 2}}})");
  SceneHelper::LeaveTown(Sandbox::kNeighbour, false);
  WaitUntil([&] { return servers->CountOf("TownLoadFinishedReq") >= 2; }, 60);
  Pass(1);
  RoadShopWidget::Open();
  WaitFor("RoadShop Widget");
  Pass(1);
  EXPECT_TRUE(IsWritten("Level 3"));
  // The tooltip is shown while the lock is held, so it is checked before the finger is lifted. The
  // touch must not buy the ware.
  finger.Press(PointOf(Slot(1)->At("Child/Sale/Lock/Shade")));
  Pass(0.3);
  EXPECT_TRUE(Find("Tooltip Storage Item"));
  Picture("stall-locked");
  finger.Release();
  Pass(0.3);
  EXPECT_EQ(servers->CountOf("RoadShopItemBuyReq"), 0);
}

TEST_F(AtTheStall, TheTownsfolkSellAllKindsOfGoods) {
  Arrive(R"({"Operators": {"Visitors": 0}, "Player": {"AvatarMoney": {"Crystal": 100, "FreeCrystal": 100}}})");
  SceneHelper::LeaveTown(-1, false);
  WaitUntil([&] { return servers->CountOf("TownLoadFinishedReq") >= 2; }, 60);
  Pass(1);
  OpenStall();
  Picture("stall-of-the-folk");
  // Slots 5 and 6 hold different kinds of goods, and each kind has its own tooltip.
  for (auto [slot, tooltip] : {std::pair{5, "Tooltip Collection"}, {6, "Tooltip Furniture Item"}}) {
    finger.Press(PointOf(Slot(slot)));
    Pass(0.3);
    EXPECT_TRUE(Find(tooltip)) << slot;
    finger.Release();
    Pass(0.3);
  }
  // Both kinds of crystals are set, since together they are what the player can spend. With only
  // 2, even the second touch, which confirms the purchase, must send nothing.
  Me().Money->SetPayCrystal(0);
  Me().Money->SetFreeCrystal(2);
  for (int touch = 0; touch < 2; touch++) Tap(Slot(4)->At("Child/Sale/Buy")), Pass(0.4);
  EXPECT_EQ(servers->CountOf("NpcTownRoadShopItemBuyReq"), 0);
  Me().Money->SetFreeCrystal(100);
  struct {
    int slot;
    bool asks;
  } wares[] = {{1, false}, {4, true}, {5, true}, {6, false}, {7, false}};
  int bought = 0;
  for (auto [slot, asks] : wares) {
    SCOPED_TRACE(slot);
    Tap(Slot(slot)->At("Child/Sale/Buy"));
    if (asks) Pass(0.4), Tap(Slot(slot)->At("Child/Sale/Buy"));
    // Each round waits for its own answer, since the count goes on. It ends at 5, and the refused
    // purchase of marbles must not raise it.
    WaitForAnswer("NpcTownRoadShopItemBuyReq", ++bought);
    Pass(1);
    EXPECT_EQ(Town().NpcRoadShopItems[static_cast<std::size_t>(slot - 1)]->SellingState(),
              Kivra::NpcTownRoadShopItemState::SoldOut);
  }
  // The player has fewer than nine green marbles left.
  Tap(Slot(8)->At("Child/Sale/Buy"));
  WaitUntil([] { return IsWritten("too few green marbles"); });
  Picture("stall-of-the-folk-bought");
  EXPECT_EQ(servers->CountOf("NpcTownRoadShopItemBuyReq"), bought);

  // The barn is full, but the player has opened something else before the answer comes.
  Pass(1);
  servers->Misbehave("NpcTownRoadShopItemBuyReq",
                     {.Result = int(Kivra::NpcTownRoadShopResult::OverflowStuff), .Delay = 3});
  // The stall is closed before the refusal arrives. The message must still appear, and the
  // friends' screen must stay open.
  Tap(Slot(2)->At("Child/Sale/Buy"));
  Touch("RoadShop Widget/Close");
  Touch("Friend");
  WaitUntil([] { return IsWritten("There is no room left."); });
  EXPECT_TRUE(Find("Friend Widget"));
}

// When somebody buys a ware, its row must not get the picture of another buyer late, and the list must not scroll.
TEST_F(AtTheStall, APurchaseWhileItIsOpenLeavesTheListWhereItWas) {
  // Thirty slots make the list long enough to scroll.
  Arrive(R"({"Operators": {"Visitors": 0}, "Town": {"RoadShop": {"Capacity": 30}}})");
  OpenStall();
  Pass(1);
  auto* view = RoadShopWidget::Find()->uiGrid->m_ReuseScrollView.Get();
  float rest = view->object->LocalPosition().y;
  Drag(Slot(8), Slot(3));
  // The list may glide on after the drag, so it has to come to rest before its place is noted.
  Pass(2);
  float place = view->object->LocalPosition().y;
  // If the list had not moved, the comparison after the purchase would prove nothing, so the test
  // stops here.
  ASSERT_GT(place, rest + 50);
  EXPECT_EQ(servers->AskAsNeighbour("RoadShopItemBuyReq", R"({"SlotNo": 1})", Me().ID), "Success");
  Pass(0.5);
  // The sale is read from the town's data, because Slot throws when a row is out of sight.
  EXPECT_EQ(Ware(1)->Nickname(), "Marlow");
  EXPECT_NEAR(view->object->LocalPosition().y, place, 1);
  Picture("stall-scrolled");
}

}  // namespace
