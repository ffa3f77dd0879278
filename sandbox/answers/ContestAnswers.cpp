#include "sandbox/Answers.h"
#include "sandbox/rules/People.h"

#include <algorithm>
#include <vector>

// The contest of the guilds. answers/ActivityBagReq.json has its rounds.
namespace sandbox {
namespace {

constexpr int kRoundsBefore = 2;
constexpr double kSecretMinutes = 60;  // before a round ends

std::string ChairmanOf(Act& act, const Json& guild) {
  for (auto& [key, member] : guild["Members"].items()) {
    if (member["Grade"] == "Chairman") return Person(act.World, key)["Nickname"];
  }
  return guild.value("ChairmanName", "");
}

// What the members have given to the stores. Nobody knows how well strangers do.
int ScoreOf(const Json& guild) {
  int score = Number(guild, "Strangers") * (20 + Number(guild, "AssociationId") * 7 % 29);
  for (const Json& member : guild["Members"]) score += Number(member, "Score");
  return score;
}

// The best first. In each round before, they did somewhat better or worse.
Json RankGuilds(Act& act, int round, int roundsAgo) {
  std::vector<Json> ranks;
  for (const Json& guild : act.World.State["Society"]["Guilds"]) {
    int id = Number(guild, "AssociationId"), luck = roundsAgo == 0 ? 100 : 50 + (id * 37 + roundsAgo * 53) % 100;
    ranks.push_back({{"RoundId", round},
                     {"AssociationId", id},
                     {"AssociationName", guild["AssociationName"]},
                     {"ChairmanName", ChairmanOf(act, guild)},
                     {"TotalScore", ScoreOf(guild) * luck / 100}});
  }
  std::ranges::stable_sort(ranks, [](const Json& a, const Json& b) { return a["TotalScore"] > b["TotalScore"]; });
  for (int rank = 1; Json & each : ranks) each["Rank"] = rank++;
  return ranks;
}

// The asked season, and in it the round that runs.
Json SeasonOf(Act& act) {
  const Json contests = act.World.Read("answers/ActivityBagReq");
  for (const Json& contest : contests["ActivityBag"]["ActivityEvent"]["Activities"]) {
    if (Number(contest, "ActivityId") != act.Asked("ActivityId")) continue;
    for (const Json& season : contest["Seasons"]) {
      if (Number(season, "SeasonId") == act.Asked("SeasonId")) return season;
    }
  }
  act.Require(false, "ParameterError", "There is no such season");
  return {};
}

}  // namespace

void AddContestAnswers(Answers& answers) {
  answers.On("ActivityRankReq", [](Act& act) {
    Json rounds = SeasonOf(act)["Rounds"];
    const Json* round = Find(rounds, "RoundId", act.Asked("RoundId"));
    act.Require(round != nullptr, "ParameterError", "There is no such round");
    engine::DateTime end = Date(*round, "EndTime");
    act.Answer = {{"ActivityId", act.Asked("ActivityId")},
                  {"SeasonId", act.Asked("SeasonId")},
                  {"RoundId", act.Asked("RoundId")},
                  {"AllianceActivityRanks", RankGuilds(act, act.Asked("RoundId"), 0)},
                  {"HiddenTime", end.AddMinutes(-kSecretMinutes)},
                  {"RedisplayTime", end}};
  });
  answers.On("HistoryActivityRankReq", [](Act& act) {
    const Json season = SeasonOf(act), &first = season["Rounds"].at(0);
    Json rounds = Json::array();
    for (int ago = 1; ago <= kRoundsBefore; ago++) {
      int round = Number(first, "RoundId") - ago;
      rounds.push_back({{"RoundId", round},
                        {"SeasonId", season["SeasonId"]},
                        {"StartTime", Date(first, "StartTime").AddDays(-7 * ago)},
                        {"EndTime", Date(first, "StartTime").AddDays(-7 * (ago - 1))},
                        {"AllianceActivityRank", RankGuilds(act, round, ago)}});
    }
    act.Answer = {
        {"ActivityId", act.Asked("ActivityId")}, {"SeasonId", season["SeasonId"]}, {"AllianceActivityRanks", rounds}};
  });
}

}  // namespace sandbox
