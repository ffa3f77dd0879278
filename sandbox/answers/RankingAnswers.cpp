#include "sandbox/Answers.h"
#include "sandbox/rules/Ledger.h"
#include "sandbox/rules/People.h"
#include "sandbox/rules/Stars.h"

#include <fmt/format.h>

#include <algorithm>
#include <iterator>
#include <string>
#include <vector>

namespace sandbox {
namespace {

constexpr int kPlaces = 100;
constexpr std::int64_t kFirstStranger = 800'000;  // number of the first made-up person, who has no town here

// A ranking. Each of its turns lasts for `days`. Players have no place in the ranking for fishing.
struct Ladder {
  const char* category;
  const char* period;
  int days;
  int pointsAPlace;
  bool hasPlayers;
};
constexpr Ladder kFame{"Fame", "Daily", 7, 1, true}, kPrettiest{"Boom", "Month", 30, 1, true};
constexpr Ladder kLadders[] = {{"TownVisitor", "Daily", 1, 3, true},  {"RaftPoint", "Daily", 1, 1, true},
                               {"PondFishing", "Daily", 1, 2, false}, {"BoardOrderSupply", "Daily", 1, 1, true},
                               {"Encasement", "Month", 30, 1, true},  kPrettiest};

const Ladder& AskedLadder(Act& act) {
  for (const Ladder& ladder : kLadders) {
    if (act.Request["Category"] == ladder.category) return ladder;
  }
  act.Refuse("BadRankingRef");
}

// The current turn of a ranking. The first turn ends at the date in Operators.json, and the others follow.
// `endedBefore` is how many turns have ended.
struct Turn {
  engine::DateTime closeAt;
  int endedBefore;
  std::int64_t id;
};
Turn TurnOf(Act& act, const Ladder& ladder) {
  engine::DateTime first = Date(act.World.State["Seasons"], "RankingTurnEndAt");
  int ended = first > Now() ? 0 : static_cast<int>((Now() - first).TotalSeconds() / 86'400 / ladder.days) + 1;
  engine::DateTime closeAt = first.AddDays(ended * ladder.days);
  return {closeAt, ended, closeAt.Ticks / engine::TimeSpan::kTicksPerSecond};
}

// Returns the player's score. It is real in the rankings for fame and for the prettiest town. In the others, players
// have the score of a fixed place.
int PlayersScore(const Player& player, const Ladder& ladder) {
  constexpr int kPlace = 41;
  if (&ladder == &kFame) return Number(player.Bag["AvatarFame"], "FamePoint");
  if (ladder.category == std::string("Boom")) return Number(player.Bag, "FieldPoint");
  return (kPlaces - kPlace) * (kPlaces - kPlace) * ladder.pointsAPlace;
}

// Returns everybody in a ranking except the players. The first four are townsfolk, whose towns can be visited. In the
// ranking for fame they have their points from Society.json.
std::vector<Json> OthersIn(Act& act, const Ladder& ladder) {
  constexpr const char* kFirst[] = {"Ada", "Bram", "Cleo", "Dov", "Edda", "Finn", "Greta", "Hugo", "Ivy", "Jory"};
  constexpr const char* kLast[] = {"Alder", "Birch", "Clover", "Dale",  "Elm",
                                   "Fern",  "Grove", "Hazel",  "Ivory", "Juniper"};
  const Json known = &ladder == &kFame ? act.World.State["Society"]["FamePoints"] : Json();
  std::vector<Json> people;
  for (const char* key : {"Sorrel", "Pike", "Tansy", "Burr"}) {
    people.push_back(Person(act.World, key));
    if (known.contains(key)) people.back()["Score"] = known[key];
  }
  std::rotate(people.begin(), people.begin() + ladder.category[0] % 2, people.end());
  for (int i = static_cast<int>(people.size()); i < kPlaces; i++) {
    people.push_back({{"AvatarId", kFirstStranger + i},
                      {"Nickname", fmt::format("{} {}", kFirst[i % 10], kLast[(i / 10 + i) % 10])},
                      {"LevelPoint", 8 + i * 7 % 25}});
  }
  for (int behind = kPlaces; Json & person : people) {
    if (!person.contains("Score")) person["Score"] = behind * behind * ladder.pointsAPlace;
    behind--;
  }
  return people;
}

// Returns the ranking with the best first. It is the same for everybody who asks.
Json RecordsOf(Act& act, const Ladder& ladder) {
  std::vector<Json> people;
  for (const Player& player : act.World.Players) {
    if (!ladder.hasPlayers || !player.HasAvatar()) continue;
    people.push_back(Person(act.World, KeyOf(act.World, player)));
    people.back()["Score"] = PlayersScore(player, ladder);
  }
  std::ranges::move(OthersIn(act, ladder), std::back_inserter(people));
  std::ranges::stable_sort(people, [](const Json& a, const Json& b) { return a["Score"] > b["Score"]; });
  Json records = Json::array();
  for (int rank = 1; Json & person : people) {
    person["Rank"] = rank++;
    records.push_back(As("RankingRecord", person));
  }
  return records;
}

// Returns the look of a person in a ranking. Players and townsfolk look as everywhere else; made-up people get clothes
// by their number.
Json LookOfRanker(Act& act, std::int64_t avatarId) {
  std::string key = KeyOf(act.World, avatarId);
  Json look{{"TownId", key.empty() ? 0 : avatarId}};
  if (!key.empty()) {
    look.update(LookOf(act.World, key));
    return look;
  }
  constexpr int kHair[][3] = {{100007, 100008, 100009}, {100026, 100027, 100028}};
  constexpr int kHats[] = {0, 111001, 111002, 111003, 111004, 111005};
  auto number = static_cast<int>(avatarId % 1'000);
  int hair = kHair[number % 2][number / 2 % 3], face = 2 + number % 4, hat = kHats[number / 3 % 6];
  int suit = 110001 + number % 3;
  Json worn{hair, face, suit};
  if (hat != 0) worn.push_back(hat);
  look["Gender"] = number % 2 == 0 ? "Female" : "Male";
  look["Outfit"] = {{"HairRef", hair},
                    {"FaceRef", face},
                    {"BodyRef", suit},
                    {"HeadAccRef", hat},
                    {"BodyAccRef", 0},
                    {"HairColorRef", 1 + number % 5},
                    {"SkinColorRef", 1 + number % 3},
                    {"EquipRefList", worn}};
  return look;
}

Json RewardsOf(const Ladder& ladder) {
  if (ladder.category == std::string("Boom")) {
    return {{{"RankMin", 1}, {"RankMax", 1}, {"RankingAddGolden", 250}, {"RankingAddSliver", 400}},
            {{"RankMin", 2}, {"RankMax", 10}, {"RankingAddGolden", 150}, {"RankingAddSliver", 250}},
            {{"RankMin", 11}, {"RankMax", 100}, {"RankingAddSliver", 125}}};
  }
  auto some = [](int ref, int count) { return Json::array({{{"ItemRef", ref}, {"Count", count}}}); };
  return {{{"RankMin", 1}, {"RankMax", 1}, {"Coin", 3000}, {"Crystal", 20}, {"Equipment", some(111003, 1)}},
          {{"RankMin", 2}, {"RankMax", 2}, {"Coin", 2000}, {"Crystal", 15}, {"Furniture", some(40008, 1)}},
          {{"RankMin", 3}, {"RankMax", 3}, {"Coin", 1500}, {"Crystal", 10}, {"Stuff", some(55001, 3)}},
          {{"RankMin", 4}, {"RankMax", 10}, {"Coin", 1000}, {"Heart", 10}, {"Stuff", some(55001, 2)}},
          {{"RankMin", 11}, {"RankMax", 50}, {"Coin", 500}, {"Stuff", some(52001, 3)}},
          {{"RankMin", 51}, {"RankMax", 100}, {"Coin", 200}}};
}

Json RewardFor(const Ladder& ladder, int rank) {
  for (const Json& reward : RewardsOf(ladder)) {
    if (Number(reward, "RankMin") <= rank && rank <= Number(reward, "RankMax")) return reward;
  }
  return Json::object();
}

Json RankingOf(Act& act, const Ladder& ladder) {
  constexpr int kGoodForMinutes = 10;
  Turn turn = TurnOf(act, ladder);
  Json records = RecordsOf(act, ladder);
  Json ranking{{"TurnId", turn.id},
               {"TurnCloseAt", turn.closeAt},
               {"ExpireAt", std::min(turn.closeAt, Now().AddMinutes(kGoodForMinutes))},
               {"TopRanker", LookOfRanker(act, records[0]["AvatarId"])}};
  if (const Json* mine = Find(records, "AvatarId", act.Me.Id())) ranking["MyRecord"] = *mine;
  while (records.size() > kPlaces) records.erase(records.size() - 1);
  ranking["RecordList"] = std::move(records);
  return ranking;
}

// Returns the player's results in the last turns of the rankings.
Json ResultsFor(Act& act) {
  Json results = Json::array();
  for (const Ladder& ladder : kLadders) {
    Turn turn = TurnOf(act, ladder);
    Json records = RecordsOf(act, ladder);
    const Json* mine = Find(records, "AvatarId", act.Me.Id());
    if (turn.endedBefore == 0 || !mine) continue;
    std::int64_t lastId = turn.id - std::int64_t{ladder.days} * 86'400;
    Json& collected = act.Me.Account["RankingRewards"][ladder.category];
    collected = std::min(collected, Json(lastId));  // can be later only if the clock was ahead
    Json result{{"Period", ladder.period},
                {"Category", ladder.category},
                {"TurnId", lastId},
                {"Rank", (*mine)["Rank"]},
                {"RewardCollectState", collected == lastId ? "Collected" : "Pending"}};
    Json reward = RewardFor(ladder, (*mine)["Rank"]);
    // The reward of the ranking "Boom" is more luck, which need not be collected.
    if (!reward.empty() && ladder.category != std::string("Boom")) result["RankingReward"] = reward;
    results.push_back(result);
  }
  return results;
}

void CollectReward(Act& act) {
  const Ladder& ladder = AskedLadder(act);
  Json results = ResultsFor(act);
  const Json* result = Find(results, "Category", ladder.category);
  std::int64_t turn = act.Request.value("TurnId", std::int64_t{0});
  if (!result || (*result)["TurnId"] != turn || !result->contains("RankingReward")) act.Refuse("BadRankingRef");
  if ((*result)["RewardCollectState"] != "Pending") act.Refuse("BadRewardCollectState");
  Json gift = (*result)["RankingReward"];
  for (std::string goods : {"Equipment", "Furniture", "Stuff"}) gift[goods + "Reward"] = List(gift, goods);
  Reward(act, gift);
  act.Me.Account["RankingRewards"][ladder.category] = turn;
  act.Tell("RankingChangeRewardCollectState", {{"Period", ladder.period},
                                               {"Category", ladder.category},
                                               {"TurnId", turn},
                                               {"RewardCollectState", "Collected"}});
}

// A hall of fame. There is one for each grade, and the first is for the highest. `comments` refers to the world's
// state.
struct Hall {
  int number, grade;
  Turn turn;
  Json& comments;
};
Hall AskedHall(Act& act) {
  int number = act.Asked("HallNo");
  act.Require(number >= 1 && number <= act.Design.Constant("FameHallNoMax"), "BadHallNo",
              fmt::format("There is no hall {}", number));
  Json& comments = act.World.State["Society"]["FameHalls"][std::to_string(number)];
  if (comments.is_null()) comments = Json::array();
  return {number, act.Design.Constant("FameHallNoMax") + 1 - number, TurnOf(act, kFame), comments};
}

// Returns the hall that the request names. Refuses the request if it names another turn than the current one.
Hall AskedHallOfTurn(Act& act) {
  Hall hall = AskedHall(act);
  if (act.Request.value("TurnId", std::int64_t{0}) != hall.turn.id) act.Refuse("BadTurnId");
  return hall;
}

Json CommentsIn(Act& act, const Hall& hall) {
  return {{"ExpireAt", Now().AddSeconds(act.Design.Constant("FameHallCommentCacheTimeSec"))},
          {"CommentList", hall.comments}};
}

int GradeOf(Act& act, const Json& record) {
  const Player* player = act.World.FindPlayer(record["AvatarId"]);
  if (player) return Number(player->Bag["AvatarFame"], "FameRef");
  int grade = 1;
  while (act.Design.Find("Fame", grade + 1) && record["Score"] >= Number(act.Design.Row("Fame", grade), "UpScore")) {
    grade++;
  }
  return grade;
}

// Returns the first people of the hall's grade in the ranking. The lower halls leave room for players. In one hall, a
// member has left the game.
Json MembersOf(Act& act, const Hall& hall) {
  constexpr std::size_t kMembers = 3;
  constexpr int kOthers[] = {3, 3, 3, 1, 0}, kHallWithLost = 3;
  int others = kOthers[std::min<std::size_t>(static_cast<std::size_t>(hall.number), std::size(kOthers)) - 1];
  Json members = Json::array();
  for (Json& person : RecordsOf(act, kFame)) {
    if (members.size() == kMembers) break;
    bool isPlayer = act.World.FindPlayer(person["AvatarId"]) != nullptr;
    if (person["Score"] == 0 || GradeOf(act, person) != hall.grade || (!isPlayer && others == 0)) continue;
    if (!isPlayer) others--;
    person.update(LookOfRanker(act, person["AvatarId"]));
    person["Rank"] = members.size() + 1;
    if (hall.number == kHallWithLost && !isPlayer && others == 0) person.update({{"AvatarId", 0}, {"Nickname", ""}});
    members.push_back(As("FameHallRecord", person));
  }
  return members;
}

void TellHall(Act& act) {
  constexpr int kGoodForMinutes = 10;
  Hall hall = AskedHall(act);
  act.Answer["Hall"] = {{"TurnId", hall.turn.id},
                        {"FameRef", hall.grade},
                        {"RecordList", MembersOf(act, hall)},
                        {"ExpireAt", std::min(hall.turn.closeAt, Now().AddMinutes(kGoodForMinutes))},
                        {"Comment", CommentsIn(act, hall)}};
}

void AddComment(Act& act) {
  Hall hall = AskedHallOfTurn(act);
  std::string text = act.AskedText("Text", "FameHallCommentTextLengthMax", "BadUnicodeLength");
  if (text.empty()) act.Refuse("BadCommentText");
  Json& account = act.Me.Account;
  if (Date(account, "FameCommentAt").AddSeconds(act.Design.Constant("FameHallCommentAddCoolTimeSec")) > Now())
    act.Refuse("BadCommentAddCoolTime");
  account["FameCommentAt"] = Now();
  if (static_cast<int>(hall.comments.size()) >= act.Design.Constant("FameHallCommentMax")) hall.comments.erase(0);
  hall.comments.push_back({{"WriterId", act.Me.Id()}, {"Text", text}});
}

void TellLook(Act& act) { act.Answer["Ranker"] = LookOfRanker(act, act.Request.value("AvatarId", std::int64_t{0})); }

}  // namespace

Json LuckOfPrettyTown(Act& act) {
  if (TurnOf(act, kPrettiest).endedBefore == 0) return Json::object();
  Json records = RecordsOf(act, kPrettiest);
  const Json* mine = Find(records, "AvatarId", act.Me.Id());
  return mine ? RewardFor(kPrettiest, (*mine)["Rank"]) : Json::object();
}

// The rankings and the halls of fame. The scores of made-up people never change.
void AddRankingAnswers(Answers& answers) {
  answers.On("RankingRecordReq", [](Act& act) {
    const Ladder& ladder = AskedLadder(act);
    act.Answer["Ranking"] = RankingOf(act, ladder);
    act.Answer["Ranking"]["RankingRewardList"] = RewardsOf(ladder);
  });
  answers.On("FameRankingRecordReq", [](Act& act) { act.Answer["FameRanking"] = RankingOf(act, kFame); });
  answers.On("RankingRankerReq", TellLook);
  answers.On("FameRankingRankerReq", TellLook);
  answers.On("FameHallRecordReq", TellHall);
  answers.On("FameHallCommentReq", [](Act& act) { act.Answer["Comment"] = CommentsIn(act, AskedHallOfTurn(act)); });
  answers.On("FameHallCommentAddReq", AddComment);
  answers.On("RankingResultRecordReq", [](Act& act) { act.Answer["ResultRecordList"] = ResultsFor(act); });
  answers.On("RankingRewardCollectReq", CollectReward);
}

}  // namespace sandbox
