// Orders with a time limit ("TimeOrder") and orders of one of the townsfolk ("WillowOrder"). Their records, tables and
// results differ only in the name.

#include "sandbox/Answers.h"
#include "sandbox/rules/Ledger.h"
#include "sandbox/rules/Wishes.h"

#include <algorithm>

namespace sandbox {
namespace {

// How many boxes Begin puts into a new order, each with goods to be supplied.
constexpr int kBoxesOfAnOrder = 3;

// Works on the one order of a kind that the player's bag holds. The kind is the prefix of the
// field, table, error and message names: for "WillowOrder", the state is in "WillowOrderState". An
// object is made for one request only and keeps references into its Act, so it must not outlive
// it.
class TimedOrders {
 public:
  TimedOrders(Act& act, std::string kind) : act_(act), kind_(std::move(kind)), order_(act.Bag[kind_]) {}

  // Returns the order if it is the one that the request names and is in this state, and refuses
  // otherwise. Callers use it as their first check, before they pay or change anything.
  Json& Asked(const char* state) {
    act_.Require(Number(order_, kind_ + "Ref") == act_.Asked(kind_ + "Ref"), "Bad" + kind_ + "Ref",
                 "That is not the order");
    act_.Require(State() == state, "Bad" + kind_ + "State", std::string("The order is not in the state ") + state);
    return order_;
  }

  // An empty text means that the player never had such an order. The bag then holds null here, on
  // which value() would throw.
  std::string State() const { return order_.is_object() ? order_.value(kind_ + "State", "") : ""; }
  bool IsExpired() const { return Date(order_, "ExpireAt") < Now(); }
  void RequireTime() const {
    if (IsExpired()) act_.Refuse("AlreadyExpired");
  }
  engine::DateTime PlayTimeEnd() const { return Now().AddMinutes(act_.Design.Constant(kind_ + "PlayTimeMinute")); }

  // Overwrites the whole record, so nothing of the previous order remains. Boxes are numbered from
  // 1, because the size is read before the box is added. The two remaining counts start at the
  // number of rows in their tables, and PayFor relies on that.
  const Json& Begin(int ref, const char* state, engine::DateTime expireAt) {
    Json boxes = Json::array();
    for (const Json& goods : DrawGoods(act_, kind_, kBoxesOfAnOrder)) {
      boxes.push_back({{"BoxNo", boxes.size() + 1},
                       {"BoxState", "Opened"},
                       {"ItemRef", goods["ItemRef"]},
                       {"ItemCount", goods["Count"]}});
    }
    return order_ = {{kind_ + "Ref", ref},
                     {kind_ + "State", state},
                     {"ExpireAt", expireAt},
                     {"BoxList", boxes},
                     {"RemainSwitchCount", act_.Design.Rows(kind_ + "Switch").size()},
                     {"RemainExtendCount", act_.Design.Rows(kind_ + "Extend").size()}};
  }

  void Become(const char* state) {
    order_[kind_ + "State"] = state;
    // The message needs the state under a second name as well. It goes into a copy, so that the
    // stored order does not get the extra field.
    Json change = order_;
    change["State"] = state;
    act_.Tell(kind_ + "ChangeState", change);
  }

  // Pays for the next "Switch" or "Extend" of the order. Returns the row of that service.
  const Json& PayFor(const std::string& service) {
    int left = Number(order_, "Remain" + service + "Count");
    act_.Require(left > 0, "BadRemainCount", "None is left");
    // Each use has its own row, counted from 1. With 3 rows, the first use has 3 left and takes
    // row 3 - 3 + 1 = 1, and the last has 1 left and takes row 3.
    const Json& row = act_.Row(kind_ + service, static_cast<int>(act_.Design.Rows(kind_ + service).size()) - left + 1);
    int coins = Number(row, service + "CostCoin");
    // If there is a price in coins, the client shows only that.
    coins > 0 ? Pay(act_, Money::Coin, coins) : Pay(act_, Money::Crystal, Number(row, service + "CostCrystal"));
    order_["Remain" + service + "Count"] = left - 1;
    return row;
  }

  // Fills one box with the goods it asks for, all at once. The pay is per piece: 4 pieces at 25
  // coins earn 100.
  void Supply() {
    Json& box = act_.Item(Asked("Accepted")["BoxList"], "BoxNo", act_.Asked("BoxNo"));
    act_.Require(box["BoxState"] == "Opened", "BadBoxState", "The box is filled");
    RequireTime();
    int count = Number(box, "ItemCount");
    const Json& stuff = act_.Row("Stuff", box["ItemRef"]);
    Take(act_, Goods::Stuff, box["ItemRef"], count);
    Earn(act_, Money::Coin, Number(stuff, kind_ + "Coin") * count);
    GainExp(act_, Number(stuff, kind_ + "Exp") * count);
    box["BoxState"] = "Closed";
    act_.Tell(kind_ + "ChangeBoxState",
              {{kind_ + "Ref", order_[kind_ + "Ref"]}, {"BoxNo", box["BoxNo"]}, {"BoxState", "Closed"}});
  }

  void Extend() {
    Asked("Accepted");
    // Only an order that has run out can be extended. The new time therefore counts from now and
    // not from the old end.
    if (!IsExpired()) act_.Refuse("NotYetExpired");
    order_["ExpireAt"] = Now().AddSeconds(Number(PayFor("Extend"), "ExtendTime"));
    act_.Tell(kind_ + "ChangeExtend", order_);
  }

  void Close() {
    // The time is not checked here, unlike in Supply: an order whose boxes were filled in time can
    // still be closed later.
    act_.Require(!Find(Asked("Accepted")["BoxList"], "BoxState", "Opened"), "AllBoxNotClosed", "A box is empty");
    const Json& row = act_.Row(kind_, order_[kind_ + "Ref"]);
    if (row.contains("EquipmentReward")) GiveClothes(act_, row["EquipmentReward"]);
    if (auto piece = row.find("FurnitureReward"); piece != row.end()) {
      Give(act_, Goods::Furniture, Number(*piece, "ItemRef"), Number(*piece, "Count"));
    }
    GainFame(act_, Number(row, "Fame"));
    Become("Closed");
  }

  void Drop() {
    // In any state but "Added" this asks for "Accepted", so an order that is already closed or
    // dropped is refused.
    Asked(State() == "Added" ? "Added" : "Accepted");
    Become("Dropped");
  }

 private:
  Act& act_;
  // Must stay declared before order_, which is initialised with it. Members are initialised in the
  // order of their declaration.
  std::string kind_;
  Json& order_;
};

// Returns the next order with a time limit for the player's level. The orders take turns.
int NextTimeOrder(Act& act) {
  std::vector<int> suited;
  for (auto& [key, row] : act.Design.Rows("TimeOrder")) {
    if (Number(row, "MinLevel") <= act.Level() && act.Level() <= Number(row, "MaxLevel")) suited.push_back(key);
  }
  if (suited.empty()) act.Refuse("BadAvatarLevel");
  // Needs the keys in ascending order. With 3, 5 and 8 suited, 5 is followed by 8, and 8 by 3
  // again. The last reference is still known after an order was closed or dropped, because its
  // record stays.
  auto next = std::ranges::upper_bound(suited, Number(act.Bag["TimeOrder"], "TimeOrderRef"));
  return next == suited.end() ? suited.front() : *next;
}

}  // namespace

void AddTimeOrderAnswers(Answers& answers) {
  answers.On("TimeOrderAddReq", [](Act& act) {
    TimedOrders orders(act, "TimeOrder");
    // Looks at the time and not at the state: after an order was closed or dropped early, the next
    // one still has to wait until its time is over.
    if (!orders.State().empty() && !orders.IsExpired()) act.Refuse("NotYetExpired");
    auto until = Now().AddMinutes(act.Design.Constant("TimeOrderAceeptableTimeMinute"));
    act.Tell("TimeOrderChangeAdd", orders.Begin(NextTimeOrder(act), "Added", until));
  });
  answers.On("TimeOrderSwitchReq", [](Act& act) {
    TimedOrders orders(act, "TimeOrder");
    Json& order = orders.Asked("Added");
    // Paid before the reference changes. The boxes and the time of the order stay as they are.
    orders.PayFor("Switch");
    order["TimeOrderRef"] = NextTimeOrder(act);
    act.Tell("TimeOrderChangeSwitch", order);
  });
  answers.On("TimeOrderAcceptReq", [](Act& act) {
    TimedOrders orders(act, "TimeOrder");
    Json& order = orders.Asked("Added");
    orders.RequireTime();
    // Until now this was the end of the offer. From here on it is the end of the time to fill the
    // boxes.
    order["ExpireAt"] = orders.PlayTimeEnd();
    orders.Become("Accepted");
  });
  answers.On("WillowOrderBuyReq", [](Act& act) {
    TimedOrders orders(act, "WillowOrder");
    // A bought order skips "Added" and is under way at once. One that has run out still counts as
    // under way until it is closed or dropped.
    act.Require(orders.State() != "Accepted", "BadWillowOrderState", "One is under way");
    const Json& row = act.Row("WillowOrder", act.Asked("WillowOrderRef"));
    act.RequireLevel(Number(row, "MinLevel"));
    Take(act, Goods::Ticket, row["CostTicket"]["ItemRef"], row["CostTicket"]["Count"]);
    act.Tell("WillowOrderChangeBuy", orders.Begin(act.Asked("WillowOrderRef"), "Accepted", orders.PlayTimeEnd()));
  });
  for (std::string kind : {"TimeOrder", "WillowOrder"}) {
    // The kind is captured by value, because the loop variable is gone when a request arrives.
    answers.On(kind + "SupplyReq", [kind](Act& act) { TimedOrders(act, kind).Supply(); });
    answers.On(kind + "ExtendReq", [kind](Act& act) { TimedOrders(act, kind).Extend(); });
    answers.On(kind + "CloseReq", [kind](Act& act) { TimedOrders(act, kind).Close(); });
    answers.On(kind + "DropReq", [kind](Act& act) { TimedOrders(act, kind).Drop(); });
  }
}

}  // namespace sandbox
