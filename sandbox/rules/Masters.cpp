/*
 * Makes hired workers do chores in the player's town, one round every ten seconds. LetMastersWork
 * starts a chain of timers in which each round plans the next, and MakeUpForChores plays through
 * the rounds that were missed. Both ways end in DoChore, which finds the worker's places, calls
 * the Tend function of the trade and then settles strength, experience and the end of the work.
 * Products go into the worker's own bag under WorkStore, while seeds, feed and materials come from
 * the player's stores.
 */
#include "sandbox/rules/Masters.h"

#include "engine/platform/log/Log.h"
#include "sandbox/Servers.h"
#include "sandbox/rules/Gains.h"
#include "sandbox/rules/Ledger.h"
#include "sandbox/rules/Trees.h"

#include <algorithm>

namespace sandbox {
namespace {

// The timer and the making up for missed rounds share this step, so that time away is counted in
// rounds of the same length.
constexpr auto kBetweenChores = engine::TimeSpan::FromSeconds(10);
constexpr int kCrystalsToHurryTree = 1;

// Done ends the worker's round and costs strength. After the other two the worker tries the next
// place, and LacksGoods is remembered for the status.
enum class Chore { Done, NothingToDo, LacksGoods };

// Adds the products and whatever MoreOf grants on top: 3 more with an extra 1 turn a count of 5
// into 9. The bag's limit is not checked here but by DoChore after the chore, so the last harvest
// may go beyond it.
void PutIntoBag(Act& act, const Job& job, Json& work, int stuff, int count) {
  Json& bag = work["WorkStore"]["ReapItemDic"];
  if (!bag.is_object()) bag = Json::object();
  // MoreOf has to see the plain count, so it is asked before the sum is made.
  count += Number(MoreOf(act, job, stuff, count), "Count");
  bag[std::to_string(stuff)] = Number(bag, std::to_string(stuff)) + count;
}

// A worker who has not collected anything yet may have no dictionary, which counts as 0.
int CountInBag(const Json& work) {
  int total = 0;
  for (const Json& count : work.value(Json::json_pointer("/WorkStore/ReapItemDic"), Json::object()))
    total += count.get<int>();
  return total;
}

// Harvests and sows in one chore. A ripe plot is harvested even if there is no seed left, and then
// stays empty with CropRef 0. Only an empty plot without seed counts as lacking goods.
Chore TendPlot(Act& act, const Job& job, Json& work, Json& plot) {
  int ripe = Number(plot, "CropRef"), seed = Number(work, "WorkTarget");
  // Star seeds are left for the player to harvest.
  if (ripe != 0 && (Date(plot, "GrowAt") > Now() || act.Design.Row("Crop", ripe)["SeedType"] == "Star")) {
    return Chore::NothingToDo;
  }
  bool sows = StockOf(act, seed) > 0;
  if (ripe == 0 && !sows) return Chore::LacksGoods;
  if (ripe != 0) PutIntoBag(act, job, work, ripe, Number(act.Design.Row("Crop", ripe), "FruitQty"));
  if (sows) Take(act, Goods::Stuff, seed, 1);
  engine::DateTime ripeAt;
  // CoolTime is multiplied by 60, like ProductionTime in the ranch, but a recipe's ProcessTime is
  // not. Keep this in mind when comparing the columns.
  if (sows) ripeAt = Now() + TimeFor(act, job, Number(act.Design.Row("Crop", seed), "CoolTime") * 60);
  plot.update({{"CropRef", sows ? seed : 0}, {"GrowAt", ripeAt}, {"HelperId", 0}});
  // The plot must be updated before it is shown, because this sends its new state.
  act.Show("FarmChangeCropState", plot);
  return Chore::Done;
}

// Picks a tree's fruit. If the fruit is not ready, the worker may pay a crystal to have it now, as
// long as PayTimes is above 0 and the player can afford it. With PayTimes at 2 this happens twice,
// and after that the worker waits for FruitAt.
Chore TendTree(Act& act, const Job& job, Json& work, Json& tree) {
  if (tree["State"] != "Growing") return Chore::NothingToDo;
  if (Date(tree, "FruitAt") > Now()) {
    bool mayPay = Number(work, "PayTimes") > 0 && Number(act.Bag["AvatarMoney"], "Crystal") >= kCrystalsToHurryTree;
    if (!mayPay) return Chore::NothingToDo;
    Pay(act, Money::Crystal, kCrystalsToHurryTree);
    work["PayTimes"] = Number(work, "PayTimes") - 1;
  }
  const Json& row = act.Design.Row("Tree", tree["TreeRef"]);
  PutIntoBag(act, job, work, Number(row, "FruitID"), Number(row, "Quantity"));
  StripTree(act, tree, row, job.Worker);
  return Chore::Done;
}

// Looks after one animal per chore, the first one for which something can be done. A ProduceAt
// with the default date marks a hungry animal that has nothing to give. One that is ready gives
// its product even without feed, and is hungry afterwards.
Chore TendRanch(Act& act, const Job& job, Json& work, Json& ranch) {
  Chore idle = Chore::NothingToDo;
  for (Json& animal : ranch["LivestockList"]) {
    // The default date of a hungry animal lies in the past, so hungry animals get through here as
    // well.
    if (Date(animal, "ProduceAt") > Now()) continue;
    const Json& row = act.Design.Row("Livestock", animal["LivestockRef"]);
    bool isHungry = Date(animal, "ProduceAt") == engine::DateTime(), feeds = StockOf(act, row["Feed"]) > 0;
    if (isHungry && !feeds) {
      // Another animal may still have a product ready, so the lack of feed is only reported if no
      // animal could be served.
      idle = Chore::LacksGoods;
      continue;
    }
    if (!isHungry) PutIntoBag(act, job, work, row["Product"]["ItemRef"], row["Product"]["Count"]);
    if (feeds) Take(act, Goods::Stuff, row["Feed"], 1);
    animal["ProduceAt"] = engine::DateTime();
    if (feeds) animal["ProduceAt"] = Now() + TimeFor(act, job, Number(row, "ProductionTime") * 60);
    act.Show("LivestockChangeState", animal);
    return Chore::Done;
  }
  return idle;
}

// Takes out the finished product, or starts the next one. A worker makes one thing at a time.
Chore TendFactory(Act& act, const Job& job, Json& work, Json& factory) {
  Json& queue = factory["ProductList"];
  if (!queue.empty()) {
    // This is a copy, because its ProductNo is still needed after the entry has been erased from
    // the queue.
    Json first = queue.front();
    if (Date(first, "FinishAt") > Now()) return Chore::NothingToDo;
    const Json& made = act.Design.Row("FactoryRecipe", first["ItemRef"]);
    PutIntoBag(act, job, work, first["ItemRef"], Number(made, "Quantity"));
    // Spared materials do not go into the worker's bag like the product does.
    GiveWhatFits(act, SparedMaterials(act, job, made));
    queue.erase(queue.begin());
    act.Show("FactoryProductChangeUpdate", {{"FactoryNo", factory["FactoryNo"]},
                                            {"RemoveNoList", Json::array({first["ProductNo"]})},
                                            {"UpdateList", Json::array()}});
    // The next product is started in a later round, so each product takes two chores: one to start
    // it and one to take it out.
    return Chore::Done;
  }
  const Json& recipe = act.Design.Row("FactoryRecipe", work["WorkTarget"]);
  // All materials are checked before any is taken, so a recipe that lacks one of them costs
  // nothing.
  for (const Json& item : MaterialsOf(recipe)) {
    if (StockOf(act, item["ItemRef"]) < Number(item, "Count")) return Chore::LacksGoods;
  }
  TakeAll(act, MaterialsOf(recipe));
  // The queue is empty here, so the number 1 cannot clash with another product.
  queue.push_back({{"ProductNo", 1},
                   {"ItemRef", work["WorkTarget"]},
                   {"FinishAt", Now() + TimeFor(act, job, Number(recipe, "ProcessTime"))},
                   {"State", "WaitOrComplete"}});
  act.Show("FactoryProductChangeAdd", {{"FactoryNo", factory["FactoryNo"]}, {"Product", queue.back()}});
  return Chore::Done;
}

// The kinds of work. The town's list and the numbers of its things are named after Kind.
constexpr struct Trade {
  const char *Kind, *Notification;
  // `thing` is the entry of the town's list, and the function changes it in place.
  Chore (*Tend)(Act&, const Job& job, Json& work, Json& thing);
} kTrades[] = {{"Farm", "FarmMasterAutoWorkNoti", TendPlot},
               {"Tree", "TreeMasterAutoWorkNoti", TendTree},
               {"Ranch", "LivestockMasterAutoWorkNoti", TendRanch},
               {"Factory", "FactoryMasterAutoWorkNoti", TendFactory}};

// Eats one portion of the first food on the player's list that is in stock. If there is none,
// strength stays as it is and DoChore ends the work.
void EatUnasked(Act& act, Json& master) {
  if (!master.value("IsOpenAutoEat", false)) return;
  for (int food : List(act.Bag, "AutoEatItemList")) {
    if (StockOf(act, food) > 0) return Eat(act, master, food);
  }
}

// Plays one round for one worker. The places are tried in the order of ManPosNoList until one
// chore is done. ResEnd is only left as the status if no chore was done and at least one place
// lacked goods.
void DoChore(Act& act, Json& master, const Trade& trade) {
  Json& work = master["WorkInfo"];
  if (Date(work, "EndTime") <= Now()) return EndWork(master, "AutoEnd");
  std::string kind = trade.Kind, status = "Working";
  for (const Json& number : work["ManPosNoList"]) {
    Json* thing = Find(act.Town[kind + "List"], kind + "No", number);
    if (!thing) continue;
    const Job job{trade.Kind, *thing, &master, Number(work, "WorkTarget")};
    // The count before and after the chore tells a harvest from mere planting or feeding, which
    // have different chances of costing no strength.
    int before = CountInBag(work);
    Chore chore = trade.Tend(act, job, work, *thing);
    if (chore == Chore::LacksGoods) status = "ResEnd";
    if (chore != Chore::Done) continue;
    status = "Working";
    work["LastPosId"] = number;
    // True is subtracted as 1, so a chore costs one point of strength or none.
    bool isTired = !HasLuck(act, job, CountInBag(work) > before ? "ExemptVitHarvest" : "ExemptVitPlant");
    master.update({{"Vit", std::max(Number(master, "Vit") - isTired, 0)}, {"Exp", Number(master, "Exp") + 1}});
    break;
  }
  // This has to come before the calls of EndWork below, or it would overwrite the status with
  // which the work has ended.
  work["WorkStatus"] = status;

  int level = Number(master, "Level");
  if (act.Design.Find("MasterLevel", level + 1) && Number(master, "Exp") >= act.Design.Row("MasterLevel", level)) {
    master.update({{"Level", level + 1}, {"Exp", 0}});
  }
  // The meal comes first, so that a worker who finds food goes on without a break.
  if (Number(master, "Vit") == 0) EatUnasked(act, master);
  if (Number(master, "Vit") == 0) return EndWork(master, "VitEnd");
  if (CountInBag(work) >= Number(RarityOf(act, master), "BagLimit")) EndWork(master, "AutoEnd");
}

// Returns nullptr if the worker is not at work.
const Trade* TradeOf(const Json& master) {
  if (!IsWorking(master) || !IsHired(master)) return nullptr;
  // WorkInfo must be there, because IsWorking has found a status in it. The pointer leads into the
  // constant table and stays valid.
  auto trade = std::ranges::find_if(kTrades, [&](auto& one) { return master["WorkInfo"]["WorkKind"] == one.Kind; });
  return trade == std::end(kTrades) ? nullptr : trade;
}

// Notes until when the workers at work have done their chores. For resting workers, the same field says when their
// strength was last updated.
void NoteRound(Json& masters, engine::DateTime date) {
  for (Json& master : masters) {
    if (IsWorking(master)) master["LastRefreshVitAt"] = date;
  }
}

// Lets each worker do one thing every few seconds. If the clock has leapt ahead, all but the last round are made up for
// at once.
void PlanChores(Servers& servers, Player& player, int visit, int shift) {
  // The task keeps references, so `servers` and `player` must outlive it.
  servers.Agenda.At(Now() + kBetweenChores, [&servers, &player, visit, shift] {
    const Sessions::Session& session = servers.Sessions.Of(player);
    // A new visit or a newer call of LetMastersWork has changed these numbers. The old chain then
    // stops here, so that two chains never do the same work twice.
    if (session.Visit != visit || session.MastersShift != shift) return;
    // If the last round was at second 0 and it is now second 60, this makes up for the rounds from
    // 10 to 50. The one at 60 is played below.
    MakeUpForChores(servers, player, Now() - kBetweenChores);
    NoteRound(player.Bag["AvatarMasterList"], Now());
    for (Json& master : player.Bag["AvatarMasterList"]) {
      const Trade* trade = TradeOf(master);
      if (!trade) continue;
      ActAndTell(servers, player, trade->Notification, [&](Act& act) {
        // The copy shows whether the round has changed anything, so that idle workers cause no
        // message.
        Json before = master;
        DoChore(act, master, *trade);
        act.Answer.update({{"TownID", act.TownId}, {"MasterID", master["MasterId"]}, {"MasterInfo", master}});
        return master != before;
      });
    }
    // The chain ends once nobody works, and LetMastersWork has to start a new one when someone is
    // put to work.
    if (std::ranges::any_of(List(player.Bag, "AvatarMasterList"), IsWorking)) PlanChores(servers, player, visit, shift);
  });
}

// Returns the earliest date in `json` that is still to come.
engine::DateTime NextDate(const Json& json) {
  engine::DateTime next = engine::DateTime::MaxValue();
  // A date that has passed falls through to the next line and gives MaxValue, as does a value that
  // is no date.
  if (IsDate(json) && json.get<engine::DateTime>() > Now()) return json;
  if (!json.is_structured()) return next;
  for (const Json& part : json) next = std::min(next, NextDate(part));
  return next;
}

// Does what all workers would have done between the two dates, round by round, each at its own time.
void DoChores(Act& act, engine::DateTime last, engine::DateTime until) {
  Json& masters = act.Bag["AvatarMasterList"];
  engine::DateTime next;  // before this date no worker finds anything to do
  // Only whole rounds are played. From second 0 until 35 these are 10, 20 and 30, and the 30 is
  // noted at the end, so the other 5 seconds still count next time.
  while (last + kBetweenChores <= until) {
    last = last + kBetweenChores;
    if (last < next) continue;
    // The chores compare dates with Now(), so each round needs its own date. Otherwise a crop sown
    // in one round could not ripen for a later one.
    Moment moment(last);
    const Json before = masters;
    for (Json& master : masters) {
      if (const Trade* trade = TradeOf(master)) DoChore(act, master, *trade);
    }
    // A finished chore always changes the worker's experience or level. If nobody has changed,
    // nothing can happen before the next date among workers and town, so the rounds until then are
    // skipped. This makes long absences cheap.
    if (masters == before) next = std::min(NextDate(masters), NextDate(act.Town));
  }
  NoteRound(masters, last);
}

}  // namespace

// ResEnd counts as working: the worker waits for goods and tries again each round.
bool IsWorking(const Json& master) {
  Json status = master.value(Json::json_pointer("/WorkInfo/WorkStatus"), Json());
  return status == "Working" || status == "ResEnd";
}

// Only workers of the type MasterHire have a hire that runs out.
bool IsHired(const Json& master) {
  return master.value("masterType", "") != "MasterHire" || Date(master, "expireTimer") > Now();
}

const Json& RarityOf(Act& act, const Json& master) { return act.Design.Row("MasterRarity", Number(master, "Rarity")); }

// Strength grows by one per MasterIntervalUpdateVit seconds, up to the limit of the worker's
// rarity. Workers at work are left out, because their LastRefreshVitAt is the date of a round. A
// date in the future counts as no rest.
void Rest(Act& act, Json& master) {
  if (IsWorking(master)) return;
  double seconds = std::max((Now() - Date(master, "LastRefreshVitAt")).TotalSeconds(), 0.0);
  double gained = seconds / act.Design.Constant("MasterIntervalUpdateVit");
  double most = Number(RarityOf(act, master), "MaxVit");
  master.update(
      {{"Vit", static_cast<int>(std::min(Number(master, "Vit") + gained, most))}, {"LastRefreshVitAt", Now()}});
}

// Strength above the limit is lost: 90 and a meal of 20 give 100 if that is the most. The food is
// taken without a look at the stock, which EatUnasked checks beforehand.
void Eat(Act& act, Json& master, int food) {
  Take(act, Goods::Stuff, food, 1);
  int strength = Number(master, "Vit") + Number(act.Row("Stuff", food), "EatVit");
  master["Vit"] = std::min(strength, Number(RarityOf(act, master), "MaxVit"));
}

// Does nothing if the work is over already, so the first reason for the end is kept. From this
// date on the worker's rest is counted.
void EndWork(Json& master, const std::string& status) {
  if (!IsWorking(master)) return;
  master["WorkInfo"]["WorkStatus"] = status;
  master["LastRefreshVitAt"] = Now();
}

int StockOf(Act& act, int stuff) {
  // The store's name is also the start of its field names, so one function serves all stores.
  std::string store = StoreFor(act, stuff);
  Json* item = Find(act.Bag[store][store + "ItemList"], store + "ItemRef", stuff);
  return item ? Number(*item, store + "ItemCount") : 0;
}

int RoomFor(Act& act, int stuff) {
  std::string store = StoreFor(act, stuff);
  int room = Number(act.Bag[store], store + "Capacity");
  // Everything in the store takes up room, not just this stuff. With a capacity of 50, items of 30
  // and 25 leave -5, which is returned as 0.
  for (const Json& item : List(act.Bag[store], store + "ItemList")) room -= Number(item, store + "ItemCount");
  return std::max(room, 0);
}

void LetMastersWork(Act& act) {
  if (!act.IsAtHome() || std::ranges::none_of(List(act.Bag, "AvatarMasterList"), IsWorking)) return;
  Sessions::Session& session = act.Servers.Sessions.Of(act.Me);
  // Raising the shift makes any chain that is still planned stop at its next turn.
  PlanChores(act.Servers, act.Me, session.Visit, ++session.MastersShift);
}

void MakeUpForChores(Servers& servers, Player& player, engine::DateTime until) {
  engine::DateTime last;
  for (const Json& master : List(player.Bag, "AvatarMasterList")) {
    // The latest date among those at work is taken, so that no round already played is repeated.
    // If nobody works, the default date remains and there is nothing to do.
    if (IsWorking(master)) last = std::max(last, Date(master, "LastRefreshVitAt"));
  }
  if (last == engine::DateTime() || last + kBetweenChores > until) return;
  try {
    // This is the only notification that can also carry the crystals which a tree may cost.
    ActAndTell(servers, player, "TreeMasterAutoWorkNoti", [&](Act& act) {
      DoChores(act, last, until);
      act.Notify(Act::To::Me, "MasterInfosNoti", {{"MasterInfos", act.Bag["AvatarMasterList"]}});
      return true;
    });
  } catch (const std::exception&) {
    engine::LogException("Sandbox");  // a product may no longer exist, and the player still has to get in
  }
}

void ActAndTell(Servers& servers, Player& player, const std::string& notification,
                const std::function<bool(Act&)>& work) {
  Act act(servers, player, player.Id());
  // The result of `work` is kept here, because the decision whether to send comes only after Run
  // has returned.
  bool isNews = false;
  auto news = act.Run([&](Act& running) { isNews = work(running); }, &TypeNamed(notification));
  if (isNews) servers.Sessions.Send(player, *news);
  act.Announce();
}

}  // namespace sandbox
