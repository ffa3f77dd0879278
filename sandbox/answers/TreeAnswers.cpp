/*
 * Lets players plant, revive and remove trees, and collect, hurry or water their fruit. Planting
 * and reviving share one purchase, which returns the fields of a living tree. The requests about
 * fruit accept only growing trees and look them up in the town where the player is, which matters
 * for watering, as only visitors do that.
 */
#include "sandbox/rules/Deeds.h"
#include "sandbox/rules/Gains.h"
#include "sandbox/rules/Ledger.h"
#include "sandbox/rules/Placing.h"
#include "sandbox/rules/Shares.h"
#include "sandbox/rules/Trees.h"

namespace sandbox {
namespace {

const Json& RowOfTree(Act& act, const Json& tree) { return act.Row("Tree", Number(tree, "TreeRef")); }

// Returns a reference into the town's list, so that callers change the stored tree itself.
Json& LivingTree(Act& act, int no) {
  Json& tree = act.Item(act.Town["TreeList"], "TreeNo", no);
  act.Require(tree["State"] == "Growing", "BadTreeState", "The tree is dead");
  return tree;
}

// Pays for one more living tree of this kind, and returns its fields.
Json BuySapling(Act& act, const Json& tree) {
  const Json& row = RowOfTree(act, tree);
  act.RequireLevel(Number(row, "LevLimit"));
  // Dead trees do not count, and neither do those with another TownRef. A tree that is to be
  // revived is still dead here, so it does not take up its own place.
  int living = 0;
  for (Json& other : act.Home()["TreeList"]) {
    living += other["TreeRef"] == tree["TreeRef"] && Number(other, "TownRef") == Number(tree, "TownRef") &&
              other["State"] == "Growing";
  }
  if (living >= Number(row, "QuantityMax")) act.Refuse("OverflowTreeCount");
  PayCoins(act, Number(row, "Price"));
  Pay(act, Money::Crystal, Number(row, "Crystal"));
  engine::DateTime ripeAt = Now() + TimeFor(act, {"Tree", tree}, Number(row, "CoolTime") * 60);
  // Holds only what makes a tree alive. When a dead tree is updated with it, its other fields
  // stay.
  return {{"State", "Growing"}, {"FruitAt", ripeAt}, {"RemainCount", row["Life"]}};
}

}  // namespace

void AddTreeAnswers(Answers& answers) {
  // The answers below keep this reference, so the Sort has to exist as long as they do.
  const Sort& trees = SortNamed("Tree");
  answers.On("TreeAddReq", [&trees](Act& act) { Place(act, trees, BuySapling(act, act.Request)); });
  answers.On("TreeReviveReq", [&trees](Act& act) {
    Json& tree = AskedThing(act, trees);
    act.Require(tree["State"] == "Dead", "BadTreeState", "The tree lives");
    tree.update(BuySapling(act, tree));
    act.Show("TreeChangeState", tree);
  });
  answers.On("TreeRemoveReq", [&trees](Act& act) {
    for (int no : act.AskedList("TreeNoList")) {
      Json tree = Remove(act, trees, no);
      // Removing a dead tree is free, because the client shows no price for it.
      if (tree["State"] != "Dead") Pay(act, Money::Coin, act.Design.Constant("TreeRemoveGold"));
    }
  });

  answers.On("TreeFruitCollectReq", [](Act& act) {
    act.Home();
    // Gathers what the trees yield on top of the usual harvest. It is given once, after the last
    // tree.
    Json more = Json::array();
    for (int no : act.AskedList("TreeNoList")) {
      Json& tree = LivingTree(act, no);
      if (Date(tree, "FruitAt") > Now()) act.Refuse("BadTreeFruitAt");
      const Json& row = RowOfTree(act, tree);
      Harvest(act, Number(row, "FruitID"), Number(row, "Quantity"));
      more.push_back(MoreOf(act, {"Tree", tree}, Number(row, "FruitID"), Number(row, "Quantity")));
      // Strips the tree only after the harvest and the extra yield were worked out from it.
      StripTree(act, tree, row);
      CountDeed(act, "TreeFruitCollect", Number(row, "FruitID"), Number(row, "Quantity"));
    }
    GiveWhatFits(act, more);
  });
  answers.On("TreeFruitBearNowReq", [](Act& act) {
    act.Home();
    Json& tree = LivingTree(act, act.Asked("TreeNo"));
    // The price depends on the old time, so this must come before FruitAt is set to now.
    PayToSkip(act, "TreeProductionTime", Date(tree, "FruitAt"));
    tree["FruitAt"] = Now();
    act.Show("TreeChangeState", tree);
  });
  answers.On("TreeFruitWaterReq", [](Act& act) {
    act.Require(!act.IsAtHome(), "BadTownPermit", "Only visitors water");
    Json& tree = LivingTree(act, act.Asked("TreeNo"));
    // No helper is stored as 0 or not at all. The default has 64 bits because value() returns its
    // type, and the ids of players do not fit into an int.
    if (tree.value("HelperId", std::int64_t{0}) != 0) act.Refuse("AlreadyWatering");
    // Used up only after the checks, so that a tree which already has a helper costs no token.
    UseToken(act, "TreeWater");
    tree["HelperId"] = act.Me.Id();
    act.Show("TreeChangeState", tree);
    Earn(act, Money::Heart, Number(RowOfTree(act, tree), "HelperHeartReward"));
    ThankHelper(act, "TreeFruitWater");
  });
}

}  // namespace sandbox
