#include "sandbox/rules/Today.h"

#include "sandbox/rules/Deeds.h"
#include "sandbox/rules/Ledger.h"
#include "sandbox/rules/Luck.h"
#include "sandbox/rules/Post.h"
#include "sandbox/rules/Turns.h"

#include <algorithm>

namespace sandbox {
namespace {

// How many goods the store has each day, and how often the player can change them.
constexpr int kGoods = 6, kChanges = 3;

// Refills the player's tokens. A kind that the player has not used yet is added in full, because clients take a missing
// kind for 0 tokens.
void BringTokens(Act& act) {
  Json& tokens = act.Bag["TokenList"];
  for (auto& [key, row] : act.Design.Rows("Token")) {
    if (!Find(tokens, "TokenType", row["Type"])) tokens.push_back({{"TokenType", row["Type"]}});
    Refill(*Find(tokens, "TokenType", row["Type"]), "TokenCount", "TokenLastUpdateAt", row["MaxQty"], row["CoolTime"]);
  }
}

// Drops an order that has expired before the player accepted it. The player is not told, because the client asks for
// another order.
void DropLateOffer(Act& act) {
  bool waits = act.Bag.value(Json::json_pointer("/TimeOrder/TimeOrderState"), "") == "Added";
  if (waits && Date(act.Bag["TimeOrder"], "ExpireAt") <= Now()) act.Bag["TimeOrder"]["TimeOrderState"] = "Dropped";
}

// Removes the offers for signing in that ended two days ago or earlier. Clients ask for those that the player does not
// have, so these offers are made again.
void ForgetOldOffers(Act& act) {
  constexpr int kDaysBetween = 2;
  std::erase_if(act.Bag["AvatarChanceShopList"].get_ref<Json::array_t&>(), [&](const Json& offer) {
    const Json* row = act.Design.Find("ChanceShop", Number(offer, "SaleItemRef"));
    return row && row->at("Action") == "Login" && Date(offer, "ExpireAt").Date().AddDays(kDaysBetween) <= Now();
  });
}

}  // namespace

void BeginDay(Act& act) {
  RestHands(act);
  BringTokens(act);
  BringTreasureBox(act);
  RefreshBags(act);
  DropLateOffer(act);
  ForgetOldOffers(act);
  if (act.Bag.contains("AvatarSpecialBoardOrder")) SpecialOrdersOfToday(act);
  if (act.Bag.contains("EquityChangeBase")) RankOfToday(act);
  if (act.Bag.contains("BattleTicketInfo")) PassOfToday(act);
  if (act.Bag.contains("CurrencyShopInfo")) BringGoodsOfToday(act);
  BringPost(act);
  // The next quests may have become available since the last ones were closed.
  OfferMainQuest(act);
  if (act.Bag.contains("SideQuest")) OfferSideQuest(act);
}

Json& SpecialOrdersOfToday(Act& act) {
  Json& orders = act.Bag["AvatarSpecialBoardOrder"];
  if (Date(orders, "WillResetAt") <= Now()) {
    orders = {{"RemainOrderLimit", act.Design.Constant("SpecialBoardOrderCountMax")},
              {"ExtraOrderCount", 0},
              {"WillResetAt", Now().Date().AddDays(1)}};
  }
  return orders;
}

Json& RankOfToday(Act& act) {
  Json& rank = act.Bag["EquityChangeBase"];
  if (Date(rank, "ExpireAt") <= Now()) rank = {{"Ranking", 0}, {"EquityID", -1}};
  return rank;
}

Json& PassOfToday(Act& act) {
  Json& pass = act.Bag["BattleTicketInfo"];
  if (NoteDay(act.Me.Account["PassDay"])) pass["DayAccumulateExp"] = 0;
  return pass;
}

bool BringGoodsOfToday(Act& act) {
  if (!NoteDay(act.Me.Account["GoodsDay"])) return false;
  act.Bag["CurrencyShopInfo"]["RefreshCount"] = kChanges;
  ChangeGoodsOfToday(act);
  return true;
}

// Puts each kind of goods into the store once at most. Common kinds are drawn more often.
void ChangeGoodsOfToday(Act& act) {
  Json shelves = Json::array(), rows = Json::array();
  for (auto& [id, row] : act.Design.Rows("CurrencyShop")) rows.push_back(row);
  while (!rows.empty() && std::ssize(shelves) < kGoods) {
    Json goods = DrawOne(act, rows, "Weight");
    rows.erase(std::find(rows.begin(), rows.end(), goods));
    goods.erase("Weight");
    goods.update({{"Slot", std::ssize(shelves) + 1}, {"CanBuy", true}});
    shelves.push_back(goods);
  }
  act.Bag["CurrencyShopInfo"]["CurrencyShopStuff"] = shelves;
}

Json& RestHands(Act& act) {
  Json& hands = act.Bag["HandInfo"];
  Refill(hands, "HandCount", "LastUpdateAt", act.Design.Constant("SpecialtyMakerHandCountMax"),
         act.Design.Constant("SpecialtyMakerHandCoolTimeMinute"));
  return hands;
}

void BringTreasureBox(Act& act) {
  constexpr int kMinutes = 60;
  Json& box = act.Bag["TreasureBoxNew"];
  if (Date(box, "NextAt") > Now()) return;
  engine::DateTime end = Now().AddMinutes(kMinutes);
  if (Date(box, "CreateAt").Date() != Now().Date()) box["DailyOpenCount"] = 0;
  box.update({{"State", "Closed"},
              {"ClaimedState", "Unclaimed"},
              {"OpenNumber", 0},
              {"CreateAt", Now()},
              {"ExpirationAt", end},
              {"NextAt", end}});
}

Json& RefreshBags(Act& act) {
  constexpr int kDaysOfSale = 2;
  Json& bags = act.Bag["GachaNewChangeList"];
  if (!bags.is_array()) bags = Json::array();
  std::erase_if(bags.get_ref<Json::array_t&>(),
                [](const Json& bag) { return bag.contains("TakedownTime") && Date(bag, "TakedownTime") <= Now(); });
  for (Json& bag : bags) {
    if (bag.contains("GachaNewFreeTimeRecord") && Date(bag["GachaNewFreeTimeRecord"], "NextTime") <= Now()) {
      bag["IsFree"] = true;
    }
    const Json* row = act.Design.Find("CardBag", Number(bag, "ID"));
    int turns = row ? Number(*row, "LimitPullCount") : 0;
    // A wheel with a limited number of turns gets them back each day.
    if (turns > 0 && Date(bag, "LaunchTime") < Now().Date()) {
      bag.update({{"Amount", turns}, {"LaunchTime", Now().Date()}});
    }
    bag["Status"] = false;
    for (Json& sale : act.World.State["Seasons"]["GachaSales"]) {
      BeginAnew(sale);
      if (Number(sale, "ID") != Number(bag, "ID") || Date(sale, "EndAt").AddDays(-kDaysOfSale) > Now()) continue;
      bag.update({{"Status", true}, {"Discount", sale.at("Discount")}});
    }
  }
  return bags;
}

}  // namespace sandbox
