#include "sandbox/Answers.h"
#include "sandbox/Servers.h"
#include "sandbox/rules/Contests.h"
#include "sandbox/rules/Ledger.h"
#include "sandbox/rules/Mails.h"

#include <fmt/format.h>

#include <algorithm>
#include <iterator>
#include <string>
#include <vector>

namespace sandbox {
namespace {

constexpr int kCompetitors = 100, kDaysToNextMatch = 7, kMatchesRemembered = 10;

// Returns the made-up competitors of a delivery contest.
std::vector<Json> Competitors(int round) {
  constexpr const char* kFirst[] = {"Ada", "Bram", "Cleo", "Dov", "Edda", "Finn", "Greta", "Hugo", "Ivy", "Jory"};
  constexpr const char* kLast[] = {"Alder", "Birch", "Clover", "Dale",  "Elm",
                                   "Fern",  "Grove", "Hazel",  "Ivory", "Juniper"};
  std::vector<Json> ranks;
  for (int i = 0; i < kCompetitors; i++) {
    int behind = kCompetitors - i;
    ranks.push_back({{"AvatarId", 900'000 + i},
                     {"AvatarName", fmt::format("{} {}", kFirst[(i + round) % 10], kLast[(i / 10 + i) % 10])},
                     {"TotalScore", behind * behind / 2 + 3}});
  }
  return ranks;
}

// Returns the player's points in a delivery contest. They are kept in the account.
Json& ScoreIn(const Player& player, int round) { return player.Account["MatchScores"][std::to_string(round)]; }

// Returns a delivery contest as the player sees it, with all ranks.
Json RoundFor(World& world, const Player& player, Json match, int round) {
  std::vector<Json> ranks;
  for (const Player& each : world.Players) {
    const Json score = ScoreIn(each, round);
    if (!score.is_number()) continue;
    ranks.push_back({{"AvatarId", each.Id()}, {"AvatarName", each.Bag["Nickname"]}, {"TotalScore", score}});
  }
  std::ranges::move(Competitors(round), std::back_inserter(ranks));
  std::ranges::stable_sort(ranks, [](const Json& a, const Json& b) { return a["TotalScore"] > b["TotalScore"]; });
  for (int rank = 1; Json & each : ranks) {
    each["Rank"] = rank++;
    if (each["AvatarId"] != player.Id()) continue;
    match["IndividualRankingAvatarStatus"] = {
        {"AvatarId", each["AvatarId"]}, {"TotalScore", each["TotalScore"]}, {"Rank", each["Rank"]}};
  }
  match.update({{"IndividualRankingRanks", ranks}, {"Times", round}});
  return match;
}

// Returns nullptr if the world began without a delivery contest.
Json* FindMatch(World& world) {
  Json& seasons = world.State["Seasons"];
  return seasons.contains("IndividualRanking") ? &seasons["IndividualRanking"] : nullptr;
}

Json& Match(Act& act) {
  Json* match = FindMatch(act.World);
  if (!match) act.Refuse("OutOfTerm RankingNotFound");
  return *match;
}

// Whether the player has reached the level for the delivery contest. Before that, they are told nothing of it. Clients
// ask again when the player reaches that level.
bool MayCompete(Act& act, const Player& player) {
  return Number(player.Bag["AvatarLevel"], "Level") >= act.Design.LevelFor("IndividualRanking");
}

Json CurrentMatchFor(Act& act, const Player& player) {
  const Json& match = Match(act);
  return RoundFor(act.World, player, match, Number(match, "Times"));
}
Json CurrentMatch(Act& act) { return CurrentMatchFor(act, act.Me); }

// Returns the earlier delivery contests. They had the same goods, and each was a week before the next.
Json PastMatches(Act& act) {
  Json past = Json::array();
  const Json& match = Match(act);
  int last = Number(match, "Times") - 1;
  for (int round = last; round >= 1 && round > last - kMatchesRemembered; round--) {
    Json earlier = RoundFor(act.World, act.Me, match, round);
    int days = -kDaysToNextMatch * (Number(match, "Times") - round);
    for (std::string time : {"StartTime", "EndTime", "HideTime"}) earlier[time] = Date(match, time).AddDays(days);
    earlier.update({{"Id", round}, {"Status", "Ended"}, {"MidReportAggregatedTime", earlier["EndTime"]}});
    past.push_back(earlier);
  }
  return past;
}

bool HasEnded(const Json& match) { return match.value("Status", "") == "Ended"; }

void EndMatch(Act& act) {
  Json& match = Match(act);
  match.update({{"Status", "Ended"}, {"MidReportAggregatedTime", match["EndTime"]}});
  std::vector<Json> prizes;
  for (auto& [key, row] : act.Design.Rows("IndividualRankingReward")) {
    if (row["RewardId"] == match["RewardId"]) prizes.push_back(row);
  }
  for (Player& player : act.World.Players) {
    const Json standing = CurrentMatchFor(act, player).value("IndividualRankingAvatarStatus", Json::object());
    SendPrize(act, player, prizes, Number(standing, "Rank"), "The match of deliveries");
  }
}

// Begins the delivery contest that takes place now, or whose results are shown now. Skips those that have passed while
// the servers did not run.
void BeginNextMatch(Act& act) {
  Json& match = Match(act);
  double daysSince = (Now() - Date(match, "HideTime")).TotalDays();
  int matches = 1 + static_cast<int>(daysSince / kDaysToNextMatch), days = matches * kDaysToNextMatch;
  for (std::string time : {"StartTime", "EndTime", "HideTime", "MidReportTime", "MidReportAggregatedTime"}) {
    match[time] = Date(match, time).AddDays(days);
  }
  for (Json& goods : match["IndividualRankingDetails"]) {
    if (goods.contains("ShowDate")) goods["ShowDate"] = Date(goods, "ShowDate").AddDays(days);
  }
  match.update(
      {{"Id", Number(match, "Id") + matches}, {"Times", Number(match, "Times") + matches}, {"Status", "Ongoing"}});
}

// Called when a delivery contest ends, and when the next one begins. In between, the results are shown.
void GoOnWithMatch(Act& act) {
  HasEnded(Match(act)) ? BeginNextMatch(act) : EndMatch(act);
  for (const Player& player : act.World.Players) {
    if (!MayCompete(act, player)) continue;
    act.Notify(player, "ClientIndividualRankingDataReload",
               {{"CurrentIndividualRanking", CurrentMatchFor(act, player)}});
  }
  PlanMatch(act.Servers);
}

int CountInBarn(Act& act, int stuff) {
  const Json* item = Find(act.Bag["Barn"]["BarnItemList"], "BarnItemRef", stuff);
  return item ? Number(*item, "BarnItemCount") : 0;
}

}  // namespace

void PlanMatch(Servers& servers) {
  const Json* match = FindMatch(servers.World);
  if (match) servers.Plan(Date(*match, HasEnded(*match) ? "HideTime" : "EndTime").AddSeconds(1), GoOnWithMatch);
}

// The delivery contest of the players, if Operators.json has one.
void AddMatchAnswers(Answers& answers) {
  answers.On("IndividualRankingBagReq", [](Act& act) {
    if (!FindMatch(act.World) || !MayCompete(act, act.Me)) return;
    act.Answer["IndividualRanking"] = CurrentMatch(act);
    act.Answer["PastIndividualRankingsAll"] = PastMatches(act);
  });

  answers.On("IndividualRankingGetDeliverableReq", [](Act& act) {
    const Json& match = Match(act);
    if (Date(match, "StartTime") > Now() || Date(match, "EndTime") < Now()) act.Refuse("OutOfTerm");
    act.Answer["IndividualRanking"] = CurrentMatch(act);
  });

  answers.On("IndividualRankingDeliverReq", [](Act& act) {
    Json& match = Match(act);
    int stuff = act.Asked("stuffRef"), amount = act.Asked("deliverAmount");
    if (Number(match, "Id") != act.Asked("rankingId")) act.Refuse("RankingNotFound");
    if (Date(match, "EndTime") < Now()) act.Refuse("OutOfTerm");
    act.Require(amount > 0, "DeliverError", "Nothing is delivered");
    act.Require(Find(match["IndividualRankingDetails"], "StuffRef", stuff), "DeliverError", "These goods do not count");
    if (CountInBarn(act, stuff) < amount) act.Refuse("OutOfStock");
    int points = 0;
    for (auto& [key, row] : act.Design.Rows("ExchangableBarnItem")) {
      if (Number(row, "StuffId") == stuff) points = Number(row, "Cost");
    }
    const Json& row = act.Design.Row("Stuff", stuff);
    Take(act, Goods::Stuff, stuff, amount);
    Earn(act, Money::Coin, Number(row, "NpcOrderCoin") * amount);
    GainExp(act, Number(row, "NpcOrderExp") * amount);
    Json& score = ScoreIn(act.Me, Number(match, "Times"));
    score = (score.is_number() ? score.get<int>() : 0) + points * amount;
  });
}

}  // namespace sandbox
