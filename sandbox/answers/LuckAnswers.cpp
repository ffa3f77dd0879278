/*
 * Lets a player strew stardust on growing star crops to raise the chance of copper, silver and
 * gold stars, and tells what the chances are. The points of a portion count twice: Strew adds them
 * to the plot, and GainLuck adds them to the player's total, from which LevelWith finds the luck
 * level. TellChances reads both, so it runs after them.
 */
#include "sandbox/Answers.h"
#include "sandbox/rules/Ledger.h"
#include "sandbox/rules/Stars.h"

#include <algorithm>

namespace sandbox {
namespace {

// Ticket numbers of the kinds of stardust. Strew uses them to choose which counter of the plot
// goes up.
constexpr int kPlainPowder = 7000, kSpecialPowder = 7001, kBluePowder = 7002;

// The table has its own keys, so the row is searched by its ticket. A ticket without a row is
// refused, which also stops Strew before it changes the plot.
const Json& PowderRow(Act& act, int ticket) {
  for (auto& [id, row] : act.Design.Rows("LuckyPowder")) {
    if (Number(row, "TicketID") == ticket) return row;
  }
  act.Refuse("BadParam");
}

// Adds one portion of stardust to the plot. Returns its points.
int Strew(Act& act, Json& plot, int ticket) {
  const Json& powder = PowderRow(act, ticket);
  const char* count = ticket == kBluePowder      ? "BlueStarPowderCount"
                      : ticket == kSpecialPowder ? "SpecialLuckyPowderCount"
                                                 : "LuckyPowderCount";
  int points = 10 * Number(powder, "EffectsLayering");
  plot[count] = Number(plot, count) + 1;
  plot["LuckyPowder"] = Number(plot, "LuckyPowder") + points;
  // The strongest stardust sets the effect. A portion of level 1 after one of level 2 leaves it at
  // 2.
  plot["EffectLevel"] = std::max(Number(plot, "EffectLevel"), Number(powder, "Effects"));
  return points;
}

// Returns the chances of the three stars on this plot, in hundredths of a percent.
Json ChancesOn(Act& act, const Json& plot, int level) {
  Json stars = StarsFor(act, plot, level);
  auto chance = [&](int star) {
    const Json* row = Find(stars, "ArticleID", star);
    // A star that is not among those possible on the plot has no chance at all.
    return row ? Number(*row, "Probability") : 0;
  };
  return {{"CopperProbability", chance(kCopperStar)},
          {"SliverProbability", chance(kSilverStar)},
          {"GoldenProbability", chance(kGoldStar)}};
}

// Returns the level for the points of all stardust that the player has ever used.
int LevelWith(Act& act, int points) {
  // The LuckyExp of a level is what it takes to leave it. With 100 for level 1 and 250 for level
  // 2, 120 points give level 2 and 250 give level 3. The last row is the top level, however many
  // points there are.
  const auto& levels = act.Design.Rows("LuckySystem");
  int level = 1;
  while (levels.contains(level + 1) && points >= Number(levels.at(level), "LuckyExp")) level++;
  return level;
}

void TellChances(Act& act, const Json& plot) {
  int level = Number(act.Bag, "AvatarLuckySystemLevel"), points = Number(act.Bag, "AvatarLuckySystemPowderCount");
  const Json chances = ChancesOn(act, plot, level);
  act.Answer.update({{"CurrLevel", level}, {"StarLevelExp", points}, {"CurrProbability", chances}});
  // Tells how one more portion would change the chances.
  for (auto [kind, ticket] :
       {std::pair{"NormalProbabilities", kPlainPowder}, {"SpecialProbabilities", kSpecialPowder}}) {
    // Tries the portion on a copy, so that asking for the chances does not change the real plot.
    Json strewn = plot;
    int next = LevelWith(act, points + Strew(act, strewn, ticket));
    Json raise = ChancesOn(act, strewn, next);
    // Turns the new chance into the gain over the present one: 1200 now and 1500 with the portion
    // gives 300.
    for (auto& [metal, chance] : raise.items()) chance = chance.get<int>() - Number(chances, metal);
    act.Answer["NextProbabilityBuff"][kind] = raise;
    if (ticket == kPlainPowder) act.Answer["NextLevel"] = next;  // the answer has one level for all kinds
  }
  for (std::string metal : {"Copper", "Silver", "Golden"}) {
    act.Answer[metal + "FruitProbIncrease"] = 10'000;
    act.Answer[metal + "Limit"] = true;
  }
}

void GainLuck(Act& act, int points) {
  // The total stops at the LuckyExp of the last level, and the level is always worked out from the
  // capped total, so the two stay in step.
  int most = Number(act.Design.Rows("LuckySystem").rbegin()->second, "LuckyExp");
  int all = std::min(Number(act.Bag, "AvatarLuckySystemPowderCount") + points, most);
  act.Bag.update({{"AvatarLuckySystemPowderCount", all}, {"AvatarLuckySystemLevel", LevelWith(act, all)}});
}

void StrewPowder(Act& act) {
  int ticket = act.Asked("LuckyPowderId");
  const Json* last = nullptr;
  // Works through the plots one by one, and each portion may raise the level. The chances are told
  // after the loop, when the player's total is complete.
  for (const Json& target : act.AskedList("FarmList")) {
    Json* plot = Find(act.Home()["FarmList"], "FarmNo", Number(target, "FieldId"));
    if (!plot || Number(*plot, "CropRef") == 0) act.Refuse("BadParam");
    act.Require(IsPlainStarSeed(act, (*plot)["CropRef"]), "BadUseTicket", "Stardust does nothing for that crop");
    if (Date(*plot, "GrowAt") <= Now()) act.Refuse("BadGrowAt");
    GainLuck(act, Strew(act, *plot, ticket));
    act.Show("FarmChangeCropState", *plot);
    last = plot;
  }
  if (last) TellChances(act, *last);  // the panel shows only one plot
  // The price is one ticket for each entry in the list, so three entries cost three.
  if (!act.Request.value("IsAd", false))
    Take(act, Goods::Ticket, ticket, static_cast<int>(act.AskedList("FarmList").size()));
}

}  // namespace

void AddLuckAnswers(Answers& answers) {
  answers.On("UseLuckyPowderReq", StrewPowder);
  answers.On("GetStarProductProbabilityReq", [](Act& act) {
    // Looks in the current town, which need not be the player's own. The luck level used is still
    // that of the player who asks.
    Json* plot = Find(act.Town["FarmList"], "FarmNo", act.Asked("FarmId"));
    if (!plot) act.Refuse("BadParam");
    TellChances(act, *plot);
  });
  answers.On("GetLuckyLevelReq", [](Act& act) {
    act.Answer.update({{"Level", act.Bag["AvatarLuckySystemLevel"]}, {"Exp", act.Bag["AvatarLuckySystemPowderCount"]}});
  });
  answers.On("GetBlueStarDustProbabilityReq", [](Act& act) { act.Answer["CardId"] = 503; });
}

}  // namespace sandbox
