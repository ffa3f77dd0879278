/*
 * Sends purchase, draw and event requests and checks what their answers do to the player's data.
 * The usual path is to send a request, hand back a record built from JSON through Answer or Play,
 * and then read the lists, counts and callbacks it should have changed. Answers carry changes that
 * are applied to what me already holds, so the order of answers within a test matters.
 */
#include "engine/platform/time/Clock.h"
#include "game/data/avatar/AvatarMoneyData.h"
#include "game/data/events/AvatarEventData.h"
#include "game/data/player/MyAvatarData.h"
#include "game/data/player/StorageStuffData.h"
#include "game/net/requests/AquariumRequests.h"
#include "game/net/requests/BattleTicketRequests.h"
#include "game/net/requests/CraftShopRequests.h"
#include "game/net/requests/EventRequests.h"
#include "game/net/requests/FacilityRequests.h"
#include "game/net/requests/FarmRequests.h"
#include "game/net/requests/GiftBagRequests.h"
#include "game/net/requests/GuildPuzzleRequests.h"
#include "game/net/requests/RouletteRequests.h"
#include "game/net/requests/ShopRequests.h"
#include "game/net/requests/TimeOrderRequests.h"
#include "schema/wire/Aquarium.h"
#include "schema/wire/AvatarBag.h"
#include "schema/wire/Common.h"
#include "schema/wire/CraftShop.h"
#include "schema/wire/Facility.h"
#include "schema/wire/Farm.h"
#include "schema/wire/Gacha.h"
#include "schema/wire/GoalEvent.h"
#include "schema/wire/GuildPuzzle.h"
#include "schema/wire/ItemEvent.h"
#include "schema/wire/Money.h"
#include "schema/wire/TimeOrder.h"
#include "tests/support/game/RequestTest.h"

namespace trade {
namespace {

using namespace NetworkHelper;
using TradeRequests = RequestTest;

// Gives any acknowledgement type the same payload, which sets goal 1 to 9. The type needs a
// MoneyAchieveEventChangeList for this to work.
template <class Ack>
std::shared_ptr<Ack> Spent() {
  return RecordOf<Ack>(R"({"MoneyAchieveEventChangeList": [{"MoneyAchieveEventChangeValue":
      {"MoneyAchieveEventRef": 1, "ActionValue": 9}}]})");
}

TEST_F(TradeRequests, CoinsThatAreBoughtCallBackOnceWhateverTheResult) {
  auto action = [this](const char* text) { return GOAction<>::New(nullptr)->OnAlways(Note(text)); };
  auto buy = [&] { SendCoinBuy(500, 5, action("done"), action("too poor")); };
  // A payment runs only the third argument of SendCoinBuy, while a refusal runs the fourth and
  // then the third. The full lists of notes also catch a callback that runs twice.
  Play({{"paid",
         buy,
         RecordOf<Kivra::CoinBuyNowReq>(R"({"Coin": 500, "CostCrystal": 5})"),
         RecordOf<Kivra::CoinBuyNowAck>("{}"),
         {"done"}},
        {"refused",
         buy,
         {},
         RecordOf<Kivra::CoinBuyNowAck>(R"({"Result": "UnderflowCrystal"})"),
         {"too poor", "done"}}});
}

TEST_F(TradeRequests, CrystalsCountForTheirGoalWhateverTheyAreSpentOn) {
  me->AvatarMoneyAchieveEventList = RecordsOf<Kivra::AvatarMoneyAchieveEvent>(R"([{"MoneyAchieveEventRef": 1}])");
  // The answers have to change this very record, because the loop reads the value through this
  // pointer and never looks it up in the list again.
  auto goal = me->AvatarMoneyAchieveEventList[0];
  const auto place = std::make_shared<Kivra::GrPos>();
  const auto south = Kivra::Blueprint::Direction::South;
  struct {
    const char* what;
    std::function<void()> buy;
    std::shared_ptr<Record> answer;
  } cases[] = {
      {"hearts", [] { SendHeartBuy(1, nullptr); }, Spent<Kivra::HeartBuyAck>()},
      {"a plot", [=] { SendFarmAdd(1009, place, nullptr, nullptr); }, Spent<Kivra::FarmAddAck>()},
      {"a facility", [=] { SendFacilityAdd(1, place, south, nullptr, nullptr); }, Spent<Kivra::FacilityAddAck>()},
      {"a tank", [=] { SendAquariumAdd(1, place, south, nullptr, nullptr); }, Spent<Kivra::AquariumAddAck>()},
      {"another reward", [] { SendTimeOrderSwitchReward(1); }, Spent<Kivra::TimeOrderSwitchAck>()},
      {"more time", [] { SendTimeOrderExtend(1); }, Spent<Kivra::TimeOrderExtendAck>()},
      {"a puzzle", [] { SendAvatarGuildPuzzleTokenAdd(false); }, Spent<Kivra::AvatarGuildPuzzleTokenAddAck>()},
      {"a recipe", [] { SendCraftShopDesignBuy(1, {}); }, Spent<Kivra::CraftShopDesignBuyAck>()}};
  for (auto& c : cases) {
    // Without the reset, the 9 left by the case before would satisfy the check even if this answer
    // were ignored.
    goal->SetActionValue(0);
    c.buy();
    Answer(c.answer);
    EXPECT_EQ(goal->ActionValue(), 9) << c.what;
  }
}

TEST_F(TradeRequests, WhatTheWheelWinsIsGivenWhenNobodyWaitsForIt) {
  auto won = [] {
    return RecordOf<Kivra::GachaNewPickAck>(R"({"SiloChangeList": [{"SiloItemChangeCount":
        {"SiloItemRef": 5, "NewItemCount": 2, "DeltaItemCount": 2, "NewTypeCount": 2}}]})");
  };
  // A caller that passes a callback takes over the showing of the win, so the answer alone adds no
  // seeds, even though this callback does nothing.
  SendGachaPickRead(1000, 1, false, false, false, 0, [](auto, bool, auto&) {});
  Answer(won());
  EXPECT_EQ(me->Seed->TotalCount(), 0);
  // With an empty callback the same answer is booked at once, and item 5 goes from 0 to 2.
  SendGachaPickRead(1000, 1, false, false, false, 0, {});
  Answer(won());
  EXPECT_EQ(me->Seed->FindItemByRefID(5), 2);
}

TEST_F(TradeRequests, AGiftBagOfANewEventIsBookedBesideTheOld) {
  // Both answers sell item 7 and differ only in the event. Matching by item alone would merge them
  // into one entry instead of two.
  for (int event : {1, 2}) {
    SendMonthGiftBag();
    Answer(RecordOf<Kivra::MonthItemEventQueryAck>(fmt::format(
        R"({{"MonthItemEventChangeList": [{{"MonthItemEventRef": {}, "SaleItemRef": 7, "BuyCount": 3}}]}})", event)));
  }
  ASSERT_EQ(me->AvatarMonthItemEventList.size(), 2u);
  auto slot = me->AvatarMonthItemEventList[1]->SlotList().at(0);
  EXPECT_EQ(slot->BuyCount(), 3);
  bool isShownAnew = false;
  // Skip(1) passes over the first notification, so only a later one can set the flag.
  engine::Subscription shop = me->EventData->ChangedAt.Skip(1).Subscribe([&] { isShownAnew = true; });
  SendMonthGiftBag();
  // An answer without changes counts as nothing bought: the slot held above falls from 3 to 0, in
  // place.
  Answer(RecordOf<Kivra::MonthItemEventQueryAck>("{}"));
  EXPECT_EQ(slot->BuyCount(), 0);
  EXPECT_TRUE(isShownAnew) << "it is not sold out any more";
}

TEST_F(TradeRequests, AGiftBagCountsInEverySlotThatSellsIt) {
  // Slot 1 already sells item 7 and slot 3 sells item 8. The answer below names slot 2, which does
  // not exist yet.
  me->AvatarMonthItemEventList = RecordsOf<Kivra::AvatarMonthItemEvent>(R"([{"MonthItemEventRef": 1, "SlotList":
      [{"SaleItemRef": 7, "Slot": 1}, {"SaleItemRef": 8, "Slot": 3}]}])");
  SendMonthGiftBag();
  Answer(RecordOf<Kivra::MonthItemEventQueryAck>(R"({"MonthItemEventChangeList":
      [{"MonthItemEventRef": 1, "SaleItemRef": 7, "Slot": 2, "BuyCount": 2}]})"));
  std::map<int, int> counts;
  for (auto& slot : me->AvatarMonthItemEventList.at(0)->SlotList()) counts[slot->Slot()] = slot->BuyCount();
  // Slot 2 is created with the count of 2, slot 1 takes the same count because it sells the same
  // item, and slot 3 stays at 0.
  EXPECT_THAT(counts, testing::ElementsAre(testing::Pair(1, 2), testing::Pair(2, 2), testing::Pair(3, 0)));
}

TEST_F(TradeRequests, ASecondDrawWithinASecondIsNotSent) {
  SendGetBattleTicketGachaReq(1);
  SendGetBattleTicketGachaReq(1);
  EXPECT_EQ(waiting.size(), 1u);
  // Nothing is answered here, so waiting grows with each request that is really sent. The clock
  // moves just past the one second for which a repeated draw is held back.
  engine::Clock::Turn(1.1);
  SendGetBattleTicketGachaReq(1);
  EXPECT_EQ(waiting.size(), 2u);
}

TEST_F(TradeRequests, AnEventKeepsItsProgressUntilItIsRemoved) {
  // The reward request only serves to bring the changes in; the text passed becomes the whole
  // change list of its answer.
  auto collect = [this](const char* changes) {
    SendGoalItemEventRewardCollect(4, 1, {});
    Answer(
        RecordOf<Kivra::GoalItemEventRewardCollectAck>(fmt::format(R"({{"GoalItemEventChangeList": {}}})", changes)));
  };
  // The changes apply in order: item 4 is added with 9, then gets reward step 1 and keeps its 9.
  // The action for item 5 finds no entry and creates none, so the list holds one event.
  collect(R"([{"GoalItemEventChangeAdd": {"SaleItemRef": 4, "ActionValue": 9}},
              {"GoalItemEventChangeReward": {"SaleItemRef": 4, "RewardStep": 1}},
              {"GoalItemEventChangeAction": {"SaleItemRef": 5, "ActionValue": 1}}])");
  ASSERT_EQ(me->AvatarGoalItemEventList.size(), 1u);
  EXPECT_EQ(me->AvatarGoalItemEventList[0]->ActionValue(), 9);
  EXPECT_EQ(me->AvatarGoalItemEventList[0]->RewardStep(), 1);
  collect(R"([{"GoalItemEventChangeRemove": {"SaleItemRef": 4}}])");
  EXPECT_TRUE(me->AvatarGoalItemEventList.empty());
}

}  // namespace
}  // namespace trade
