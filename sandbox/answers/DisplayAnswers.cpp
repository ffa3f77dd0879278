#include "sandbox/Answers.h"
#include "sandbox/rules/Ledger.h"

#include <algorithm>
#include <cmath>

namespace sandbox {
namespace {

Json& AskedDisplay(Act& act, Json& town) {
  Json& shop = act.Item(town["ShopList"], "ShopNo", act.Asked("ShopNo"));
  return act.Item(shop["ItemList"], "SlotNo", act.Asked("SlotNo"));
}

}  // namespace

// What is shown behind the doors of a town: the goods of its shops, and the fish that visitors pay to see.
void AddDisplayAnswers(Answers& answers) {
  answers.On("ShopItemBuyReq", [](Act& act) {
    Json& item = AskedDisplay(act, act.Town);
    if (item["State"] == "SoldOut") act.Refuse("AlreadySoldOut");
    if (item["ItemRef"] != act.Request["ItemRef"]) act.Refuse("BadShopItemRef");
    const Json& row = act.Row("Furniture", item["ItemRef"]);
    if (int crystals = Number(row, "DisplayShopCrystal")) {
      Pay(act, Money::Crystal, crystals);
    } else if (int hearts = Number(row, "DisplayShopHeart")) {
      Pay(act, Money::Heart, hearts);
    } else {
      Pay(act, Money::Coin, Number(row, "DisplayShopCoin"));
    }
    Give(act, Goods::Furniture, item["ItemRef"], 1);
    item["State"] = "SoldOut";
    act.Show("ShopChangeItemState", item);
  });

  answers.On("ShopItemRewardCollectReq", [](Act& act) {
    constexpr int kShare = 20;
    Json& item = AskedDisplay(act, act.Home());
    if (item.value("BuyerId", std::int64_t{0}) == 0) act.Refuse("BadBuyerId");
    item["BuyerId"] = 0;
    Earn(act, Money::Coin, kShare);
    act.Show("ShopChangeItemRewardCollect", item);
  });

  answers.On("AquariumFishRewardCollectReq", [](Act& act) {
    Json& aquarium = act.Home()["Aquarium"];
    Json& till = aquarium["FishRewardInfo"];
    if (!till.is_object()) act.Refuse("UnderflowFishReward");
    double earned = (Now() - Date(till, "FishRewardStartAt")).TotalMinutes() * till.value("FishRewardPerTime", 0.0);
    int coins = static_cast<int>(std::min<double>(Number(till, "RemainFishReward") + std::ceil(earned),
                                                  Number(act.Row("Aquarium", aquarium["AquariumRef"]), "CoinLimit")));
    int asked = act.Asked("Reward");
    if (asked > coins) act.Refuse("UnderflowFishReward");
    Earn(act, Money::Coin, asked);
    till.update({{"RemainFishReward", coins - asked}, {"FishRewardStartAt", Now()}});
    act.Answer["FishRewardInfo"] = till;
  });
}

}  // namespace sandbox
