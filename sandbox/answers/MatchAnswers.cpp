#include "sandbox/Answers.h"
#include "sandbox/rules/Ledger.h"

#include <fmt/format.h>

#include <algorithm>
#include <string>

namespace sandbox {
namespace {

constexpr int kCompetitors = 100;

// Those who compete with the player, in each round anew.
Json Competitors(int round) {
  constexpr const char* kFirst[] = {"Ada", "Bram", "Cleo", "Dov", "Edda", "Finn", "Greta", "Hugo", "Ivy", "Jory"};
  constexpr const char* kLast[] = {"Alder", "Birch", "Clover", "Dale",  "Elm",
                                   "Fern",  "Grove", "Hazel",  "Ivory", "Juniper"};
  Json ranks = Json::array();
  for (int i = 0; i < kCompetitors; i++) {
    int behind = kCompetitors - i;
    ranks.push_back({{"AvatarId", 900'000 + i},
                     {"AvatarName", fmt::format("{} {}", kFirst[(i + round) % 10], kLast[(i / 10 + i) % 10])},
                     {"TotalScore", behind * behind / 2 + 3}});
  }
  return ranks;
}

// Each player's points by round, so that they are there again tomorrow.
Json& ScoreIn(Act& act, int round) { return act.Me.Account["MatchScores"][std::to_string(round)]; }

// The match as the player sees it, with all ranks.
Json RoundFor(Act& act, Json match, int round) {
  Json ranks = Competitors(round);
  const Json score = ScoreIn(act, round);
  if (score.is_number()) {
    const Json me = {{"AvatarId", act.Me.Id()}, {"AvatarName", act.Bag["Nickname"]}, {"TotalScore", score}};
    ranks.insert(
        std::find_if(ranks.begin(), ranks.end(), [&](const Json& other) { return other["TotalScore"] < score; }), me);
  }
  for (int rank = 1; Json & each : ranks) {
    each["Rank"] = rank++;
    if (each["AvatarId"] != act.Me.Id()) continue;
    match["IndividualRankingAvatarStatus"] = {
        {"AvatarId", each["AvatarId"]}, {"TotalScore", each["TotalScore"]}, {"Rank", each["Rank"]}};
  }
  match.update({{"IndividualRankingRanks", ranks}, {"Times", round}});
  return match;
}

Json& Match(Act& act) {
  Json& operators = act.World.Operators;
  if (!operators.contains("IndividualRanking")) act.Refuse("OutOfTerm RankingNotFound");
  return operators["IndividualRanking"];
}

Json CurrentMatch(Act& act) {
  const Json& match = Match(act);
  return RoundFor(act, match, Number(match, "Times"));
}

// Those before it had the same goods, a week earlier each.
Json PastMatches(Act& act) {
  Json past = Json::array();
  const Json& match = Match(act);
  for (int round = Number(match, "Times") - 1; round >= 1; round--) {
    Json earlier = RoundFor(act, match, round);
    int days = -7 * (Number(match, "Times") - round);
    for (std::string time : {"StartTime", "EndTime", "HideTime"}) earlier[time] = Date(match, time).AddDays(days);
    earlier.update({{"Id", round}, {"Status", "Ended"}, {"MidReportAggregatedTime", earlier["EndTime"]}});
    past.push_back(earlier);
  }
  return past;
}

void BeginNextMatch(Act& act) {
  Json& match = Match(act);
  if (Date(match, "HideTime") > Now()) return;
  for (std::string time : {"StartTime", "EndTime", "HideTime"}) match[time] = Date(match, time).AddDays(7);
  match.update({{"Id", Number(match, "Id") + 1}, {"Times", Number(match, "Times") + 1}});
  act.Notify(Act::To::Me, "ClientIndividualRankingDataReload", {{"CurrentIndividualRanking", CurrentMatch(act)}});
}

int CountInBarn(Act& act, int stuff) {
  const Json* item = Find(act.Bag["Barn"]["BarnItemList"], "BarnItemRef", stuff);
  return item ? Number(*item, "BarnItemCount") : 0;
}

}  // namespace

// The match in which players compete with deliveries, if Operators.json has one.
void AddMatchAnswers(Answers& answers) {
  answers.On("IndividualRankingBagReq", [](Act& act) {
    if (!act.World.Operators.contains("IndividualRanking")) return;
    act.Answer["IndividualRanking"] = CurrentMatch(act);
    act.Answer["PastIndividualRankingsAll"] = PastMatches(act);
    act.After((Date(Match(act), "HideTime") - Now()).TotalSeconds() + 1, BeginNextMatch);
  });

  answers.On("IndividualRankingGetDeliverableReq", [](Act& act) {
    const Json& match = Match(act);
    if (Date(match, "StartTime") > Now() || Date(match, "EndTime") < Now()) act.Refuse("OutOfTerm");
    act.Answer["IndividualRanking"] = CurrentMatch(act);
  });

  answers.On("IndividualRankingDeliverReq", [](Act& act) {
    const Json& match = Match(act);
    int stuff = act.Asked("stuffRef"), amount = act.Asked("deliverAmount");
    if (Number(match, "Id") != act.Asked("rankingId")) act.Refuse("RankingNotFound");
    if (Date(match, "EndTime") < Now()) act.Refuse("OutOfTerm");
    act.Require(amount > 0, "DeliverError", "Nothing is delivered");
    if (CountInBarn(act, stuff) < amount) act.Refuse("OutOfStock");
    int points = 0;
    for (auto& [key, row] : act.Design.Rows("ExchangableBarnItem")) {
      if (Number(row, "StuffId") == stuff) points = Number(row, "Cost");
    }
    act.Require(points > 0, "DeliverError", "These goods do not count");
    const Json& row = act.Design.Row("Stuff", stuff);
    Take(act, Goods::Stuff, stuff, amount);
    Earn(act, Money::Coin, Number(row, "NpcOrderCoin") * amount);
    GainExp(act, Number(row, "NpcOrderExp") * amount);
    Json& score = ScoreIn(act, Number(match, "Times"));
    score = (score.is_number() ? score.get<int>() : 0) + points * amount;
  });
}

}  // namespace sandbox
