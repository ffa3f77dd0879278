#include "sandbox/Answers.h"
#include "sandbox/rules/Displays.h"
#include "sandbox/rules/Ledger.h"

#include <algorithm>
#include <cmath>

namespace sandbox {

// What the townsfolk can be asked for.
void AddTownsfolkAnswers(Answers& answers) {
  // The first name is free.
  answers.On("AvatarNicknameChangeReq", [](Act& act) {
    std::string name = act.AskedText("NewNickname", "NicknameLengthMax", "BadUnicodeLength");
    if (name.empty()) act.Refuse("BadNickname");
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
    int price = std::max<int>(hours * act.Design.Constant("ShopItemUpdateCostCrystal"), 1);
    act.Require(act.Asked("CostCrystal") >= price, "BadCostCrystal UnderflowCrystal",
                "offers too little for new goods");
    Pay(act, Money::Crystal, price);
    RenewDisplay(act, shop);
  });

  // At its door, or from one of its visitors.
  answers.On("AquariumFishRewardCollectReq", [](Act& act) {
    Json& aquarium = act.Home()["Aquarium"];
    int limit = Number(act.Row("Aquarium", Number(aquarium, "AquariumRef")), "CoinLimit");
    Json& till = aquarium["FishRewardInfo"];
    double minutes = std::trunc((Now() - Date(till, "FishRewardStartAt")).TotalMinutes());
    float earned = static_cast<float>(minutes) * till.value("FishRewardPerTime", 0.f);
    int coins = static_cast<int>(std::min<double>(Number(till, "RemainFishReward") + earned, limit));
    int wanted = act.Asked("Reward");
    act.Require(wanted > 0 && wanted <= coins, "BadReward BadTownPermit", "takes more coins than visitors have left");
    Earn(act, Money::Coin, wanted);
    till["RemainFishReward"] = coins - wanted;
    till["FishRewardStartAt"] = Now();
    act.Answer["FishRewardInfo"] = till;
  });
}

}  // namespace sandbox
