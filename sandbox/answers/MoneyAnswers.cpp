/*
 * Registers the two requests that turn crystals into coins or hearts, each paying before it earns.
 */
#include "sandbox/Answers.h"
#include "sandbox/rules/Ledger.h"

namespace sandbox {

// Buying coins and hearts with crystals.
void AddMoneyAnswers(Answers& answers) {
  answers.On("CoinBuyNowReq", [](Act& act) {
    int coins = act.Asked("Coin"), rate = act.Design.Constant("CoinToCrystalRatio");
    act.Require(coins > 0, "BadCoin", "No coins are wanted");
    // Rounds up, so that a part of a crystal costs a whole one: at a rate of 10, 10 coins cost 1
    // and 11 cost 2.
    int crystals = (coins - 1) / rate + 1;
    act.Require(act.Asked("CostCrystal") >= crystals, "BadCostCrystal", "The coins cost more than that");
    Pay(act, Money::Crystal, crystals);
    Earn(act, Money::Coin, coins);
  });
  answers.On("HeartBuyReq", [](Act& act) {
    const Json& row = act.Row("HeartShop", act.Asked("HeartShopRef"));
    Pay(act, Money::Crystal, Number(row, "CostCrystal"));
    Earn(act, Money::Heart, Number(row, "Heart"));
  });
}

}  // namespace sandbox
