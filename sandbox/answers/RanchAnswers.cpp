/*
 * Lets players buy ranches and keep animals in them. An animal's ProduceAt is its whole state, and
 * the handlers move it in a circle: feeding sets a future date, time or a payment brings that date
 * to the present, and collecting resets it. Each request for an animal goes through BuiltRanch, so
 * nothing works in a ranch that is still under construction.
 */
#include "sandbox/rules/Deeds.h"
#include "sandbox/rules/Gains.h"
#include "sandbox/rules/Ledger.h"
#include "sandbox/rules/Placing.h"

#include <algorithm>

namespace sandbox {
namespace {

// The ranch's number may come from the request itself or from an entry of a list in it, which is
// why asked is passed separately.
Json& BuiltRanch(Act& act, const Json& asked) {
  Json& ranch = act.Item(act.Home()["RanchList"], "RanchNo", Number(asked, "RanchNo"));
  act.Require(ranch["State"] == "Normal", "BadRanchNo", "The ranch is not built yet");
  return ranch;
}

Json& AskedAnimal(Act& act, const Json& asked) {
  return act.Item(BuiltRanch(act, asked)["LivestockList"], "LivestockNo", Number(asked, "LivestockNo"));
}

// Whether the animal is hungry. It produces nothing then.
bool IsHungry(const Json& animal) { return Date(animal, "ProduceAt") == engine::DateTime(); }

// The default date means hungry, a future date means producing, and a date that has passed means
// ready to collect. Changes go through here so that the client is told of each.
void SetProduceAt(Act& act, Json& animal, engine::DateTime date) {
  animal["ProduceAt"] = date;
  act.Show("LivestockChangeState", animal);
}

void BuyAnimal(Act& act) {
  Json& ranch = BuiltRanch(act, act.Request);
  int kind = act.Asked("LivestockRef");
  const Json &row = act.Row("Livestock", kind), &pen = act.Design.Row("Ranch", ranch["RanchRef"]);
  act.Require(row["Type"] == pen["Type"], "BadLivestockType", "Other animals live there");
  act.RequireLevel(Number(row, "LevLimit"));
  int room = Number(pen, "MaxLivestockQty"), owned = 0;
  if (static_cast<int>(ranch["LivestockList"].size()) >= room) act.Refuse("OverflowLivestock");
  for (const Json& other : act.Town["RanchList"]) {
    if (other["TownRef"] != ranch["TownRef"]) continue;
    // Adds 1 for each animal of the kind, in all ranches of the same town and not just in this
    // one.
    for (const Json& animal : List(other, "LivestockList")) owned += animal["LivestockRef"] == kind;
  }
  // The price rises with each ranchful of the kind. With room for 6, the first 6 animals cost
  // Price1, the next 6 Price2, and any further ones Price3, the highest.
  PayCoins(act, Number(row, "Price" + std::to_string(std::min(owned / room + 1, 3))));
  // A new animal has the default date, so it is hungry and produces nothing until it is fed.
  Json animal = {{"LivestockNo", NextNumber(ranch["LivestockList"], "LivestockNo")},
                 {"LivestockRef", kind},
                 {"ProduceAt", engine::DateTime()},
                 {"RanchNo", ranch["RanchNo"]}};
  act.Show("LivestockChangeAdd", ranch["LivestockList"].emplace_back(animal));
  CountPossessions(act);
}

}  // namespace

void AddRanchAnswers(Answers& answers) {
  const Sort& ranches = SortNamed("Ranch");
  answers.On("RanchAddReq", [&ranches](Act& act) {
    const Json& row = act.Row("Ranch", act.Asked("RanchRef"));
    // The columns are numbered by how many such ranches the player will have. Whoever owns two
    // reads "LevLimit3", "Price3" and so on. A level limit of 0 means that no further ranch of
    // this kind can be had.
    std::string tier = std::to_string(CountAlike(act, ranches) + 1);
    if (Number(row, "LevLimit" + tier) == 0) act.Refuse("OverflowRanch");
    act.RequireLevel(Number(row, "LevLimit" + tier));
    PayCoins(act, Number(row, "Price" + tier));
    Pay(act, Money::Crystal, Number(row, "CrystalPrice" + tier));
    Place(act, ranches, UnderConstruction(Number(row, "BuildTime" + tier)));
  });
  answers.On("RanchRemoveReq", [&ranches](Act& act) { Remove(act, ranches, act.Asked("RanchNo")); });
  AddCompletion(answers, ranches);

  answers.On("LivestockBuyReq", BuyAnimal);
  answers.On("LivestockFeedPutReq", [](Act& act) {
    for (const Json& asked : act.AskedList("RanchLiveStockList")) {
      Json& animal = AskedAnimal(act, asked);
      const Json& row = act.Design.Row("Livestock", animal["LivestockRef"]);
      act.Require(IsHungry(animal), "NotHungry", "The animal has eaten");
      Take(act, Goods::Stuff, row["Feed"], 1);
      // The ranch is passed along because the time can depend on it.
      SetProduceAt(act, animal,
                   Now() + TimeFor(act, {"Ranch", BuiltRanch(act, asked)}, Number(row, "ProductionTime") * 60));
      CountDeed(act, "LivestockFeedPut", animal["LivestockRef"]);
    }
  });
  answers.On("LivestockProductCollectReq", [](Act& act) {
    Json more = Json::array();
    for (const Json& asked : act.AskedList("RanchLiveStockList")) {
      Json& animal = AskedAnimal(act, asked);
      // Hunger is tested separately, since the default date lies in the past and would otherwise
      // look like a finished product.
      if (IsHungry(animal) || Date(animal, "ProduceAt") > Now()) act.Refuse("NotProduced");
      const Json& product = act.Design.Row("Livestock", animal["LivestockRef"])["Product"];
      Harvest(act, product["ItemRef"], product["Count"]);
      more.push_back(MoreOf(act, {"Ranch", BuiltRanch(act, asked)}, product["ItemRef"], product["Count"]));
      SetProduceAt(act, animal, {});
      CountDeed(act, "LivestockProductCollect", product["ItemRef"], product["Count"]);
    }
    // The extra yields are gathered during the loop and given together, after the regular products
    // of all the animals.
    GiveWhatFits(act, more);
  });
  answers.On("LivestockProductFinishNowReq", [](Act& act) {
    Json& animal = AskedAnimal(act, act.Request);
    // Refuses hungry animals too, as their default date has also passed.
    if (Date(animal, "ProduceAt") <= Now()) act.Refuse("NotProducing");
    // Finishing early is free up to and including the level in this constant.
    if (act.Level() > act.Design.Constant("FreePlayLivestockProductFinishNowLevel")) {
      PayToSkip(act, "LivestockProductionTime", Date(animal, "ProduceAt"));
    }
    // An animal whose date is the present counts as ready, so the product can be collected at
    // once.
    SetProduceAt(act, animal, Now());
  });
}

}  // namespace sandbox
