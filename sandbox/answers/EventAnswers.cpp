/*
 * Sells event offers, pays out their rewards and delivers purchases. What was bought with real
 * money waits in the billing box: Deliver puts it there, and CollectDelivery later picks the
 * handler for its category from kDeliveries. Offers for the game's own money are paid through
 * BuyOffer and then go straight to GivePack or StartGoal, which the deliveries use too. The bag
 * holds both sides of the state: the events themselves, and in lists whose names begin with
 * Avatar, what the player has bought or collected of them.
 */
#include "sandbox/Answers.h"
#include "sandbox/rules/Deliveries.h"
#include "sandbox/rules/Goals.h"
#include "sandbox/rules/Ledger.h"

#include <algorithm>

namespace sandbox {

// Puts a purchase into the billing box under a number of its own and tells the client. Nothing is
// given yet; that happens when the client sends BillingCollectReq with this number.
void Deliver(Act& act, int saleItem) {
  Json& box = act.Bag["BillingBox"]["BillingList"];
  Json billing = {{"BillingNo", NextNumber(box, "BillingNo")}, {"SaleItemRef", saleItem}, {"BillingAt", Now()}};
  box.push_back(billing);
  act.Tell("BillingChangeAdd", billing);
}

namespace {

// The start belongs to the period and the end does not: an event from 10:00 to 12:00 runs at
// 10:00, but no longer at 12:00.
bool IsRunning(const Json& event) { return Date(event, "StartAt") <= Now() && Now() < Date(event, "EndAt"); }

// Returns the player's record for this id, and adds one that holds nothing but the id if there is
// none. The reference points into the list, so do not keep it while adding further records to the
// same list.
Json& RecordOf(Json& list, const std::string& ref, const Json& id) {
  if (!Find(list, ref, id)) list.push_back({{ref, id}});
  return *Find(list, ref, id);
}

// Buys an offer with the game's own money. Refuses offers that cost real money.
void BuyOffer(Act& act, int saleItem) {
  // An offer with a Payment other than 0 costs real money and reaches the player through
  // CollectDelivery instead.
  const Json* offer = Find(act.Bag["SaleItemList"], "ID", saleItem);
  act.Require(offer && Number(*offer, "Payment") == 0, "BadSaleItemRef", "buys what costs real money");
  PayOffer(act, saleItem);
}

// ---- Packs

// Where a pack is sold: the kind of event, the event and its slot.
struct Pack {
  // Empty if no slot sells the offer.
  std::string Kind;
  // These are copies, so they stay valid while the bag changes.
  Json Event, Slot;
};
// Returns the first slot that sells the offer, looking through special, daily and monthly events
// in this order.
Pack FindPack(Act& act, int saleItem) {
  for (std::string kind : {"SpecialItemEvent", "DailyItemEvent", "MonthItemEvent"}) {
    for (const Json& event : List(act.Bag, kind + "List")) {
      for (const Json& slot : List(event, "SlotList")) {
        if (Number(slot, "SaleItemRef") == saleItem) return {kind, event, slot};
      }
    }
  }
  return {};
}

// Counts the pack towards the player's limit, and gives its contents.
void GivePack(Act& act, int saleItem) {
  Pack pack = FindPack(act, saleItem);
  act.Require(!pack.Kind.empty(), "BadSaleItemRef", "buys a pack that there is not");
  // Only special events are held to their period here; daily and monthly packs are not.
  if (pack.Kind == "SpecialItemEvent" && !IsRunning(pack.Event)) act.Refuse("BadEventPeriod");
  // The names of fields and lists are built from the kind: DailyItemEvent leads to
  // DailyItemEventRef and AvatarDailyItemEventList.
  std::string ref = pack.Kind + "Ref";
  Json& record = RecordOf(act.Bag["Avatar" + pack.Kind + "List"], ref, pack.Event.at(ref));
  Json& mine = RecordOf(record["SlotList"], "Slot", pack.Slot.at("Slot"));
  // A negative limit means none. With a limit of 3, a player with a BuyCount of 2 may buy once
  // more, and the next try is refused.
  int limit = Number(pack.Slot, "PurchaseCount");
  if (limit >= 0 && Number(mine, "BuyCount") >= limit) act.Refuse("BadSlot");
  mine.update({{"SaleItemRef", saleItem}, {"BuyCount", Number(mine, "BuyCount") + 1}});
  GiveContents(act, pack.Slot);
  // Daily and monthly packs get a date in place of a message. TellPurchases reads it to decide
  // when the count is over.
  if (pack.Kind != "SpecialItemEvent") {
    mine["BuyDate"] = Now();
    return;
  }
  // The reference to the event goes into a copy, as the stored slot does without it.
  Json change = mine;
  change[ref] = pack.Event.at(ref);
  act.Tell("SpecialItemEventChangeAdd", change);
}

// Buys a pack. A request without a pack buys nothing: the client sends it to hear whether the servers have something to
// say.
void BuyPack(Act& act) {
  int saleItem = act.Asked("SaleItemRef");
  if (saleItem == 0) return;
  BuyOffer(act, saleItem);
  GivePack(act, saleItem);
}

// Tells how often the player has bought each pack today or, for monthly packs, in the last 30 days.
void TellPurchases(Act& act, const std::string& kind) {
  Json changes = Json::array();
  for (Json& record : act.Bag["Avatar" + kind + "List"]) {
    for (Json& slot : record["SlotList"]) {
      engine::DateTime boughtAt = Date(slot, "BuyDate");
      // A daily count ends with the calendar day, so one from 23:59 is over at 00:00. A monthly
      // count ends 30 days after the latest purchase, since each purchase renews BuyDate.
      bool isOver = kind == "DailyItemEvent" ? boughtAt.Date() != Now().Date() : boughtAt.AddDays(30) < Now();
      // This changes the stored record, so GivePack also measures its limit against the new count.
      if (isOver) slot["BuyCount"] = 0;
      changes.push_back(slot);
      changes.back()[kind + "Ref"] = record.at(kind + "Ref");
    }
  }
  act.Answer[kind + "ChangeList"] = changes;
}

// ---- Goals

void CollectStep(Act& act, const GoalKind& kind) {
  std::string name = kind.Name;
  int id = act.Asked(kind.Ref), step = act.Asked("Step");
  const Json* event = Find(act.Bag[name + "List"], kind.Ref, id);
  Json* mine = Find(act.Bag["Avatar" + name + "List"], kind.Ref, id);
  act.Require(event && mine, "Bad" + name + "Obj", "collects for an event that there is not");
  // Where an event has a RewardExpireAt, that date alone decides, so rewards can be collected
  // after the event itself has ended.
  bool isOver = event->contains("RewardExpireAt") ? Date(*event, "RewardExpireAt") <= Now() : !IsRunning(*event);
  if (isOver) act.Refuse("BadEventPeriod");
  // Steps are collected singly and in order: after step 2 only step 3 is accepted, so none can be
  // collected twice.
  act.Require(step == Number(*mine, "RewardStep") + 1, "BadStep", "leaves out a step");
  for (const Json& each : List(*event, "StepList")) {
    if (Number(each, "Step") != step) continue;
    if (Number(*mine, "ActionValue") < Number(each, "GoalValue")) act.Refuse("UnderflowGoalValue");
    (*mine)["RewardStep"] = step;
    GiveContents(act, each);
    return act.Tell(kind.Step, *mine);
  }
  // Reached only if the event has no step with this number, for example after its last one.
  act.Refuse("BadStep");
}

// Gives the contents of the purchase at once and starts the goal at 0; the rewards of its steps
// follow through CollectStep. A goal can be owned only once.
void StartGoal(Act& act, int saleItem) {
  const Json* event = Find(act.Bag["GoalItemEventList"], "SaleItemRef", saleItem);
  act.Require(event, "BadGoalItemEventRef", "buys a goal that there is not");
  if (!IsRunning(*event)) act.Refuse("BadEventPeriod");
  Json& goals = act.Bag["AvatarGoalItemEventList"];
  if (Find(goals, "SaleItemRef", saleItem)) act.Refuse("AlreadyBuyGoalItemEvent");
  goals.push_back({{"SaleItemRef", saleItem}, {"ActionValue", 0}, {"RewardStep", 0}});
  GiveContents(act, *event);
  act.Tell("GoalItemEventChangeAdd", goals.back());
}

// ---- Offers that pay out repeatedly

void StartPeriodItem(Act& act, int saleItem) {
  // A repeated purchase reuses the record: the turns start again from now, and none counts as
  // collected.
  Json& mine = RecordOf(act.Bag["AvatarPeriodItemEventList"], "SaleItemRef", saleItem);
  mine.update({{"TurnStartAt", Now()}, {"LastRewardTurn", 0}});
  act.Tell("PeriodItemEventChangeAdd", mine);
}

// Gives the reward of the current turn, and of the earlier turns that the player has not collected.
void CollectTurn(Act& act) {
  int id = act.Asked("SaleItemRef");
  // The offer and its event go by the same number, so the offer's number is looked up as
  // PeriodItemEventRef.
  const Json* event = Find(act.Bag["PeriodItemEventList"], "PeriodItemEventRef", id);
  Json* mine = Find(act.Bag["AvatarPeriodItemEventList"], "SaleItemRef", id);
  act.Require(event && mine, "BadPeriodItemEvent", "collects what was never bought");
  if (!IsRunning(*event)) act.Refuse("BadEventPeriod");
  double minutes = (Now() - Date(*mine, "TurnStartAt")).TotalMinutes();
  // Turn 1 begins with the purchase, so its reward is due at once. With a CoolTime of 60 minutes
  // and a TurnQty of 5, 150 minutes make 2 + 1 = turn 3; if turn 1 was the last one collected, two
  // rewards are due. After turn 5 the number stays at 5 and nothing more comes.
  int turn = std::min(static_cast<int>(minutes / Number(*event, "CoolTime")) + 1, Number(*event, "TurnQty"));
  int turns = turn - Number(*mine, "LastRewardTurn");
  if (turns < 1) act.Refuse("BadPeriod");
  (*mine)["LastRewardTurn"] = turn;
  for (int i = 0; i < turns; i++) GiveContents(act, *event);
  act.Tell("PeriodItemEventChangeReward", *mine);
}

// ---- Deliveries

void TakeLimitedItem(Act& act, int saleItem) {
  Json* event = Find(act.Bag["LimitedItemEventList"], "LimitedItemEventRef", saleItem);
  act.Require(event, "BadLimitedItemEventId", "collects a thing that there is not");
  Json& mine = RecordOf(act.Bag["AvatarLimitedItemEventList"], "SaleItemRef", saleItem);
  // Two counts rise with each delivery, the player's own and the event's total, and the client
  // hears of them in separate messages.
  mine["BuyCount"] = Number(mine, "BuyCount") + 1;
  (*event)["TotalBuyCount"] = Number(*event, "TotalBuyCount") + 1;
  GiveContents(act, *event);
  act.Tell("LimitedItemEventChangeCollect", mine);
  act.Tell("LimitedItemEventChangeTotal", {{"SaleItemRef", saleItem}, {"TotalBuyCount", (*event)["TotalBuyCount"]}});
}

// Returns the additional crystals that the shop promises for the player's fame.
int BonusForFame(Act& act, int saleItem) {
  // A row must match both the player's fame and the price of the offer. Without an offer or such a
  // row there is no bonus.
  const Json* offer = Find(act.Bag["SaleItemList"], "ID", saleItem);
  const Json& fame = act.Bag["AvatarFame"]["FameRef"];
  for (const auto& [no, row] : act.Design.Rows("FamePaymentBonus")) {
    if (offer && row["Fame"] == fame && row["Payment"] == Number(*offer, "Payment")) return Number(row, "Crystal");
  }
  return 0;
}

// Gives the crystals that were bought. Wheel coins are sold as crystals, too.
void TakeCrystals(Act& act, int saleItem) {
  // Offers up to and including this number are crystals, those above it wheel coins.
  constexpr int kLastCrystals = 3000;
  const Json& row = act.Row("Crystal", saleItem);
  int bought = Number(row, "CrystalQty"), given = Number(row, "GiftCrystalQty");
  if (saleItem > kLastCrystals) {
    Give(act, Goods::Ticket, kPaidWheelCoin, bought);
    return Give(act, Goods::Ticket, kFreeWheelCoin, given);
  }
  EarnBoughtCrystals(act, bought);
  Earn(act, Money::Crystal, given + BonusForFame(act, saleItem));
}

// The offer picks a column and the player's level picks the row: if the Coin row says 2, the
// amount stands under CoinPack2 in the row of that level.
void TakeCoins(Act& act, int saleItem) {
  const Json& packs = act.Row("CoinPack", act.Level());
  Earn(act, Money::Coin, Number(packs, "CoinPack" + std::to_string(Number(act.Row("Coin", saleItem), "CoinPack"))));
}

void TakeChance(Act& act, int saleItem) { GiveContents(act, act.Row("ChanceShop", saleItem)); }

// Who takes care of which category of offer. A category without an entry here cannot be collected.
// The kinds of packs share GivePack, which finds out the kind by itself.
constexpr struct {
  const char* Category;
  void (*Take)(Act& act, int saleItem);
} kDeliveries[] = {{"ChanceShop", TakeChance},
                   {"GoalItemEvent", StartGoal},
                   {"SpecialItemEventSlot", GivePack},
                   {"DailyItemEventSlot", GivePack},
                   {"MonthItemEventSlot", GivePack},
                   {"PeriodItemEvent", StartPeriodItem},
                   {"LimitedItemEvent", TakeLimitedItem},
                   {"Crystal", TakeCrystals},
                   {"Coin", TakeCoins}};

void CollectDelivery(Act& act) {
  Json& box = act.Bag["BillingBox"]["BillingList"];
  // A copy, because the entry is erased below and the client is still told about it afterwards.
  const Json billing = act.Item(box, "BillingNo", act.Asked("BillingNo"));
  int saleItem = Number(billing, "SaleItemRef");
  const Json* offer = Find(act.Bag["SaleItemList"], "ID", saleItem);
  // Payment services of other companies sell nothing but crystals.
  std::string category = billing.value("ThirdParty", false) ? "Crystal" : offer ? offer->value("Category", "") : "";
  // An offer that is no longer on sale has an empty category, which matches no entry. The refusal
  // comes before the Erase, so the delivery has not been taken out of the box by then.
  auto delivery = std::ranges::find(kDeliveries, category, [](const auto& each) { return std::string(each.Category); });
  if (delivery == std::end(kDeliveries)) act.Refuse("BadSaleItemCategory");
  delivery->Take(act, saleItem);
  Erase(box, "BillingNo", billing.at("BillingNo"));
  act.Tell("BillingChangeRemove", billing);
  // The first payment that a player ever makes brings an additional reward.
  if (act.Bag.value("PaymentFirst", false) || !act.Bag.contains("PaymentFirstEvent")) return;
  // The flag stays in the bag, so later deliveries end at the check above.
  act.Bag["PaymentFirst"] = true;
  GiveContents(act, act.Bag["PaymentFirstEvent"]);
  act.Tell("PaymentFirstEventChangeState", {{"PaymentFirst", true}});
}

void CollectPartnersReward(Act& act) {
  Json& box = act.Bag["OfferWallBox"]["OfferWallList"];
  const Json* found = Find(box, "OrderId", act.Request.value("OrderId", ""));
  if (!found) act.Refuse("BadOrder");
  // Copied before the Erase, since `found` points into the box.
  Json reward = *found;
  Erase(box, "OrderId", reward.at("OrderId"));
  Earn(act, Money::Crystal, Number(reward, "Crystal"));
  act.Tell("OfferWallChangeRemove", reward);
}

}  // namespace

// Offers and rewards of events, and the delivery of what was paid for with real money.
void AddEventAnswers(Answers& answers) {
  answers.On("SpecialItemEventBuyReq", BuyPack);
  // The handlers run long after this loop, so they capture `kind` by value.
  for (std::string kind : {"DailyItemEvent", "MonthItemEvent"}) {
    answers.On(kind + "QueryReq", [kind](Act& act) { TellPurchases(act, kind); });
  }
  for (const GoalKind& kind : kGoalKinds) {
    answers.On(std::string(kind.Name) + "RewardCollectReq", [kind](Act& act) { CollectStep(act, kind); });
  }
  answers.On("GoalItemEventBuyReq", [](Act& act) {
    BuyOffer(act, act.Asked("SaleItemRef"));
    StartGoal(act, act.Asked("SaleItemRef"));
  });
  answers.On("PeriodItemEventRewardCollectReq", CollectTurn);
  answers.On("BillingCollectReq", CollectDelivery);
  answers.On("OfferWallRewardCollectReq", CollectPartnersReward);
}

}  // namespace sandbox
