#include "sandbox/Answers.h"
#include "sandbox/rules/Deeds.h"
#include "sandbox/rules/Lands.h"
#include "sandbox/rules/Ledger.h"
#include "sandbox/rules/Luck.h"
#include "sandbox/rules/Shares.h"
#include "sandbox/rules/Today.h"
#include "sandbox/rules/Wishes.h"

#include <algorithm>
#include <cmath>
#include <iterator>
#include <limits>

namespace sandbox {
namespace {

// Slot 1 of the board is for the special order. Slots 2 to 7 are shown as orders 1 to 6.
constexpr int kSpecialSlot = 1, kBoardSlots = 6, kBoatBoxes = 4, kBoatMinutes = 120;
// Special orders come from this level on.
constexpr int kSpecialOrderLevel = 5;
// Boats ask only for goods that cost no more than this, because players have plenty of those.
constexpr int kDearestFreight = 100;
// In an order, the goods of one kind are worth about this many coins.
constexpr int kUsualWorth = 40;
constexpr int kBread = 20120;

// Returns how much the goods of one kind are worth in an order on the board. Above level 20 this grows, because the
// levels take more experience. It does not grow for boats, because what they bring in return has to fit onto the raft.
int WorthOnBoard(int level) { return kUsualWorth + 10 * std::max(level - 20, 0); }

// Whether these goods can only be found, not made or grown. Their supply does not grow with the player's level.
bool IsOnlyFound(Act& act, int stuff) {
  auto isIn = [&](const char* table, const char* column) {
    return std::ranges::any_of(act.Design.Rows(table), [&](auto& row) { return Number(row.second, column) == stuff; });
  };
  return isIn("Shellfish", "Reward") || (isIn("AnimalRewardSeq", "NormalReward") && !act.Design.Find("Crop", stuff));
}

// Draws one item that this kind of order can ask for, with a price of at most `dearest`. Draws from `avoided` only if
// there are no others.
Json Wish(Act& act, const char* kindOfOrder, Json avoided, int worth, int dearest = std::numeric_limits<int>::max()) {
  std::vector<int> choice = WishedGoods(act, kindOfOrder), others;
  std::erase_if(choice, [&](int stuff) { return Number(act.Design.Row("Stuff", stuff), "Price") > dearest; });
  std::ranges::copy_if(choice, std::back_inserter(others), [&](int stuff) { return !Find(avoided, "ItemRef", stuff); });
  if (others.empty()) others = choice;
  int stuff = others.at(Draw(act, std::ssize(others)));
  if (IsOnlyFound(act, stuff)) worth = kUsualWorth;
  return {{"ItemRef", stuff}, {"Count", std::clamp(worth / Number(act.Design.Row("Stuff", stuff), "Price"), 1, 6)}};
}

int Worth(Act& act, const Json& materials, const std::string& column) {
  int sum = 0;
  for (const Json& item : materials)
    sum += Number(act.Design.Row("Stuff", item["ItemRef"]), column) * Number(item, "Count");
  return sum;
}

// Returns a new order. It avoids the goods in `before`, those of the order that it replaces.
Json NewOrder(Act& act, int slot, int minutesToWait, const Json& before = Json::array()) {
  int worth = WorthOnBoard(act.Level());
  Json materials = Json::array({Wish(act, "BoardOrder", before, worth)}), avoided = before;
  avoided.push_back(materials[0]);
  Json second = Wish(act, "BoardOrder", avoided, worth);
  if (slot % 2 == 0 && second["ItemRef"] != materials[0]["ItemRef"]) materials.push_back(second);
  return {{"SlotNo", slot},
          {"State", minutesToWait > 0 ? "WaitForCoolTime" : "Normal"},
          {"CoolEndAt", Now().AddMinutes(minutesToWait)},
          {"MaterialList", materials},
          {"SpecialOrder", slot == kSpecialSlot}};
}

Json& AskedOrder(Act& act) { return act.Item(act.Bag["BoardOrderItemList"], "SlotNo", act.Asked("SlotNo")); }

Json& OpenOrder(Act& act) {
  Json& order = AskedOrder(act);
  act.Require(order["State"] == "Normal" || order["State"] == "WaitForCoolTime", "BadOrderItemState",
              "The order is delivered");
  if (Date(order, "CoolEndAt") > Now()) act.Refuse("BadOrderItemState");
  return order;
}

void ReplaceOrder(Act& act, Json& order, int minutesToWait) {
  order = NewOrder(act, order["SlotNo"], minutesToWait, List(order, "MaterialList"));
  act.Tell("BoardOrderChangeItemUpdate", {{"BoardOrderItemList", Json::array({order})}});
}

// Counts a delivered special order. Returns in how many minutes the next one comes: 0, or the time until tomorrow after
// the last one of the day.
int CountSpecialOrder(Act& act) {
  Json& orders = SpecialOrdersOfToday(act);
  int left = std::max(Number(orders, "RemainOrderLimit") - 1, 0);
  orders["RemainOrderLimit"] = left;
  act.Tell("BoardOrderChangeSpecialInfo", orders);
  return left > 0 ? 0 : static_cast<int>(std::ceil((Date(orders, "WillResetAt") - Now()).TotalMinutes()));
}

// Buys one more special order than the day allows. The price depends on how many were bought today.
void BuySpecialOrder(Act& act) {
  Json& orders = SpecialOrdersOfToday(act);
  int extra = Number(orders, "ExtraOrderCount") + 1;
  auto& prices = act.Design.Rows("BoardOrderCost");
  auto price = prices.find(extra);
  Pay(act, Money::Crystal, (price == prices.end() ? *prices.rbegin() : *price).second);
  orders.update({{"ExtraOrderCount", extra}, {"RemainOrderLimit", std::max(Number(orders, "RemainOrderLimit"), 1)}});
  act.Tell("BoardOrderChangeSpecialInfo", orders);
}

Json AddOrder(Act& act, int slot) {
  Json order = NewOrder(act, slot, 0);
  Json& orders = act.Bag["BoardOrderItemList"];
  // The lesson at the board follows the one on baking, so the very first order is for the player's first bread.
  if (orders.empty()) order["MaterialList"] = Json::array({{{"ItemRef", kBread}, {"Count", 1}}});
  return orders.emplace_back(order);
}

// Returns how many times the reward is paid. An advert multiplies it, a few times a day.
int UseInterstitial(Act& act) {
  int ref = act.Asked("AdvertInterstitialRef");
  if (ref == 0) return 1;
  const Json& row = act.Row("AdvertInterstitial", ref);
  Json& shown = act.Bag["AdvertInterstitialList"];
  if (!Find(shown, "AdvertInterstitialRef", ref)) shown.push_back({{"AdvertInterstitialRef", ref}});
  Json& advert = *Find(shown, "AdvertInterstitialRef", ref);
  int today = Date(advert, "LastRewardAt").Date() == Now().Date() ? Number(advert, "RewardCount") : 0;
  if (today >= Number(row, "CountMax")) return 1;
  advert.update({{"LastRewardAt", Now()}, {"RewardCount", today + 1}});
  act.Tell("AdvertInterstitialChangeCount", advert);
  return Number(row, "RewardRatio");
}

void AddBoard(Answers& answers) {
  answers.On("BoardOrderOpenReq", [](Act& act) {
    Json added = Json::array();
    for (int slot = kSpecialSlot + 1; slot <= kSpecialSlot + kBoardSlots; slot++) {
      if (Find(act.Bag["BoardOrderItemList"], "SlotNo", slot)) continue;
      added.push_back(AddOrder(act, slot));
    }
    act.Tell("BoardOrderChangeItemAdd", {{"BoardOrderItemList", added}});
  });
  answers.On("BoardOrderItemSupplyReq", [](Act& act) {
    Json& order = OpenOrder(act);
    TakeAll(act, order["MaterialList"]);
    order["State"] = "WaitForCollectReward";
    act.Tell("BoardOrderChangeItemState", order);
    CountDeed(act, "BoardOrderComplete", 0);
  });
  answers.On("BoardOrderItemCollectReq", [](Act& act) {
    Json& order = AskedOrder(act);
    act.Require(order["State"] == "WaitForCollectReward", "NoOrderItemReward", "The order is not delivered");
    bool isSpecial = order.value("SpecialOrder", false);
    std::string columns = isSpecial ? "SpBoardOrder" : "BoardOrder";
    int times = UseInterstitial(act);
    Earn(act, Money::Coin, times * Worth(act, order["MaterialList"], columns + "Coin"));
    GainExp(act, times * Worth(act, order["MaterialList"], columns + "Exp"));
    ReplaceOrder(act, order, isSpecial ? CountSpecialOrder(act) : 0);
    // A delivery brings the player a special order, too, if there is none on the board.
    if (act.Level() < kSpecialOrderLevel || Find(act.Bag["BoardOrderItemList"], "SlotNo", kSpecialSlot)) return;
    act.Tell("BoardOrderChangeItemAdd", {{"BoardOrderItemList", Json::array({AddOrder(act, kSpecialSlot)})}});
    act.Tell("BoardOrderChangeSpecialInfo", SpecialOrdersOfToday(act));
  });
  answers.On("BoardOrderItemRefuseReq", [](Act& act) {
    ReplaceOrder(act, OpenOrder(act), Number(act.Design.Row("UserLevel", act.Level()), "BoardOrderWaiting"));
  });
  answers.On("BoardOrderItemSkipCoolTimeReq", [](Act& act) {
    Json& order = AskedOrder(act);
    act.Require(order["State"] == "WaitForCoolTime", "BadOrderItemState", "Nobody waits for that order");
    order.value("SpecialOrder", false) ? BuySpecialOrder(act)
                                       : PayToSkip(act, "BoardOrderWaitingTime", Date(order, "CoolEndAt"));
    order.update({{"State", "Normal"}, {"CoolEndAt", Now()}});
    act.Tell("BoardOrderChangeItemState", order);
  });
}

// Returns what a boat brings back for its freight: different building materials, worth at least a quarter more than the
// board would pay.
Json PayForFreight(Act& act, const Json& freight) {
  auto& kinds = act.Design.Rows("BoatOrderReward");
  auto kind = std::next(kinds.begin(), Number(freight[0], "ItemRef") % kinds.size());
  Json pay = Json::array();
  for (int owed = Worth(act, freight, "BoardOrderCoin") * 5 / 4; owed > 0;) {
    int stuff = Number(kind->second, "RewardItemId"), count = Number(kind->second, "Qty");
    if (!Find(pay, "ItemRef", stuff)) pay.push_back({{"ItemRef", stuff}});
    Json& item = *Find(pay, "ItemRef", stuff);
    item["Count"] = Number(item, "Count") + count;
    owed -= Number(act.Design.Row("Stuff", stuff), "Price") * count;
    if (++kind == kinds.end()) kind = kinds.begin();
  }
  return pay;
}

// Brings in a boat with empty boxes. It replaces the last boat with the same number, and avoids the goods that it asked
// for.
void Dock(Act& act) {
  Json boat = {{"BoatRef", act.Asked("BoatRef")}, {"BoatState", "Supplying"}, {"RewardCoolTime", kBoatMinutes}};
  const Json* before = Find(act.Home()["BoatList"], "BoatRef", boat["BoatRef"]);
  Json freight = Json::array(), avoided = before ? List(*before, "BoxList") : Json::array();
  for (int no = 1; no <= kBoatBoxes; no++) {
    const Json& wish = freight.emplace_back(Wish(act, "BoatOrder", avoided, kUsualWorth, kDearestFreight));
    avoided.push_back(wish);
    boat["BoxList"].push_back({{"BoxNo", no},
                               {"ItemRef", wish["ItemRef"]},
                               {"ItemCount", wish["Count"]},
                               {"BoxState", "Opened"},
                               {"HelpState", "None"}});
  }
  boat["RewardList"] = PayForFreight(act, freight);
  Erase(act.Home()["BoatList"], "BoatRef", boat["BoatRef"]);
  act.Show("BoatChangeAdd", {{"NewBoat", act.Town["BoatList"].emplace_back(boat)}});
}

Json& AskedBoat(Act& act, const char* state) {
  Json& boat = act.Item(act.Town["BoatList"], "BoatRef", act.Asked("BoatRef"));
  if (boat["BoatState"] != state) act.Refuse("BadBoatState");
  return boat;
}

Json& OpenBox(Act& act, int no) {
  Json& box = act.Item(AskedBoat(act, "Supplying")["BoxList"], "BoxNo", no);
  if (box["BoxState"] != "Opened") act.Refuse("BadBoxState");
  return box;
}

bool IsHelped(const Json& box) { return box.value("HelperId", std::int64_t{0}) != 0; }

void ShowBox(Act& act, Json box) {
  box["BoatRef"] = act.Asked("BoatRef");
  act.Show("BoatChangeBoxState", box);
}

void FillBox(Act& act, const Json& box) {
  if (IsHelped(box)) act.Refuse("AlreadyHelpedBox");
  Take(act, Goods::Stuff, box["ItemRef"], box["ItemCount"]);
  GainExp(act, Number(act.Design.Row("Stuff", box["ItemRef"]), "BoatExp") * Number(box, "ItemCount"));
}

// Closes a box. After the last one, the boat leaves.
void CloseBox(Act& act, Json& box) {
  box.update({{"BoxState", "Closed"}, {"HelpState", "None"}});
  ShowBox(act, box);
  Json& boat = AskedBoat(act, "Supplying");
  if (Find(boat["BoxList"], "BoxState", "Opened")) return;
  boat.update({{"BoatState", "SupplyDone"}, {"RewardAt", Now().AddMinutes(Number(boat, "RewardCoolTime"))}});
  act.Show("BoatChangeState", boat);
  CountDeed(act, "BoatOrderSupplyDone", act.Asked("BoatRef"));
}

void BringBoatBack(Act& act, bool isForCrystals) {
  act.Home();
  Json& boat = AskedBoat(act, "SupplyDone");
  isForCrystals ? PayToSkip(act, "ProductionTime", Date(boat, "RewardAt"))
                : UseToken(act, "BoatRewardCoolTimeSkipByAdvert");
  boat["RewardAt"] = Now();
  act.Show("BoatChangeRewardAt", boat);
}

void AddBoats(Answers& answers) {
  answers.Later("NeighbourHelpsWithBoats", LetNeighbourHelpWithBoats);
  answers.On("BoatAddReq", [](Act& act) {
    const Json& row = act.Row("Boat", act.Asked("BoatRef"));
    if (act.Level() < Number(row, "Lv")) act.Refuse("BadAvatarLevel");
    if (Find(act.Home()["BoatList"], "BoatRef", act.Asked("BoatRef"))) act.Refuse("AlreadyAdded");
    PayPrice(act, row);
    Dock(act);
  });
  answers.On("BoatSwitchReq", [](Act& act) {
    AskedBoat(act, "Supplying");
    Pay(act, Money::Crystal, act.Design.Constant("BoatSwitchCostCrystal"));
    Dock(act);
  });
  answers.On("BoatBoxSupplyReq", [](Act& act) {
    act.Home();
    for (int no : act.AskedList("BoxNoList")) {
      FillBox(act, OpenBox(act, no));
      CloseBox(act, OpenBox(act, no));
    }
  });

  answers.On("BoatBoxNeedHelpReq", [](Act& act) {
    act.Home();
    Json& box = OpenBox(act, act.Asked("BoxNo"));
    if (Find(AskedBoat(act, "Supplying")["BoxList"], "HelpState", "NeedHelp")) act.Refuse("OverflowNeedHelpCount");
    box["HelpState"] = "NeedHelp";
    ShowBox(act, box);
    PlanHelpWithBoats(act);
  });
  answers.On("BoatBoxSupplyHelpReq", [](Act& act) {
    act.Require(!act.IsAtHome(), "BadTownPermit", "Only visitors help");
    Json& boat = act.Item(act.Town["BoatList"], "BoatRef", act.Asked("BoatRef"));
    Json& box = act.Item(boat["BoxList"], "BoxNo", act.Asked("BoxNo"));
    // The owner may have filled the box first. After the last box, the boat has left.
    if (box["BoxState"] == "Closed") act.Refuse("AlreadyHelpedBox");
    if (!IsHelped(box) && box["HelpState"] != "NeedHelp") act.Refuse("BadBoxHelpState");
    FillBox(act, box);
    Earn(act, Money::Coin, Number(act.Design.Row("Stuff", box["ItemRef"]), "BoatHelpCoin") * Number(box, "ItemCount"));
    box.update({{"HelperId", act.Me.Id()}, {"HelpState", "None"}});
    ShowBox(act, box);
    ThankHelper(act, "BoatOrder");
  });
  answers.On("BoatBoxHelpCloseReq", [](Act& act) {
    act.Home();
    Json& box = OpenBox(act, act.Asked("BoxNo"));
    act.Require(IsHelped(box), "NotHelped", "Nobody has filled that box");
    CloseBox(act, box);
  });

  answers.On("BoatRewardCoolTimeSkipReq", [](Act& act) { BringBoatBack(act, true); });
  answers.On("BoatRewardCoolTimeSkipByAdvertReq", [](Act& act) { BringBoatBack(act, false); });
  answers.On("BoatRewardCollectReq", [](Act& act) {
    const Json& boat = AskedBoat(act, "SupplyDone");
    if (Date(boat, "RewardAt") > Now()) act.Refuse("NotCollectTime");
    for (const Json& item : List(boat, "RewardList")) Give(act, Goods::Stuff, item["ItemRef"], item["Count"]);
    Dock(act);
  });
}

}  // namespace

// The orders on the board and those of the boats.
void AddOrderAnswers(Answers& answers) {
  AddBoard(answers);
  AddBoats(answers);
}

}  // namespace sandbox
