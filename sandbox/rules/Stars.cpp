/*
 * Decides which star a star seed turns into. StarOf() draws it once and stores it on the plot,
 * from the chances that StarsFor() works out. Those come from a fixed list of cards if the weather
 * or stardust names one, and otherwise from points of luck that move chances from copper to silver
 * and gold.
 */
#include "sandbox/rules/Stars.h"

#include "sandbox/rules/Gains.h"
#include "sandbox/rules/Luck.h"

#include <algorithm>

namespace sandbox {
namespace {

// Returns the number of the card bag for this weather or stardust, or 0 if there is none.
int ListFor(const Json& weather, const Json& plot) {
  constexpr int kBrightDust = 502, kBlueDust = 503;
  if (Number(plot, "CropRef") == kGoldenSeed) {
    // The golden seed is decided before any dust is looked at, so dust on its plot has no effect.
    // On other seeds, blue dust goes before the bright one.
    return Number(weather, weather["WeatherType"] == "Rainy" ? "RainyCardId" : "ClearCardId");
  }
  return Number(plot, "BlueStarPowderCount") > 0       ? kBlueDust
         : Number(plot, "SpecialLuckyPowderCount") > 0 ? kBrightDust
                                                       : 0;
}

}  // namespace

bool IsPlainStarSeed(Act& act, int crop) { return crop != kGoldenSeed && act.Row("Crop", crop)["SeedType"] == "Star"; }

Json StarsFor(Act& act, const Json& plot, int level) {
  constexpr int kWhole = 10'000, kMost = 5'000, kPointsOfDust = 10;
  if (int list = ListFor(act.Bag["GoldenSeed"], plot); list != 0) {
    Json stars = Json::array();
    for (auto& [id, row] : act.Design.Rows("CardBagContent")) {
      if (Number(row, "CardID") == list) stars.push_back(row);
    }
    return stars;
  }
  int points = Number(plot, "LuckyPowder") + ShareOf(act, {"Farm", plot}, "LuckPoint") / 100;
  if (plot.value("HelperId", std::int64_t{0}) != 0) points += act.Design.Constant("Increase_Luck_Value");
  const Json &luck = act.Design.Row("LuckySystem", level), &dust = act.Design.Row("LuckyPowder", 1),
             rank = RankOf(act.Design, act.Bag), town = LuckOfPrettyTown(act);
  auto chance = [&](const std::string& metal) {
    // The table's Add columns are meant for ten points: 25 points with an Add value of 40 give
    // 100. Fractions are dropped.
    int sum = Number(luck, metal + "Probability") + points * Number(dust, "Add" + metal) / kPointsOfDust +
              Number(rank, "EquityAdd" + metal) + Number(town, "RankingAdd" + metal);
    // Silver and gold get at most half of the whole each, so what is left for copper cannot fall
    // below 0.
    return std::min(sum, kMost);
  };
  int silver = chance("Sliver"), gold = chance("Golden");
  return {{{"ArticleID", kCopperStar}, {"Probability", kWhole - silver - gold}},
          {{"ArticleID", kSilverStar}, {"Probability", silver}},
          {{"ArticleID", kGoldStar}, {"Probability", gold}}};
}

int StarOf(Act& act, Json& plot) {
  if (act.Row("Crop", Number(plot, "CropRef"))["SeedType"] != "Star") return 0;
  // A star that is stored already is kept, so asking again cannot change the outcome.
  if (Number(plot, "StarProductId") == 0) {
    Player* host = act.World.FindPlayer(act.TownId);
    // Luck is read through an act of the town's owner, because the one who asks may be a visitor.
    // If the owner is not one of the players, the asking player's luck counts.
    Act owner(act.Servers, host ? *host : act.Me, act.TownId);
    const Json stars = StarsFor(owner, plot, Number(owner.Bag, "AvatarLuckySystemLevel"));
    plot.update({{"StarProductId", DrawOne(act, stars, "Probability")["ArticleID"]}, {"StarProductCount", 1}});
  }
  return plot["StarProductId"];
}

void RenewRulesOfLuck(Design& design, Json& bag) {
  for (std::string table : {"LuckySystem", "LuckyPowder", "LuckyPowderEffect"}) {
    Json& rules = bag[table + "Cfg"] = Json::array();
    // The row is copied on purpose, so that the added ID does not end up in the design tables.
    for (auto [id, row] : design.Rows(table)) {
      row["ID"] = id;
      rules.push_back(row);
    }
  }
}

}  // namespace sandbox
