/*
 * The card-bag screens are played from the list to the prizes against the test's servers, with
 * checks on requests, balances and visible texts. A test enters the town with changes to the
 * server's data, opens the list, finds a bag's row by name and touches one of its buttons; the
 * waiting calls then let the answer and the animations run before the next step. Since a late tap
 * or a repeated one could cost money, many checks count what was paid. The last test calculates
 * prices without any screen.
 */
#include "engine/platform/time/Clock.h"
#include "engine/widgets/Label.h"
#include "engine/widgets/Panel.h"
#include "game/data/DataManager.h"
#include "game/data/avatar/AvatarMoneyData.h"
#include "game/data/events/MyGacha.h"
#include "game/data/player/MyAvatarData.h"
#include "game/data/player/StorageTicketData.h"
#include "game/net/requests/ChanceShopRequests.h"
#include "game/ui/framework/WidgetManager.h"
#include "game/ui/screens/draws/GachaController.h"
#include "game/ui/screens/draws/GachaNewPickWidget.h"
#include "game/ui/screens/draws/GachaSlot.h"
#include "schema/design/Gacha.h"
#include "schema/wire/Gacha.h"
#include "tests/support/game/PlayedTown.h"

#include <cstdlib>

namespace {

class Draws : public PlayedTown {
 protected:
  // The "+" adds to the player's tickets; a plain list, as in the tests with events, stands in
  // place of the old one.
  static constexpr const char* kTickets = R"({"Player": {"TicketList": {"+": [{"TicketRef": 4000, "Count": 30}]}}})";

  void OpenList() {
    Touch("Gacha");
    WaitFor("GachaWidget/List");
    Pass(0.6);
  }
  // Scrolls the list until this bag's row is in sight, and returns the row.
  engine::SceneObject* Row(const std::string& name) {
    auto* list = WaitFor("GachaWidget/List");
    for (int swipe = 0; swipe < 8; swipe++) {
      for (engine::SceneObject* row : list->At("View/Rows")->Children()) {
        // The row's place is measured from the title. Rows more than 400 away are passed over even
        // if they are active, because a tap on them could miss the visible list.
        float place = WaitFor("GachaWidget/Title")->PointToLocal(row->Position()).x;
        if (row->IsActive() && TextIn(row->At("Child/Name")) == name && std::abs(place) < 400) return row;
      }
      // Starts on the second slot's name and drags 450 to the left, then waits for the list to
      // come to rest before the rows are looked at again.
      engine::Vector2 from = PointOf(WaitFor("GachaSlot: 2/Name"));
      Drag(from, from - engine::Vector2{450, 0}, 0.6);
      Pass(1);
    }
    throw std::runtime_error("There is no bag " + name);
  }
  static std::string TextIn(engine::SceneObject* label);
  GachaNewPickWidget* Drawn() { return WidgetManager::Instance().Get<GachaNewPickWidget>(); }
};

std::string Draws::TextIn(engine::SceneObject* label) { return label->GetComponent<engine::Label>()->text; }

TEST_F(Draws, AFreeCardThenAPaidOneThenTenForLess) {
  Enter(kTickets);
  OpenList();
  Picture("list");
  Tap(Row("Wishing chest")->At("Child/One"));
  WaitForAnswer("GachaNewPickReq");
  WaitFor("GachaNewPickWidget/Title");
  PressBack();  // this comes too late to leave the list, and must not close the prize
  Pass(1.8);
  Picture("box");
  Pass(0.5);
  Picture("burst");
  Pass(1);
  Picture("one-prize");
  EXPECT_EQ(Me().Ticket->GetCount(4000), 30) << "one card a day is free";
  EXPECT_EQ(Drawn()->contents.size(), 1u);

  Touch("ButtonPanel/One");
  WaitForAnswer("GachaNewPickReq", 2);
  // The free card of the day is used up, so this one costs a ticket: 30 - 1 = 29.
  EXPECT_EQ(Me().Ticket->GetCount(4000), 29);
  // Touching the button twice pays once, and starts the animation of the box again.
  Pass(3.1);
  Touch("ButtonPanel/Batch");
  Tap(WaitFor("ButtonPanel/Batch"));
  WaitForAnswer("GachaNewPickReq", 3);
  // Ten cards cost 9 tickets, and two touches pay only once: 29 - 9 = 20.
  EXPECT_EQ(Me().Ticket->GetCount(4000), 20);
  Pass(4.5);
  Picture("ten-prizes");
  EXPECT_EQ(Drawn()->contents.size(), 10u);
  EXPECT_TRUE(Find("Ten/Item10"));
  EXPECT_TRUE(IsWritten("-22%OFF"));
  Touch("ButtonPanel/Batch");
  WaitForAnswer("GachaNewPickReq", 4);
  // A second batch straight after the first is cheaper: 9 * 0.78 = 7.02 is cut down to 7, and 20 -
  // 7 = 13.
  EXPECT_EQ(Me().Ticket->GetCount(4000), 13) << "9 less 22 %";
  Pass(4.5);
  // The answer is held back so that the press on Back comes while the paid draw is still under
  // way.
  servers->Misbehave("GachaNewPickReq", {.Delay = 2});
  Touch("ButtonPanel/One");
  PressBack();
  WaitForAnswer("GachaNewPickReq", 5);
  Pass(4.5);
  EXPECT_TRUE(Find("GachaNewPickWidget")) << "it has been paid for, also by who was back at the list";

  // After the next sign-in the player has the same cards and prizes.
  PressBack();
  Pass(1);
  EXPECT_FALSE(Find("GachaNewPickWidget"));
  Picture("waiting-for-the-next-free-one");
  EXPECT_TRUE(Find("GachaWidget"));
  PressBack();
  Pass(8);
  ExpectSameAfterSignIn();
}

TEST_F(Draws, ABagTellsItsOddsAndANeighboursLuckIsTold) {
  Enter(kTickets);
  OpenList();
  Tap(Row("Wishing chest")->At("Child/Info"));
  Pass(1);
  Picture("odds");
  EXPECT_EQ(TextOf("Detail/Chance"), "3.000%") << "the common prize that is newest";
  float sum = 0;
  for (engine::SceneObject* prize : WaitFor("GachaPerviewWidget/Rows")->Children()) {
    // std::stof stops at the percent sign, so the shown text can be added up as it is.
    if (prize->IsActive()) sum += std::stof(TextIn(prize->At("Proportion")));
  }
  EXPECT_FLOAT_EQ(sum, 100);
  PressBack();
  Pass(1);
  Tap(Row("Fisherman's net")->At("Child/One"));
  WaitForAnswer("GachaNewPickReq");
  EXPECT_EQ(Me().Money->Coin(), 2380);
  Pass(7);
  Picture("own-prize");
  // The news widget exists even while nothing is shown, so its visibility is read from the panel's
  // alpha.
  auto isSeen = [this] { return WaitFor("LineNotiGachaWidget/Child")->GetComponent<engine::Panel>()->alpha > 0; };
  EXPECT_FALSE(isSeen()) << "over the player's own";
  PressBack();
  Pass(1);
  PressBack();
  Pass(1);
  Picture("news");
  // The news was kept back while the own prize was open and appears once the player has left it.
  EXPECT_TRUE(isSeen() && IsWritten("Tansy has opened a box and found: Coat of small stars"));
  Pass(6);
  EXPECT_FALSE(Find("LineNotiGachaWidget/Msg"));
}

TEST_F(Draws, NewsAreToldAlsoWhileTheBoxIsLeft) {
  Enter(kTickets);
  OpenList();
  Tap(Row("Wishing chest")->At("Child/One"));
  WaitForAnswer("GachaNewPickReq");
  Pass(1);
  PressBack();
  auto info = std::make_shared<Kivra::GachaNewNotiInfo>();
  info->SetLanKey("Gacha_Noti");
  info->SetNickName("Marlow");
  auto news = std::make_shared<Kivra::GachaNewNoti>();
  news->SetGachaNewNotiInfo(info);
  // Puts the news straight into the shared data, where it arrives while the box is being left,
  // without a message from the servers.
  DataManager::Instance().gachaNewInfo = news;
  Pass(1);
  PressBack();
  Pass(1);
  EXPECT_TRUE(IsWritten("Marlow has opened a box"));
}

TEST_F(Draws, AnAdvertPaysForACard) {
  Enter();
  OpenList();
  auto* row = Row("Miller's film");
  Picture("adverts");
  Tap(row->At("Child/Advert"));
  // An advert bag is paid through a request of its own, not through the one for tickets and coins.
  WaitForAnswer("AdvertRewardCollectReq");
  Pass(4.5);
  Picture("next-advert");
  EXPECT_TRUE(IsWritten("Next: Baker's film"));
  Touch("ButtonPanel/Advert");
  WaitForAnswer("AdvertRewardCollectReq", 2);
  Pass(4.5);
  // The button goes on to the bag it announced, so the prize window now belongs to another bag
  // than the one first tapped.
  EXPECT_EQ(Drawn()->cardID, 12);
  ExpectSameAfterSignIn();
}

TEST_F(Draws, ATouchThatDrawsNothingLeavesTheButtons) {
  Enter(kTickets);
  OpenList();
  // The price changes while the list is open. The first attempt then draws nothing, but updates the list.
  auto* row = Row("Night market");
  EXPECT_EQ(TextIn(row->At("Child/One/Count")), "8");
  // Moves 2.1 days on, past the change of price from 8 to 10, while the open list still shows 8.
  Skip(2.1 * 86400);
  auto draw = [this] {
    // The row is looked up again for each touch, as an update of the list may have changed it.
    for (int touch = 0; touch < 2; touch++) Tap(Row("Night market")->At("Child/One"));
  };
  draw();
  WaitForAnswer("GachaNewPickReq");
  Pass(1);
  EXPECT_EQ(TextIn(Row("Night market")->At("Child/One/Count")), "10");
  // Taken after the attempt that draws nothing, so the check below measures the second one alone:
  // two touches, one payment of 10.
  int crystals = Me().Money->Crystal();
  draw();
  WaitForAnswer("GachaNewPickReq", 2);
  EXPECT_EQ(Me().Money->Crystal(), crystals - 10);
}

TEST_F(Draws, ABagIsOnOfferToTheEndInAnyTimeZone) {
  // The zone is nine hours from UTC while the bag ends in one hour. Mixing local time with UTC
  // could shift the end by far more than the hour that is left.
  engine::Clock::SetTimeZone(engine::TimeSpan::FromHours(9));
  Enter(R"({"Events": {"GachaNewChangeList": [{"ID": 4, "TakedownTime": "now+01:00:00"}]}})");
  OpenList();
  EXPECT_TRUE(Find("GachaWidget/View"));
}

TEST_F(Draws, WhoHasClosedTheListDoesNotPayAnyMore) {
  Enter(kTickets);
  OpenList();
  // Keeps the point and not the row, because the tap comes after Back, when the button can no
  // longer be looked up reliably.
  engine::Vector2 draw = PointOf(Row("Fisherman's net")->At("Child/One"));
  PressBack();
  Tap(draw);
  Pass(2);
  EXPECT_EQ(servers->CountOf("GachaNewPickReq"), 0);
}

TEST_F(Draws, WithoutBagsTheListSaysSo) {
  Enter(R"({"Events": {"GachaNewChangeList": []}})");
  Touch("Gacha");
  WaitFor("GachaWidget/Empty");
  Pass(1);
  Picture("no-bags");
  EXPECT_FALSE(Find("GachaWidget/View"));
}

TEST_F(Draws, ALuckyBagIsEmptiedOnTheTable) {
  Enter(R"({"Events": {
      "SaleItemList": {"+": [{"ID": 700, "Category": "LuckyBagEvent", "CostCoin": 50}]},
      "LuckyBagEventList": [{
        "LuckyBagEventRef": 700, "StartAt": "today", "EndAt": "today+3.00:00:00", "Title": "The bags of the new year",
        "SetList": [{"LuckyBagEventSetRef": 1, "Coin": 1200, "Heart": 3, "Ticket": [{"ItemRef": 3002, "Count": 1}],
                     "Artifact": [{"ItemRef": 41010, "Count": 1}], "Specialty": [{"ItemRef": 46011, "Count": 1}]}]}]}})");
  WaitFor("Gacha");
  Pass(1);
  // Buys without going through a shop screen. The cost of 50 goes off and the bag's 1200 coins
  // come on: 2480 - 50 + 1200 = 3630.
  NetworkHelper::SendLuckyBagItemEventBuy(700);
  WaitForAnswer("LuckyBagEventBuyReq");
  EXPECT_EQ(Me().Money->Coin(), 2480 - 50 + 1200);
  Pass(2.5);
  Picture("bags");
  Touch("LuckyBag Effect Widget/Skip");
  Pass(6);
  Picture("bags-opened");
  EXPECT_TRUE(IsWritten("1,200"));
  // Makes no assumption about the order of the results: it taps each active one until the statue's
  // name is shown, and the check below then reads its description.
  for (engine::SceneObject* item : WaitFor("LuckyBag Effect Widget/Result")->Children()) {
    if (!item->IsActive()) continue;
    Tap(item);
    Pass(0.6);
    if (IsWritten("Statue of a frog")) break;
  }
  Picture("bag-item");
  EXPECT_TRUE(IsWritten("Has not blinked since it was put up."));
  Touch("LuckyBag Effect Widget/Exit");
  Pass(1);
  EXPECT_FALSE(Find("LuckyBag Effect Widget"));
}

TEST_F(Draws, PricesAreCutDownAndKeptWhole) {
  // A discount of 8 leaves eight tenths of the price, and the other two factors count in
  // ten-thousandths. In the second case the row cuts twice, 66.5 to 66 and then 52.8 to 52, while
  // the prize window cuts once, 53.2 to 53. A price never falls to 0: half of 1 stays 1. In the
  // last case 40000 * 10 * 10000 does not fit into a signed 32-bit number.
  struct {
    int once, multiple, second;
    double discount;
    int rowOne, rowTen, ten, tenAgain, former;
  } cases[] = {{7, 9500, 10000, 0, 7, 66, 66, 66, 66},
               {7, 9500, 10000, 8, 5, 52, 53, 53, 52},
               {1, 10000, 10000, 5, 1, 5, 5, 5, 5},
               {100, 9000, 8000, 0, 100, 900, 900, 720, 900},
               {40000, 10000, 10000, 0, 40000, 400000, 400000, 400000, 400000}};
  for (auto& c : cases) {
    SCOPED_TRACE(c.once);
    auto change = std::make_shared<Kivra::GachaNewChangeBase>();
    change->SetStatus(c.discount != 0);
    change->SetDiscount(c.discount);
    MyGacha bag(change);
    bag.Cfg = std::make_shared<Kivra::Blueprint::CardBag>();
    bag.Cfg->SetOncePrice(c.once);
    bag.Cfg->SetMultipleDiscount(c.multiple);
    bag.Cfg->SetSecondDiscount(c.second);
    EXPECT_EQ(GachaSlot::GetPrice(bag, 1), c.rowOne);
    EXPECT_EQ(GachaSlot::GetPrice(bag, 10), c.rowTen);
    EXPECT_EQ(GachaNewPickWidget::GetPrice(bag, 10, false), c.ten);
    EXPECT_EQ(GachaNewPickWidget::GetPrice(bag, 10, true), c.tenAgain);
    // The former price leaves out the second discount, so the fourth case gives 900 beside 720,
    // and it is rounded as in the row: 52, not 53.
    EXPECT_EQ(GachaNewPickWidget::GetUnTwiceDiscount(bag), c.former);
  }
}

}  // namespace
