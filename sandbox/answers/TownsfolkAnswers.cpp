/*
 * Renames a player and renews a shop's goods before their time, with the checks before the payment
 * and the change after it.
 */
#include "sandbox/Answers.h"
#include "sandbox/rules/Displays.h"
#include "sandbox/rules/Ledger.h"

#include <algorithm>

namespace sandbox {

// Services of the townsfolk.
void AddTownsfolkAnswers(Answers& answers) {
  // The first two changes of the name are free.
  answers.On("AvatarNicknameChangeReq", [](Act& act) {
    std::string name = act.AskedText("NewNickname", "NicknameLengthMax", "BadUnicodeLength");
    if (name.empty()) act.Refuse("BadNickname");
    // The name must differ from each listed player's in its exact spelling. The loop makes no
    // exception for the player who asks.
    for (const Player& player : act.World.Players) {
      if (player.Bag.value("Nickname", "") == name) act.Refuse("DuplicatedNickname");
    }
    int changes = Number(act.Bag, "NicknameChangeCount");
    if (changes > 1) Pay(act, Money::Crystal, act.Design.Constant("NicknameChangeCrystal"));
    act.Bag["Nickname"] = name;
    act.Bag["NicknameChangeCount"] = changes + 1;
    act.Tell("AvatarNicknameChangeCount", {{"NewNicknameChangeCount", changes + 1}});
  });

  answers.On("ShopItemUpdateNowReq", [](Act& act) {
    Json& shop = act.Item(act.Home()["ShopList"], "ShopNo", act.Asked("ShopNo"));
    int hours = (Date(shop, "ItemExpireAt") - Now()).Hours();
    // With 5 hours left at 2 crystals an hour, the price is 10. It is at least 1, also when the
    // time is already over and the product is negative.
    int price = std::max<int>(hours * act.Design.Constant("ShopItemUpdateCostCrystal"), 1);
    // The offer is only compared with the price. Whoever offers 12 for a price of 10 pays 10.
    act.Require(act.Asked("CostCrystal") >= price, "BadCostCrystal UnderflowCrystal",
                "offers too little for new goods");
    Pay(act, Money::Crystal, price);
    RenewDisplay(act, shop);
  });
}

}  // namespace sandbox
