#include "sandbox/Answers.h"
#include "sandbox/rules/Deeds.h"
#include "sandbox/rules/Ledger.h"

namespace sandbox {
namespace {

// Raises a store to its next grade. `store` is "Barn" or "Silo".
void EnlargeStore(Act& act, const std::string& store) {
  Json& state = act.Bag[store];
  int now = state[store + "WareHouseRef"], next = act.Asked("WareHouseRef");
  const Json* row = act.Design.Find("WareHouse", next);
  act.Require(row && row->at("Type") == store, "Bad" + store + "WareHouseRef", "That is no such building");
  act.Require(Number(*row, "Grade") == Number(act.Design.Row("WareHouse", now), "Grade") + 1,
              "Bad" + store + "WareHouseGrade", "A store grows by one grade");
  TakeAll(act, MaterialsOf(*row));
  state.update({{store + "WareHouseRef", next}, {store + "Capacity", row->at("Capacity")}});
  act.Tell(store + "ChangeCapacity", state);
  // The building stands in the player's own town, even if the player is elsewhere.
  for (Json& building : (*act.World.FindTown(act.Me.Id()))["WareHouseList"]) {
    if (building["WareHouseRef"] != now) continue;
    building["WareHouseRef"] = next;
    if (act.IsAtHome()) act.Show("WareHouseChangeUpgrade", building);
  }
}

// Buys missing goods with crystals. They fit even into a full store.
void BuyMissing(Act& act, const std::string& store) {
  std::int64_t price = 0;
  for (const Json& item : act.AskedList("ItemList")) {
    const Json* row = act.Design.Find("Stuff", Number(item, "ItemRef"));
    act.Require(row && row->at("Type") == store && Number(item, "Count") > 0, "Bad" + store + "ItemList",
                "That does not belong there");
    price += std::int64_t{Number(*row, "CrystalCost")} * Number(item, "Count");
  }
  act.Require(price == act.Asked("CostCrystal"), "BadCostCrystal", "That is not the price");
  Pay(act, Money::Crystal, act.Asked("CostCrystal"));
  Reward(act, {{"StuffReward", act.AskedList("ItemList")}});
}

}  // namespace

void AddStorageAnswers(Answers& answers) {
  for (std::string store : {"Barn", "Silo"}) {
    answers.On(store + "CapacityIncreaseReq", [store](Act& act) { EnlargeStore(act, store); });
    answers.On(store + "ItemBuyNowReq", [store](Act& act) { BuyMissing(act, store); });
  }
  answers.On("BarnItemGetReq", [](Act& act) { act.Answer["Barn"] = act.Bag["Barn"]; });
  // No goods in the barn are about to spoil, so the answer stays empty.
  answers.On("BarnItemDetailGetReq", [](Act&) {});
  answers.On("TicketItemBuyNowReq", [](Act& act) {
    int count = act.Asked("Count");
    act.Require(count > 0 && count < 10000, "BadTicketCount", "Nobody buys so many");
    Pay(act, Money::Crystal, count * Number(act.Row("Ticket", act.Asked("TicketRef")), "Crystal"));
    Give(act, Goods::Ticket, act.Asked("TicketRef"), count);
  });

  answers.On("LevelRewardCollectReq", [](Act& act) {
    Json& state = act.Bag["AvatarLevel"];
    int level = act.Asked("Level");
    // A client asks for the reward whenever its experience changes, so it may ask twice.
    if (level != Number(state, "RewardLevel") + 1 || level > act.Level()) act.Refuse("BadRewardLevel");
    // The client is not told of this change. It knows it already, and after any news of its level it would ask for the
    // next gift at once.
    state["RewardLevel"] = level;
    Json gifts = act.Design.Row("UserLevel", level);
    gifts.erase("Exp");  // the experience that the level takes, not a gift
    Reward(act, gifts);
    OfferMainQuest(act);
    OfferSideQuest(act);
    for (auto& [ref, offer] : act.Design.Rows("LevelChanceShop")) {
      if (Number(offer, "LevelChanceShopLv") != level) continue;
      act.Bag["AvatarLevelChanceShop"] = {{"SaleItemRef", ref},
                                          {"ExpireAt", Now().AddMinutes(Number(offer, "Duration"))}};
      act.Tell("LevelChanceShopChangeAdd", act.Bag["AvatarLevelChanceShop"]);
    }
  });
}

}  // namespace sandbox
