#include "sandbox/Answers.h"
#include "sandbox/rules/Ledger.h"

namespace sandbox {
namespace {

constexpr int kPlainPowder = 7000, kSpecialPowder = 7001, kBluePowder = 7002;
constexpr int kMostChance = 5000;  // in hundredths of a percent

const Json& PowderRow(Act& act, int ticket) {
  for (auto& [id, row] : act.Design.Rows("LuckyPowder")) {
    if (Number(row, "TicketID") == ticket) return row;
  }
  act.Refuse("BadParam");
}

const char* PowderCountOf(int ticket) {
  return ticket == kBluePowder      ? "BlueStarPowderCount"
         : ticket == kSpecialPowder ? "SpecialLuckyPowderCount"
                                    : "LuckyPowderCount";
}

Json RaiseOf(const Json& powder) {
  return {{"CopperProbability", Number(powder, "AddCopper")},
          {"SliverProbability", Number(powder, "AddSliver")},
          {"GoldenProbability", Number(powder, "AddGolden")}};
}

// Everybody stays at the first level of luck. The chances are only told: the star that comes is always the same.
void TellChances(Act& act, const Json& plot) {
  Json chances;
  for (const char* metal : {"CopperProbability", "SliverProbability", "GoldenProbability"}) {
    int chance = Number(act.Design.Row("LuckySystem", 1), metal);
    for (int ticket : {kPlainPowder, kSpecialPowder, kBluePowder}) {
      chance += Number(plot, PowderCountOf(ticket)) * Number(RaiseOf(PowderRow(act, ticket)), metal);
    }
    chances[metal] = std::min(chance, kMostChance);
  }
  act.Answer.update({{"CurrLevel", 1}, {"NextLevel", 1}, {"CurrProbability", chances}});
  act.Answer["NextProbabilityBuff"] = {{"NormalProbabilities", RaiseOf(PowderRow(act, kPlainPowder))},
                                       {"SpecialProbabilities", RaiseOf(PowderRow(act, kSpecialPowder))}};
  for (std::string metal : {"Copper", "Silver", "Golden"}) {
    act.Answer[metal + "FruitProbIncrease"] = kMostChance;
    act.Answer[metal + "Limit"] = true;
  }
}

void StrewPowder(Act& act) {
  int ticket = act.Asked("LuckyPowderId");
  const Json& powder = PowderRow(act, ticket);
  for (const Json& target : act.AskedList("FarmList")) {
    Json* plot = Find(act.Home()["FarmList"], "FarmNo", Number(target, "FieldId"));
    if (!plot || Number(*plot, "CropRef") == 0) act.Refuse("BadParam");
    if (Date(*plot, "GrowAt") <= Now()) act.Refuse("BadGrowAt");
    (*plot)[PowderCountOf(ticket)] = Number(*plot, PowderCountOf(ticket)) + 1;
    (*plot)["LuckyPowder"] = Number(*plot, "LuckyPowder") + 10 * Number(powder, "EffectsLayering");
    (*plot)["EffectLevel"] = std::max(Number(*plot, "EffectLevel"), Number(powder, "Effects"));
    act.Show("FarmChangeCropState", *plot);
    TellChances(act, *plot);
  }
  if (!act.Request.value("IsAd", false))
    Take(act, Goods::Ticket, ticket, static_cast<int>(act.AskedList("FarmList").size()));
}

}  // namespace

void AddLuckAnswers(Answers& answers) {
  answers.On("UseLuckyPowderReq", StrewPowder);
  answers.On("GetStarProductProbabilityReq", [](Act& act) {
    Json* plot = Find(act.Town["FarmList"], "FarmNo", act.Asked("FarmId"));
    if (!plot) act.Refuse("BadParam");
    TellChances(act, *plot);
  });
  answers.On("GetLuckyLevelReq", [](Act& act) { act.Answer.update({{"Level", 1}, {"Exp", 40}}); });
  answers.On("GetBlueStarDustProbabilityReq", [](Act& act) { act.Answer["CardId"] = 503; });
}

}  // namespace sandbox
