#include "sandbox/Answers.h"
#include "sandbox/rules/Ledger.h"
#include "sandbox/rules/Luck.h"
#include "sandbox/rules/Today.h"

#include <algorithm>
#include <string>

namespace sandbox {
namespace {

constexpr int kTicketForDraws = 4000, kTenCards = 10;

engine::DateTime NextFreeCard(const std::string& pause) {
  engine::DateTime today = Now().Date();
  if (pause == "Week") return today.AddDays(7);
  if (pause == "Month") return today.AddMonths(1);
  return pause == "Year" ? today.AddMonths(12) : today.AddDays(1);
}

// Returns the price of the cards. Ten cards cost less than ten times one, and even less right after ten others.
int PriceOf(Act& act, const Json& row, const Json& bag) {
  double price = Number(row, "OncePrice");
  if (act.Asked("PickCount") == kTenCards) {
    price = price * kTenCards * Number(row, "MultipleDiscount") / 10000;
    if (act.Request.value("IsContinuous", false)) price = price * Number(row, "SecondDiscount") / 10000;
  }
  if (bag.value("Status", false)) price *= bag.at("Discount").get<double>() / 10;
  return std::max(static_cast<int>(price), 1);
}

int CountOf(Act& act, Goods goods, int ref) {
  if (goods == Goods::Ticket) {
    const Json* held = Find(act.Bag["TicketList"], "TicketRef", ref);
    return held ? Number(*held, "Count") : 0;
  }
  const Json* inSilo = Find(act.Bag["Silo"]["SiloItemList"], "SiloItemRef", ref);
  const Json* inBarn = Find(act.Bag["Barn"]["BarnItemList"], "BarnItemRef", ref);
  return inSilo ? Number(*inSilo, "SiloItemCount") : inBarn ? Number(*inBarn, "BarnItemCount") : 0;
}

// Takes the price from the tickets or goods `ref`, and the rest from `second` if that can replace them. Bought wheel
// coins are used before free ones, because bought ones expire; star seeds of the home land before those of the lands.
void TakeEither(Act& act, Goods goods, int ref, int second, int price) {
  bool hasSecond = ref == kPaidWheelCoin || (goods == Goods::Stuff && ref == act.Design.Constant("Star_Seed_StuffID"));
  int first = std::min(CountOf(act, goods, ref), price), rest = price - first;
  if (rest > 0 && (!hasSecond || CountOf(act, goods, second) < rest)) act.Refuse("BadInsufficientExpenses");
  if (first > 0) Take(act, goods, ref, first);
  if (rest > 0) Take(act, goods, second, rest);
}

void PayForCards(Act& act, const Json& row, int price) {
  std::string currency = row.value("CurrencyType", "None");
  constexpr std::pair<const char*, Money> kMoney[] = {
      {"Coin", Money::Coin}, {"Crystal", Money::Crystal}, {"Heart", Money::Heart}};
  for (auto [name, money] : kMoney) {
    if (currency != name) continue;
    if (Number(act.Bag["AvatarMoney"], name) < price) act.Refuse("BadInsufficientExpenses");
    return Pay(act, money, price);
  }
  int ref = Number(row, "ConsumableItemID");
  if (currency == "Ticket") return TakeEither(act, Goods::Ticket, ref ? ref : kTicketForDraws, kFreeWheelCoin, price);
  if (currency != "Stuff" || ref == 0) act.Refuse("BadCurrencyType");
  TakeEither(act, Goods::Stuff, ref, act.Design.Constant("NFT_Star_Seed_StuffID"), price);
}

// Announces that Tansy, one of the townsfolk, has won a rare piece of clothing. Such news can name only clothes and
// furniture.
void LetTansyWin(Act& act) {
  for (const auto& [id, prize] : act.Design.Rows("CardBagContent")) {
    if (prize.value("ContentType", "") != "Equipment" || prize.value("Rare", "") != "Rarity") continue;
    Json news = {
        {"LanKey", "Gacha_Noti"}, {"NickName", "Tansy"}, {"ItemId", id}, {"ItemCount", Number(prize, "Amount")}};
    news["Time"] = Now().AddSeconds(6);
    return act.NotifyAfter(6, "GachaNewNoti", {{"GachaNewNotiInfo", news}});
  }
}

void DrawCards(Act& act) {
  int card = act.Asked("CardID"), count = act.Asked("PickCount");
  const Json* row = act.Design.Find("CardBag", card);
  act.Require(row, "BadCardBagUnKnow", "draws from a bag that there is not");
  act.Require(count == 1 || count == kTenCards, "BadPickCount", "draws neither one card nor ten");
  Json& bags = RefreshBags(act);
  Json* bag = Find(bags, "ID", card);
  if (!bag) act.Refuse("BadCardBagUnLaunchOrTakeDowned");
  if (bag->value("Status", false) != act.Request.value("Status", false)) {
    act.Answer.update({{"Result", "BadConfigDiscount"}, {"GachaNewChangeList", bags}});
    return;
  }
  // For a wheel, Amount is how many turns are left. For a bag, it is how many cards were drawn.
  bool isWheel = row->value("GachaType", "") == "Roulette";
  if (isWheel && Number(*row, "LimitPullCount") > 0 && Number(*bag, "Amount") < count) {
    act.Refuse("BadCardBagLimitCount");
  }
  int limit = Number(*row, "LimitCount");
  if (limit > 0 && Number(*bag, "Amount") + count > limit) act.Refuse("BadCardBagLimitCount");
  if (act.Request.value("IsFree", false)) {
    if (count != 1 || !bag->value("IsFree", false)) act.Refuse("BadFreePick");
    (*bag)["IsFree"] = false;
    (*bag)["GachaNewFreeTimeRecord"].update(
        {{"LastTime", Now()}, {"NextTime", NextFreeCard(row->value("FreeCDType", "Day"))}});
  } else {
    PayForCards(act, *row, PriceOf(act, *row, *bag));
  }
  (*bag)["Amount"] = std::max(Number(*bag, "Amount") + (isWheel ? -count : count), 0);
  act.Answer.update(
      {{"ID", card}, {"WinCount", count}, {"WinList", DrawPrizes(act, card, count)}, {"GachaNewChangeList", bags}});
  if (!isWheel) LetTansyWin(act);
}

// Buys a lucky bag, which holds one of its sets by chance. The contents fit even into full stores.
void OpenLuckyBag(Act& act) {
  int ref = act.Asked("SaleItemRef");
  const Json* event = Find(act.Bag["LuckyBagEventList"], "LuckyBagEventRef", ref);
  act.Require(event, "BadLuckyBagEventId", "wants a lucky bag that there is not");
  if (Now() < Date(*event, "StartAt") || Now() >= Date(*event, "EndAt")) act.Refuse("BadEventPeriod");
  const Json& sets = List(*event, "SetList");
  if (sets.empty()) act.Refuse("BadSet");
  const Json set = sets.at(Draw(act, std::ssize(sets)));
  PayOffer(act, ref);
  Json rewards = Json::object();
  for (auto& [name, things] : set.items()) rewards[things.is_array() ? name + "Reward" : name] = things;
  Reward(act, rewards);
  act.Tell("LuckyBagEventChangeCollect",
           {{"SaleItemRef", ref}, {"LuckyBagEventSetRef", set.at("LuckyBagEventSetRef")}});
}

}  // namespace

// Card bags, from which prizes are drawn, and lucky bags.
void AddDrawAnswers(Answers& answers) {
  for (const char* look : {"GachaNewRenewReq", "RouletteStatusCheckReq"}) {
    answers.On(look, [](Act& act) { act.Answer["GachaNewChangeList"] = RefreshBags(act); });
  }
  answers.On("GachaNewPickReq", DrawCards);
  answers.On("LuckyBagEventBuyReq", OpenLuckyBag);
}

}  // namespace sandbox
