#include "sandbox/rules/Today.h"

#include "sandbox/rules/Luck.h"
#include "sandbox/rules/Turns.h"

#include <algorithm>

namespace sandbox {
namespace {

// So many goods the store has for a day, and so often they can be changed.
constexpr int kGoods = 6, kChanges = 3;

}  // namespace

void BeginDay(Act& act) {
  if (act.Bag.contains("AvatarSpecialBoardOrder")) SpecialOrdersOfToday(act);
  if (act.Bag.contains("BattleTicketInfo")) PassOfToday(act);
  if (act.Bag.contains("CurrencyShopInfo")) BringGoodsOfToday(act);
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

// Each kind of goods once, and the common ones more often.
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

}  // namespace sandbox
