/*
 * Books what a player gains and spends, in the player's state and in the changes told to the
 * client. Money passes through ChangePurse() and goods through ChangeGoods(): both add a signed
 * difference and refuse a result below zero. Earn(), Pay(), Give() and Take() check that the
 * amount is not negative and then choose the sign. Prices, rewards, offers and harvests are built
 * from these, while clothes, experience, fame and points have their own bookkeeping. Stocks that
 * grow back are brought up to date only when they are used.
 */
#include "sandbox/rules/Ledger.h"

#include "sandbox/rules/Collections.h"
#include "sandbox/rules/Deeds.h"
#include "sandbox/rules/Goals.h"

#include <algorithm>
#include <limits>

namespace sandbox {
namespace {

// The names that one kind of goods has in the player's state, in changes and in refusals.
struct Store {
  // List is a JSON pointer into the player's bag. Ref and Count are fields of the items in that
  // list.
  const char *List, *Ref, *Count;
  // The name of the change that the client is told, and its fields for the new amount and the
  // difference.
  const char *Change, *NewCount, *Delta;
  const char* TooFew;
  // Only set for stores that can be full.
  const char *Place = nullptr, *Capacity = nullptr;
};
constexpr const char* kTooLittleStuff = "UnderflowStorage UnderflowStuff UnderflowMaterial";
constexpr const char* kFull =
    "OverflowStuff OverflowStorage OverflowSiloStorage OverflowStuffCapacity AssociationStorageLimitError";
constexpr Store kSilo{"/Silo/SiloItemList", "SiloItemRef",   "SiloItemCount", "SiloItemChangeCount", "NewItemCount",
                      "DeltaItemCount",     kTooLittleStuff, "Silo",          "SiloCapacity"};
constexpr Store kBarn{"/Barn/BarnItemList", "BarnItemRef",   "BarnItemCount", "BarnItemChangeCount", "NewItemCount",
                      "DeltaItemCount",     kTooLittleStuff, "Barn",          "BarnCapacity"};
constexpr Store kTickets{"/TicketList",
                         "TicketRef",
                         "Count",
                         "TicketItemChangeCount",
                         "NewCount",
                         "DeltaCount",
                         "UnderflowTicket UnderflowMaterial"};
constexpr Store kFurniture{"/Furniture/FurnitureItemList",
                           "FurnitureRef",
                           "ItemCount",
                           "FurnitureItemChangeCount",
                           "NewItemCount",
                           "DeltaItemCount",
                           "UnderflowFurniture UnderflowFurnitureItem UnderflowMaterial"};
constexpr Store kArtifacts{"/Artifact/ArtifactItemList",
                           "ArtifactRef",
                           "ItemCount",
                           "ArtifactItemChangeCount",
                           "NewItemCount",
                           "DeltaItemCount",
                           "UnderflowMaterial UnderflowArtifactList"};
constexpr Store kSpecialties{"/SpecialtyItemList",       "SpecialtyRef", "ItemCount",
                             "SpecialtyItemChangeCount", "NewItemCount", "DeltaItemCount",
                             "UnderflowSpecialtyCount"};

// Must keep the order of the enum Money, whose values serve as indexes here. PayOffer() also tries
// the prices in this order.
constexpr std::pair<const char*, Money> kMoneyNames[] = {
    {"Coin", Money::Coin}, {"Heart", Money::Heart}, {"Crystal", Money::Crystal}};
// Must keep the order of the enum Goods, whose values serve as indexes here. The names are also
// tables of the design, and with "Reward" added, fields of reward rows.
constexpr std::pair<const char*, Goods> kGoodsNames[] = {{"Stuff", Goods::Stuff},
                                                         {"Ticket", Goods::Ticket},
                                                         {"Furniture", Goods::Furniture},
                                                         {"Artifact", Goods::Artifact},
                                                         {"Specialty", Goods::Specialty}};

const Store& StoreOf(Act& act, Goods goods, int ref) {
  const Json& row = act.Row(kGoodsNames[static_cast<int>(goods)].first, ref);
  if (goods == Goods::Stuff) return row.at("Type") == "Silo" ? kSilo : kBarn;
  if (goods == Goods::Specialty) return kSpecialties;
  return goods == Goods::Ticket ? kTickets : goods == Goods::Furniture ? kFurniture : kArtifacts;
}

// Adds in 64 bits and stops at the largest int, so a huge gain cannot wrap round to a negative
// amount: 2147483000 + 1000 gives 2147483647. Only the upper end is capped, so callers have to
// check for results below zero.
int AddUp(int amount, int delta) {
  return static_cast<int>(std::min<std::int64_t>(std::int64_t{amount} + delta, std::numeric_limits<int>::max()));
}

// Adds `delta` to one item of the right store. A missing item starts at zero, and one that falls
// to zero leaves the list. `mustFit` says whether a store over its capacity refuses the act.
void ChangeGoods(Act& act, Goods goods, int ref, int delta, bool mustFit) {
  if (delta == 0) return;
  const Store& store = StoreOf(act, goods, ref);
  Json& list = act.Bag[Json::json_pointer(store.List)];
  if (!Find(list, store.Ref, ref)) list.push_back({{store.Ref, ref}});
  // Looked up only now, because push_back() may move the list's items and leave earlier references
  // dangling.
  Json& item = *Find(list, store.Ref, ref);
  int count = AddUp(Number(item, store.Count), delta);
  if (count < 0) act.Refuse(store.TooFew);
  item[store.Count] = count;
  if (goods == Goods::Ticket && !item.contains("CreatedAt")) item["CreatedAt"] = Now();
  // Copied before Erase() can remove the item that `item` refers to. The client needs the change
  // also when nothing is left.
  Json change = item;
  if (count == 0) Erase(list, store.Ref, ref);
  // Counts pieces, not kinds: 3 of one stuff and 2 of another make 5. This is also what is
  // compared with the capacity.
  int total = 0;
  for (const Json& one : list) total = AddUp(total, Number(one, store.Count));
  change.update({{store.NewCount, count}, {store.Delta, delta}, {"NewTypeCount", total}});
  act.Tell(store.Change, change);
  if (delta > 0 && (goods == Goods::Furniture || goods == Goods::Artifact)) {
    EnterInCollection(act, kGoodsNames[static_cast<int>(goods)].first, ref);
  }

  if (!store.Place) return;
  act.Bag[store.Place]["TypeCount"] = total;
  // If the answer has no result for a full store, the goods fit in all the same.
  if (mustFit && total > Number(act.Bag[store.Place], store.Capacity) && act.CanRefuse(kFull)) act.Refuse(kFull);
}

// `field` is the entry in the purse and part of the change's name, `unit` names the amounts inside
// the change. The two differ for parts of the crystals: "FreeCrystal" is told with NewCrystal and
// DeltaCrystal.
void ChangePurse(Act& act, const std::string& field, const std::string& unit, int delta) {
  if (delta == 0) return;
  Json& purse = act.Bag["AvatarMoney"];
  int amount = AddUp(Number(purse, field), delta);
  if (amount < 0)
    act.Refuse("Underflow" + unit + " UnderflowMoney UnderflowCoinCrystal UnderflowCoin CanNotBuyActBuilding");
  purse[field] = amount;
  act.Tell("AvatarMoneyChange" + field, {{"New" + unit, amount}, {"Delta" + unit, delta}});
}

// Crystals are kept three times: the total in Crystal, and its parts in FreeCrystal and
// PayCrystal. With 30 free and 50 bought ones, paying 40 changes the total by -40, the free ones
// by max(-40, -30) = -30 and the bought ones by -10. Earned crystals all count as free, since the
// remainder for PayCrystal is then 0.
void ChangeMoney(Act& act, Money money, int delta) {
  const char* name = kMoneyNames[static_cast<int>(money)].first;
  ChangePurse(act, name, name, delta);
  if (money != Money::Crystal) return;
  // Crystals that the player got for free are spent before those that they bought.
  int free = std::max(delta, -Number(act.Bag["AvatarMoney"], "FreeCrystal"));
  ChangePurse(act, "FreeCrystal", name, free);
  // The limit keeps this part from falling below zero. Whether the player has enough has already
  // been decided by the total above.
  ChangePurse(act, "PayCrystal", name, std::max(delta - free, -Number(act.Bag["AvatarMoney"], "PayCrystal")));
}

// The sign decides between gaining and losing, so a negative amount would turn a payment into a
// gift.
int NotNegative(Act& act, int amount) {
  act.Require(amount >= 0, "BadCostCrystal BadCrystalCost", "An amount is negative");
  return amount;
}

}  // namespace

void Earn(Act& act, Money money, int amount) { ChangeMoney(act, money, NotNegative(act, amount)); }
// Does not use ChangeMoney(), which would count these crystals as free. The total and the bought
// part must rise together.
void EarnBoughtCrystals(Act& act, int amount) {
  for (const char* part : {"Crystal", "PayCrystal"}) ChangePurse(act, part, "Crystal", NotNegative(act, amount));
}
// The goal counts crystals only after the purse has changed, so a refused payment does not count.
void Pay(Act& act, Money money, int amount) {
  ChangeMoney(act, money, -NotNegative(act, amount));
  if (money == Money::Crystal) CountForGoals(act, "CrystalConsume", amount);
}

void PayCoins(Act& act, int price) {
  const Json offer = act.Request.value("MoneyPay", Json::object());
  if (price == 0 || Number(offer, "Crystal") <= 0) return Pay(act, Money::Coin, price);
  // The offer comes from the request, so its coins are limited to the range from 0 to the price.
  int coins = std::clamp(Number(offer, "Coin"), 0, price), rate = act.Design.Constant("CrystalToCoinRate");
  // Rounds up, so that a rest of coins costs a whole crystal. For a price of 100 with 30 coins
  // offered and a rate of 8, 70 coins are missing: (70 + 7) / 8 = 9 crystals.
  int crystals = (price - coins + rate - 1) / rate;
  // The offered crystals are only an upper limit. What is paid is the number calculated here.
  act.Require(Number(offer, "Crystal") >= crystals, "UnderflowMoney UnderflowCoinCrystal UnderflowCoin",
              "The crystals do not make up for the missing coins");
  Pay(act, Money::Coin, coins);
  Pay(act, Money::Crystal, crystals);
}

void PayPrice(Act& act, const Json& row) {
  PayCoins(act, Number(row, "PriceCoin"));
  Pay(act, Money::Heart, Number(row, "PriceHeart"));
  Pay(act, Money::Crystal, Number(row, "PriceCrystal"));
}

void PayOffer(Act& act, int saleItem) {
  const Json* offer = Find(act.Bag["SaleItemList"], "ID", saleItem);
  act.Require(offer, "BadSaleItemRef BadEventPeriod", "buys what is not offered");
  for (auto [name, money] : kMoneyNames) {
    int price = Number(*offer, std::string("Cost") + name);
    if (price <= 0) continue;
    // Pay() would refuse this too, but with the results for an ordinary payment. Checking first
    // lets the answer name the offer's cost as the reason.
    if (Number(act.Bag["AvatarMoney"], name) < price) act.Refuse("BadCostMoney UnderflowMoney");
    return Pay(act, money, price);
  }
  // An offer without a price in money or tickets costs nothing.
  if (!offer->contains("CostTicket")) return;
  const Json& ticket = offer->at("CostTicket");
  const Json* held = Find(act.Bag["TicketList"], "TicketRef", ticket.at("ItemRef"));
  if (!held || Number(*held, "Count") < Number(ticket, "Count")) act.Refuse("BadCostTicket UnderflowTicket");
  Take(act, Goods::Ticket, Number(ticket, "ItemRef"), Number(ticket, "Count"));
}

// Takes the price of the first row whose time is long enough, so the rows have to come in rising
// order of `column`. With rows of 10 minutes for 1 crystal and 60 minutes for 5, a wait of 45
// minutes costs 5. So does one of 90, as the last row also covers longer waits. If `until` has
// passed, the price stays 0.
void PayToSkip(Act& act, const std::string& column, engine::DateTime until) {
  double minutes = (until - Now()).TotalMinutes();
  int price = 0;
  for (auto& [key, band] : act.Design.Rows("TimeCost")) {
    if (minutes <= 0) break;
    price = Number(band, "Crystal");
    if (minutes <= Number(band, column)) break;
  }
  // The wait gets shorter while the request is on its way, so the price may be lower than the one
  // shown. The player then pays the lower one.
  for (const char* shown : {"CostCrystalSum", "CostCrystal"}) {
    if (act.Request.contains(shown) && act.Asked(shown) < price) act.Refuse("BadCrystalCost BadCostCrystal");
  }
  Pay(act, Money::Crystal, price);
}

std::string StoreFor(Act& act, int stuff) { return act.Row("Stuff", stuff).at("Type") == "Silo" ? "Silo" : "Barn"; }

void Give(Act& act, Goods goods, int ref, int count) { ChangeGoods(act, goods, ref, NotNegative(act, count), true); }
// Taking does not ask for room, because rewards can overfill a store. With 60 pieces in a store
// for 50, taking 5 leaves 55, and that must not be refused.
void Take(Act& act, Goods goods, int ref, int count) { ChangeGoods(act, goods, ref, -NotNegative(act, count), false); }

int TicketOfType(Act& act, const std::string& type) {
  for (auto& [ref, row] : act.Design.Rows("Ticket")) {
    if (row["Type"] == type) return ref;
  }
  // Relies on Refuse() not returning, as there is no ticket to return.
  act.Refuse("BadTicket");
}

Json MaterialsOf(const Json& row) {
  Json materials = Json::array();
  for (const char* field : {"Material1", "Material2", "Material3", "Material4", "Material5"}) {
    if (row.contains(field)) materials.push_back(row[field]);
  }
  return materials;
}

void TakeAll(Act& act, const Json& materials) {
  for (const Json& item : materials) Take(act, Goods::Stuff, Number(item, "ItemRef"), Number(item, "Count"));
}

// Gives the stuff first, so that a full store refuses the act before any experience is gained. The
// experience is added once per call, whatever the count.
void Harvest(Act& act, int stuff, int count) {
  Give(act, Goods::Stuff, stuff, count);
  GainExp(act, Number(act.Design.Row("Stuff", stuff), "Exp"));
}

// The Exp of a level's row is what it takes to leave that level, and the state holds only what was
// gained since reaching it. If level 3 needs 100 and level 4 needs 150, a player of level 3 with
// 80 who gains 200 has 280, then 180 at level 4, then 30 at level 5.
void GainExp(Act& act, int exp) {
  if (exp <= 0) return;
  Json& state = act.Bag["AvatarLevel"];
  int before = act.Level(), level = before, total = AddUp(Number(state, "Exp"), exp);
  // Stops at the last level, which has no row after it. Experience then piles up there.
  for (; act.Design.Find("UserLevel", level + 1); level++) {
    int needed = Number(act.Design.Row("UserLevel", level), "Exp");
    if (total < needed) break;
    total -= needed;
  }
  state.update({{"Level", level}, {"Exp", total}});
  act.Tell(level > before ? "AvatarLevelChangeLevel" : "AvatarLevelChangeExp",
           {{"NewLevel", level}, {"DeltaLevel", level - before}, {"NewExp", total}, {"DeltaExp", exp}});
}

void GiveClothes(Act& act, const Json& item) {
  int ref = Number(item, "ItemRef"), count = Number(item, "Count");
  Json kind = act.Row("Equipment", ref).at("Sockets").at(0);
  // Upper and lower parts share one bag, and the first socket alone decides about the kind.
  if (kind == "UpperBody" || kind == "LowerBody") kind = "Body";
  Json* bag = Find(act.Bag["ClothBagList"], "ClothBagType", kind);
  // Without a bag for this kind nothing is given, not even to the wardrobe.
  if (!bag) return;
  Json& pieces = (*bag)["ItemList"];
  if (!Find(pieces, "EquipmentRef", ref)) pieces.push_back({{"EquipmentRef", ref}});
  Json& piece = *Find(pieces, "EquipmentRef", ref);
  piece["ItemCount"] = Number(piece, "ItemCount") + count;
  act.Tell(
      "ClothBagChangeItemCount",
      {{"ClothBagType", kind}, {"EquipmentRef", ref}, {"NewItemCount", piece["ItemCount"]}, {"DeltaItemCount", count}});
  GiveWear(act, ref, count);
  EnterInCollection(act, "Cloth", ref);
}

// The wardrobe has an entry for every single piece, unlike the bags, which count them. The number
// is taken anew in each turn, after the last piece was added, so that no two pieces get the same
// Id.
void GiveWear(Act& act, int ref, int count) {
  Json& store = act.Bag["EquipInfo"]["equipList"];
  for (int i = 0; i < count; i++) {
    store.push_back({{"Id", NextNumber(store, "Id")}, {"Ref", ref}, {"Owner", "None"}});
    TellOfWear(act, "EquipAdd", store.back());
  }
}

void TellOfWear(Act& act, const std::string& change, const Json& piece) {
  if (act.CanTell(change)) return act.Tell(change, piece);
  // The only notification that can carry this change is the one about a worker who moves, so it is sent without a
  // worker.
  Json changes = Json::array({{{change, {{"EquipItem", piece}}}}});
  act.Notify(Act::To::Me, "MasterRecoveryChangeNotice", {{"WorkFlag", true}, {"EquipChangeList", changes}});
}

void GiveFragments(Act& act, int ref, int count) {
  Json& chips = act.Bag["EquipFragmentInfo"]["ItemList"];
  if (!Find(chips, "Ref", ref)) chips.push_back({{"Ref", ref}, {"Count", 0}});
  Json& chip = *Find(chips, "Ref", ref);
  chip["Count"] = Number(chip, "Count") + count;
  act.Tell("EquipFragmentChange", chip);
}

void GainFame(Act& act, int points) {
  if (points == 0) return;
  Json& fame = act.Bag["AvatarFame"];
  fame["FamePoint"] = AddUp(Number(fame, "FamePoint"), points);
  act.Tell("FameChangePoint", {{"NewFamePoint", fame["FamePoint"]}, {"DeltaFamePoint", points}});
}

void Reward(Act& act, const Json& row) {
  for (const Json& item : List(row, "EquipmentReward")) GiveClothes(act, item);
  for (auto [name, money] : kMoneyNames) Earn(act, money, Number(row, name));
  for (auto [name, goods] : kGoodsNames) {
    for (const Json& item : List(row, name + std::string("Reward"))) {
      // Calls ChangeGoods() directly, since Give() would refuse the act when the store is full.
      ChangeGoods(act, goods, Number(item, "ItemRef"), Number(item, "Count"), false);
    }
  }
  GainExp(act, Number(row, "Exp"));
}

void GiveContents(Act& act, const Json& row) {
  // Accepts a single thing as well as a list, by wrapping the single one in an array. A missing
  // field gives nothing.
  auto each = [&row](const char* name, auto give) {
    if (!row.contains(name)) return;
    const Json& things = row.at(name);
    for (const Json& item : things.is_array() ? things : Json::array({things})) give(item);
  };
  for (auto [name, money] : kMoneyNames) Earn(act, money, Number(row, name));
  for (auto [name, goods] : kGoodsNames) {
    each(name,
         [&, goods = goods](const Json& item) { Give(act, goods, Number(item, "ItemRef"), Number(item, "Count")); });
  }
  each("Equipment", [&](const Json& item) { GiveClothes(act, item); });
}

// Only whole steps count, and the date moves on by just these, so that the begun step is not lost.
// With 3 held, one every 5 minutes and 12 minutes gone, 2 grow back, and the date moves by 10
// minutes, leaving 2 minutes towards the next.
void Refill(Json& stock, const std::string& count, const std::string& date, int most, int minutes) {
  engine::DateTime since = Date(stock, date);
  // The limits apply before the cast, so that a very long time cannot overflow the int. A date in
  // the future gives 0, and `minutes` of 0 counts as 1 to avoid a division by zero.
  int grown = static_cast<int>(std::clamp<double>((Now() - since).TotalMinutes() / std::max(minutes, 1), 0, most));
  int held = std::min(Number(stock, count) + grown, most);
  stock[count] = held;
  // A full stock does not save up time: its date is now, so the next one starts growing when one
  // is taken.
  stock[date] = held == most ? Now() : since.AddMinutes(grown * minutes);
}

// Refills first, so that what has grown back since the last use can be spent.
void UseRefilling(Act& act, Json& stock, const std::string& name, int most, int minutes) {
  Refill(stock, name + "Count", name + "LastUpdateAt", most, minutes);
  int count = Number(stock, name + "Count");
  if (count <= 0) act.Refuse("UnderflowWaterBucket UnderflowFishFeed UnderflowToken UnderflowSpecialtyMakerHandCount");
  stock[name + "Count"] = count - 1;
}

void UseToken(Act& act, const std::string& type) {
  Json& tokens = act.Bag["TokenList"];
  if (!Find(tokens, "TokenType", type)) tokens.push_back({{"TokenType", type}});
  for (auto& [key, row] : act.Design.Rows("Token")) {
    if (row["Type"] == type)
      UseRefilling(act, *Find(tokens, "TokenType", type), "Token", row["MaxQty"], row["CoolTime"]);
  }
  act.Tell("AvatarTokenChangeCount", *Find(tokens, "TokenType", type));
}

void AddProsperity(Act& act, int points) {
  if (points == 0) return;
  act.Bag["FieldPoint"] = std::max(Number(act.Bag, "FieldPoint") + points, 0);
  act.Notify(Act::To::Me, "AvatarBoomChangeNoti", {{"FieldPoint", act.Bag["FieldPoint"]}});
  CountPossessions(act);
}

// The town's own points and the player's total are both called FieldPoint, and each stops at zero
// by itself. The total gets the full difference: with 5 in the town and 20 in total, -8 leaves 0
// and 12.
void AddFieldPoints(Act& act, int points) {
  if (points == 0) return;
  act.Home()["FieldPoint"] = std::max(Number(act.Town, "FieldPoint") + points, 0);
  act.Tell("FieldPointChangeFieldPoint", {{"NewFieldPoint", act.Town["FieldPoint"]}});
  AddProsperity(act, points);
}

}  // namespace sandbox
