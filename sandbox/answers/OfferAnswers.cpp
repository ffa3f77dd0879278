/*
 * Answers the requests for offers that last only for a while. The offers and their times stand in
 * the player's bag. A purchase first finds its offer and checks the time, then pays, gives the
 * goods and tells the player what changed. The code after a check relies on Refuse and Require to
 * end the request, because it goes on to read through the pointers just tested.
 */
#include "sandbox/Answers.h"
#include "sandbox/rules/Ledger.h"
#include "sandbox/rules/Luck.h"
#include "sandbox/rules/Today.h"

namespace sandbox {
namespace {

void BuyChance(Act& act) {
  int sold = act.Asked("SaleItemRef");
  Json* offer = Find(act.Bag["AvatarChanceShopList"], "SaleItemRef", sold);
  if (!offer) act.Refuse("NotOpenChanceShop");
  if (Date(*offer, "ExpireAt") <= Now()) act.Refuse("AlreadyExpired");
  PayOffer(act, sold);
  GiveContents(act, act.Row("ChanceShop", sold));
  (*offer)["ExpireAt"] = Now();  // the offer is kept, so that it is not made again at once
  act.Tell("ChanceShopChangeCollect", *offer);
}

// There is one level offer at a time, so it stands alone in the bag, not in a list. It is handled
// as a copy, because the entry is erased after the sale and the player is still told of it.
void BuyLevelChance(Act& act) {
  Json offer = act.Bag.value("AvatarLevelChanceShop", Json::object());
  int sold = act.Asked("SaleItemRef");
  if (Number(offer, "SaleItemRef") != sold) act.Refuse("BadLevelChanceShopObj");
  if (Date(offer, "ExpireAt") <= Now()) act.Refuse("AlreadyExpired");
  PayOffer(act, sold);
  GiveContents(act, act.Row("LevelChanceShop", sold));
  act.Bag.erase("AvatarLevelChanceShop");
  act.Tell("LevelChanceShopChangeCollect", offer);
}

// Buys an item for roses or similar tickets. The number of purchases is limited until the count is reset.
void BuyForRoses(Act& act) {
  int ref = act.Asked("RoseItemEventRef");
  const Json* event = Find(act.Bag["RoseItemEventList"], "RoseItemEventRef", ref);
  act.Require(event, "BadRoseItemEventRef", "buys at an event that there is not");
  if (Now() < Date(*event, "StartAt") || Now() >= Date(*event, "EndAt")) act.Refuse("BadEventPeriod");
  Json& records = act.Bag["AvatarRoseItemEventList"];
  if (!Find(records, "RoseItemEventRef", ref)) records.push_back({{"RoseItemEventRef", ref}});
  // Looked up after the push, because adding to an array may move its elements.
  Json& record = *Find(records, "RoseItemEventRef", ref);
  // The time runs from the first purchase after a reset. With a CoolTime of 60 and a PurchaseCount
  // of 3, buying at 10:00 allows two more until 11:00, when the count starts at 0 again.
  if (Date(record, "BuyResetAt") <= Now()) {
    record.update({{"BuyCount", 0}, {"BuyResetAt", Now().AddMinutes(Number(*event, "CoolTime"))}});
  }
  if (Number(record, "BuyCount") >= Number(*event, "PurchaseCount")) act.Refuse("OverflowBuyCount");
  const Json* held = Find(act.Bag["TicketList"], "TicketRef", event->at("CostTicket"));
  if (!held || Number(*held, "Count") < Number(*event, "CostTicketQty")) act.Refuse("BadCostTicket");
  Take(act, Goods::Ticket, Number(*event, "CostTicket"), Number(*event, "CostTicketQty"));
  GiveContents(act, *event);
  record["BuyCount"] = Number(record, "BuyCount") + 1;
  act.Tell("RoseItemEventChangeBuy", record);
}

// Gives a random pet in its carrier. All pets are equally likely.
void DrawPet(Act& act) {
  const Json* event = Find(act.Bag["PetShopEventList"], "PetShopEventRef", act.Asked("PetShopEventRef"));
  if (!event || Now() < Date(*event, "StartAt") || Now() >= Date(*event, "EndAt")) act.Refuse("BadEventPeriod");
  const Json& shop = act.Row("PetShop", Number(*event, "PetShopRef"));
  if (act.Level() < Number(shop, "LevLimit")) act.Refuse("BadAvatarLevel");
  Json ticket = shop.value("CostTicket", Json::object());
  const Json* held = Find(act.Bag["TicketList"], "TicketRef", Number(ticket, "ItemRef"));
  // Tickets are used only if they cover the whole price. With a price of 3 and 2 held, no ticket
  // is taken and the crystals are paid in full.
  if (Number(ticket, "Count") > 0 && held && Number(*held, "Count") >= Number(ticket, "Count")) {
    Take(act, Goods::Ticket, Number(ticket, "ItemRef"), Number(ticket, "Count"));
  } else {
    Pay(act, Money::Crystal, Number(shop, "CostCrystal"));
  }
  const auto& pets = act.Design.Rows("Pet");
  Json& items = act.Bag["PetItemList"];
  items.push_back({{"PetItemNo", NextNumber(items, "PetItemNo")},
                   {"PetRef", std::next(pets.begin(), Draw(act, std::ssize(pets)))->first}});
  act.Tell("PetItemChangeAdd", {{"PetItem", items.back()}});
}

}  // namespace

// Special offers, and the player's rank among the patrons.
void AddOfferAnswers(Answers& answers) {
  answers.On("ChanceShopOpenReq", [](Act& act) {
    auto offer = act.Asked("SaleItemRef");
    int minutes = Number(act.Row("ChanceShop", offer), "Duration");
    Json opened = {{"SaleItemRef", offer}, {"ExpireAt", Now().AddMinutes(minutes)}};
    // An offer opened again replaces its old entry, so that BuyChance finds the latest time.
    Erase(act.Bag["AvatarChanceShopList"], "SaleItemRef", offer);
    act.Bag["AvatarChanceShopList"].push_back(opened);
    act.Tell("ChanceShopChangeAdd", opened);
  });
  answers.On("ChanceShopBuyReq", BuyChance);
  answers.On("LevelChanceShopBuyReq", BuyLevelChance);
  answers.On("RoseItemEventBuyReq", BuyForRoses);
  answers.On("PetShopEventBuyReq", DrawPet);
  answers.On("EquityRecordReq", [](Act& act) { act.Answer["EquityChange"] = RankOfToday(act); });
}

}  // namespace sandbox
