#include "sandbox/Answers.h"
#include "sandbox/rules/Displays.h"
#include "sandbox/rules/Ledger.h"

namespace sandbox {
namespace {

Json& AskedDisplay(Act& act, Json& town) {
  Json& shop = act.Item(town["ShopList"], "ShopNo", act.Asked("ShopNo"));
  return act.Item(shop["ItemList"], "SlotNo", act.Asked("SlotNo"));
}

}  // namespace

// The goods on display in the shops of a town.
void AddDisplayAnswers(Answers& answers) {
  answers.On("ShopItemBuyReq", [](Act& act) {
    Json& item = AskedDisplay(act, act.Town);
    if (item["State"] == "SoldOut") act.Refuse("AlreadySoldOut");
    if (item["ItemRef"] != act.Request["ItemRef"]) act.Refuse("BadShopItemRef");
    bool isClothing = act.Design.Find("Equipment", item["ItemRef"]) != nullptr;
    const Json& row = act.Row(isClothing ? "Equipment" : "Furniture", item["ItemRef"]);
    int crystals = Number(row, "DisplayShopCrystal"), hearts = Number(row, "DisplayShopHeart");
    // If there are prices in hearts and in crystals, clothes are paid for in hearts, and furniture in crystals.
    if (hearts > 0 && (isClothing || crystals == 0)) {
      Pay(act, Money::Heart, hearts);
    } else if (crystals > 0) {
      Pay(act, Money::Crystal, crystals);
    } else {
      Pay(act, Money::Coin, Number(row, "DisplayShopCoin"));
    }
    if (isClothing) {
      GiveClothes(act, {{"ItemRef", item["ItemRef"]}, {"Count", 1}});
    } else {
      Give(act, Goods::Furniture, item["ItemRef"], 1);
    }
    item["State"] = "SoldOut";
    if (!act.IsAtHome()) item["BuyerId"] = act.Me.Id();  // the owner can then collect a share
    act.Show("ShopChangeItemState", item);
  });

  answers.On("ShopItemRewardCollectReq", [](Act& act) {
    Json& item = AskedDisplay(act, act.Home());
    if (item.value("BuyerId", std::int64_t{0}) == 0) act.Refuse("BadBuyerId");
    item["BuyerId"] = 0;
    Earn(act, Money::Coin, kShareOfSale);
    act.Show("ShopChangeItemRewardCollect", item);
  });
}

}  // namespace sandbox
