#include "sandbox/Answers.h"
#include "sandbox/rules/Ledger.h"
#include "sandbox/rules/Today.h"

#include <algorithm>

namespace sandbox {
namespace {

// The answer to PurchaseLimitReq is no if the player has this many tickets of a kind.
constexpr int kMostTicketsOfAKind = 99;

// Replaces the goods of the shop, which the player can do a few times a day. The first goods of a new day do not count.
void RefreshCurrencyShop(Act& act) {
  Json& shop = act.Bag["CurrencyShopInfo"];
  if (!BringGoodsOfToday(act)) {
    if (Number(shop, "RefreshCount") < 1) act.Refuse("RefreshCountNotEnough");
    shop["RefreshCount"] = Number(shop, "RefreshCount") - 1;
    ChangeGoodsOfToday(act);
  }
  act.Answer["CurrencyShopInfo"] = shop;
}

// Buys goods of the day, and removes them from the shop.
void BuyGoodsOfTheDay(Act& act) {
  Json& shop = act.Bag["CurrencyShopInfo"];
  Json* goods = Find(shop["CurrencyShopStuff"], "Slot", act.Asked("Slot"));
  if (!goods || !goods->value("CanBuy", false)) act.Refuse("BadSlot");
  if (Number(act.Bag["AvatarMoney"], "Crystal") < Number(*goods, "Crystal")) act.Refuse("EauNotEnough");
  Pay(act, Money::Crystal, Number(*goods, "Crystal"));
  Give(act, Goods::Stuff, Number(*goods, "StuffId"), Number(*goods, "Count"));
  Erase(shop["CurrencyShopStuff"], "Slot", act.Asked("Slot"));
  act.Answer["CurrencyShopInfo"] = shop;
}

void BuyTickets(Act& act) {
  const Json* row = act.Design.Find("TicketShopItem", act.Asked("ItemRef"));
  act.Require(row, "BadShopItemRef", "wants tickets that are not sold");
  if (int crystals = Number(*row, "CostCrystal"); crystals > 0) {
    if (Number(act.Bag["AvatarMoney"], "Crystal") < crystals) act.Refuse("BadCost");
    Pay(act, Money::Crystal, crystals);
  } else {
    Take(act, Goods::Ticket, Number(*row, "CostTicket"), Number(*row, "CostTicketQty"));
  }
  const Json& bought = row->at("Ticket");
  int ticket = Number(bought, "ItemRef"), seed = Number(act.Row("Ticket", ticket), "CommonKey");
  // Seeds are sold among the tickets, but are goods.
  Give(act, seed != 0 ? Goods::Stuff : Goods::Ticket, seed != 0 ? seed : ticket, Number(bought, "Count"));
}

void BuySkin(Act& act) {
  const Json* row = act.Design.Find("SkinShop", act.Asked("SkinShopRef"));
  if (!row || Now() < Date(*row, "StartAt") || Now() > Date(*row, "EndAt")) act.Refuse("BadSkinShopRef");
  if (Number(act.Bag["AvatarMoney"], "Crystal") < Number(*row, "CostCrystal")) act.Refuse("EauNotEnough");
  Pay(act, Money::Crystal, Number(*row, "CostCrystal"));
  int piece = Number(*row, "SkinId"), amount = Number(*row, "SoldAmount");
  if (!row->value("IsFragment", false)) return GiveWear(act, piece, amount);
  for (auto& [ref, fragment] : act.Design.Rows("EquipmentFragment")) {
    if (Number(fragment, "EquipID") == piece) GiveFragments(act, ref, amount);
  }
}

// Sells goods for exchange coins. Coins that were bought are used first, because they expire.
void ExchangeForBarnItem(Act& act) {
  const Json* row = act.Design.Find("ExchangableBarnItem", act.Asked("SlotId"));
  act.Require(row, "BadBlueprint", "wants goods that are not exchanged");
  int cost = Number(*row, "Cost");
  for (auto& [ref, ticket] : act.Design.Rows("Ticket")) {
    if (ticket["Type"] != "ElPay" || cost == 0) continue;
    const Json* held = Find(act.Bag["TicketList"], "TicketRef", ref);
    int paid = held ? std::min(cost, Number(*held, "Count")) : 0;
    Take(act, Goods::Ticket, ref, paid);
    cost -= paid;
  }
  if (cost > 0) act.Refuse("ShortOfTicket");
  Give(act, Goods::Stuff, Number(*row, "StuffId"), Number(*row, "Count"));
}

bool HasRoomForTickets(Act& act) {
  return std::ranges::all_of(act.AskedList("ItemIDList"), [&act](const Json& ref) {
    const Json* held = Find(act.Bag["TicketList"], "TicketRef", ref);
    return !held || Number(*held, "Count") < kMostTicketsOfAKind;
  });
}

}  // namespace

// What the store sells for crystals, tickets and exchange coins.
void AddStoreAnswers(Answers& answers) {
  answers.On("PurchaseLimitReq", [](Act& act) { act.Answer["CanBuy"] = HasRoomForTickets(act); });
  answers.On("TicketShopItemBuyReq", BuyTickets);
  answers.On("CurrencyShopRefreshReq", RefreshCurrencyShop);
  answers.On("CurrencyShopBuyReq", BuyGoodsOfTheDay);
  answers.On("EquipmentFragmentBuyReq", BuySkin);
  answers.On("BarnItemExchangerReq", ExchangeForBarnItem);
}

}  // namespace sandbox
