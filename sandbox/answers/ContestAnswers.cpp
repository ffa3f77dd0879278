#include "sandbox/Answers.h"
#include "sandbox/Servers.h"
#include "sandbox/rules/Contests.h"
#include "sandbox/rules/Guilds.h"
#include "sandbox/rules/Mails.h"
#include "sandbox/rules/People.h"

#include <algorithm>
#include <vector>

// The contest of the guilds. It begins as Contest.json says. The first round in its list is always the current one.
namespace sandbox {
namespace {

constexpr int kDaysOfRound = 7, kRoundsRemembered = 10, kRoundsBefore = 2;
constexpr double kSecretMinutes = 60;  // the ranking is hidden for so long before a round ends

Json& Season(Act& act) { return act.World.State["Contest"]["Seasons"].at(0); }

Json ShowContest(Act& act) { return Json::array({As("Activity", act.World.State["Contest"])}); }

std::string ChairmanOf(Act& act, const Json& guild) {
  for (auto& [key, member] : guild["Members"].items()) {
    if (member["Grade"] == "Chairman") return Person(act.World, key)["Nickname"];
  }
  return guild.value("ChairmanName", "");
}

// Returns what the members gave to the guild's stores, less what they took.
int GivenTo(const Json& guild) {
  int score = 0;
  for (const Json& member : guild["Members"]) score += Number(member, "Score");
  return score;
}

// Returns how much the members have given since the round began. For members of whom only the number is known, adds a
// made-up score.
int ScoreOf(const Json& guild, int round) {
  int ofStrangers = 20 + (Number(guild, "AssociationId") * 7 + round * 11) % 29;
  // GivenInRound is negative if members have taken out more than they gave in this round.
  return std::max(Number(guild, "GivenInRound"), 0) + Number(guild, "Strangers") * ofStrangers;
}

// Returns the ranks of all guilds, the best first.
Json RankGuilds(Act& act, int round) {
  std::vector<Json> ranks;
  for (const Json& guild : act.World.State["Society"]["Guilds"]) {
    ranks.push_back({{"RoundId", round},
                     {"AssociationId", guild["AssociationId"]},
                     {"AssociationName", guild["AssociationName"]},
                     {"ChairmanName", ChairmanOf(act, guild)},
                     {"TotalScore", ScoreOf(guild, round)}});
  }
  std::ranges::stable_sort(ranks, [](const Json& a, const Json& b) { return a["TotalScore"] > b["TotalScore"]; });
  for (int rank = 1; Json & each : ranks) each["Rank"] = rank++;
  return ranks;
}

// Returns the season that the request names. Refuses the request if there is none.
const Json& AskedSeason(Act& act) {
  const Json& season = Season(act);
  act.Require(
      act.Asked("ActivityId") == Number(season, "ActivityId") && act.Asked("SeasonId") == Number(season, "SeasonId"),
      "ParameterError", "There is no such season");
  return season;
}

// ---- How rounds follow each other

void AwardGuilds(Act& act, const Json& round, Json ranks) {
  for (Player& player : act.World.Players) {
    std::string key = KeyOf(act.World, player);
    const Json* guild = GuildOf(act.World, key);
    if (!guild) continue;
    Json prizes = List(round, "Rewards");
    for (Json& prize : prizes) {
      if ((*guild)["Members"][key]["Grade"] != "Chairman") continue;
      for (const Json& more : List(prize, "StuffChairman")) prize["Stuff"].push_back(more);
    }
    int rank = Number(*Find(ranks, "AssociationId", (*guild)["AssociationId"]), "Rank");
    SendPrize(act, player, prizes, rank, "The contest of the guilds");
  }
}

// Returns a copy of `round`, with the same goods, that begins when `last` ends.
Json RepeatRound(Json round, const Json& last) {
  int id = Number(last, "RoundId") + 1;
  engine::DateTime start = Date(last, "EndTime");
  engine::TimeSpan later = start - Date(round, "StartTime");
  if (round.contains("RoundDetails")) {
    for (Json& goods : round["RoundDetails"]) {
      goods.update({{"RoundId", id}, {"ShowDate", Date(goods, "ShowDate") + later}});
    }
  }
  round.erase("Rewards");
  round.update(
      {{"RoundId", id}, {"Status", "PreStarted"}, {"StartTime", start}, {"EndTime", start.AddDays(kDaysOfRound)}});
  return round;
}

void EndRound(Act& act) {
  Json &contest = act.World.State["Contest"], &season = Season(act), &rounds = season["Rounds"],
       &past = contest["Past"];
  const Json ended = rounds.at(0);
  Json ranks = RankGuilds(act, Number(ended, "RoundId"));
  AwardGuilds(act, ended, ranks);
  Json result = As("HistoryAllianceActivityRank", ended);
  result["AllianceActivityRank"] = std::move(ranks);
  if (past.is_null()) past = Json::array();
  past.insert(past.begin(), std::move(result));
  if (past.size() > kRoundsRemembered) past.erase(past.size() - 1);
  for (Json& guild : act.World.State["Society"]["Guilds"]) guild["GivenInRound"] = 0;

  // Goes on to the next round. Skips the rounds that have ended while the servers did not run.
  do {
    rounds.push_back(RepeatRound(rounds.at(0), rounds.back()));
    rounds.erase(0);
  } while (Date(rounds.at(0), "EndTime") <= Now());
  Json& next = rounds.at(0);
  next["Status"] = "Ongoing";
  next["Rewards"] = List(ended, "Rewards");
  for (Json& prize : next["Rewards"]) prize["RoundId"] = next["RoundId"];
  season["EndTime"] = rounds.back()["EndTime"];
  for (Player& player : act.World.Players) {
    act.Notify(player, "ClientActivityDataReload", {{"Activities", ShowContest(act)}});
  }
}

}  // namespace

void PlanContest(Servers& servers) {
  // Guilds in worlds of older versions have GivenBefore (what was given before the round) instead of GivenInRound.
  for (Json& guild : servers.World.State["Society"]["Guilds"]) {
    if (guild.contains("GivenInRound")) continue;
    guild["GivenInRound"] = std::max(GivenTo(guild) - Number(guild, "GivenBefore"), 0);
  }
  const Json& round = servers.World.State["Contest"]["Seasons"].at(0).at("Rounds").at(0);
  servers.Plan(Date(round, "EndTime"), [](Act& act) {
    EndRound(act);
    PlanContest(act.Servers);
  });
}

void AddContestAnswers(Answers& answers) {
  answers.On("ActivityBagReq",
             [](Act& act) { act.Answer["ActivityBag"]["ActivityEvent"]["Activities"] = ShowContest(act); });
  answers.On("ActivityRankReq", [](Act& act) {
    Json rounds = AskedSeason(act)["Rounds"];
    const Json* round = Find(rounds, "RoundId", act.Asked("RoundId"));
    act.Require(round != nullptr, "ParameterError", "There is no such round");
    engine::DateTime end = Date(*round, "EndTime");
    act.Answer = {{"ActivityId", act.Asked("ActivityId")},
                  {"SeasonId", act.Asked("SeasonId")},
                  {"RoundId", act.Asked("RoundId")},
                  {"AllianceActivityRanks", RankGuilds(act, act.Asked("RoundId"))},
                  {"HiddenTime", end.AddMinutes(-kSecretMinutes)},
                  {"RedisplayTime", end}};
  });
  answers.On("HistoryActivityRankReq", [](Act& act) {
    const Json& season = AskedSeason(act);
    Json rounds = List(act.World.State["Contest"], "Past");
    // Adds made-up rounds from before this world began.
    while (rounds.size() < kRoundsBefore) {
      const Json& next = rounds.empty() ? season["Rounds"].at(0) : rounds.back();
      int round = Number(next, "RoundId") - 1;
      engine::DateTime end = Date(next, "StartTime");
      rounds.push_back({{"RoundId", round},
                        {"SeasonId", season["SeasonId"]},
                        {"StartTime", end.AddDays(-kDaysOfRound)},
                        {"EndTime", end},
                        {"AllianceActivityRank", RankGuilds(act, round)}});
    }
    act.Answer = {
        {"ActivityId", act.Asked("ActivityId")}, {"SeasonId", season["SeasonId"]}, {"AllianceActivityRanks", rounds}};
  });
}

}  // namespace sandbox
