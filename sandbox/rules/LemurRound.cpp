/*
 * Runs rounds in which the player and rivals break gems for points. A round lives in the town's
 * LemurGame: opening it sets the miners and the time to join, and starting it adds the further
 * times and the gems. Which of these times are there, and whether they have passed, tells the
 * phase. The rivals' moves are planned as delayed calls at the start, and each looks at the game
 * afresh when its time comes.
 */
#include "sandbox/rules/LemurRound.h"

#include "sandbox/rules/People.h"

#include <algorithm>

namespace sandbox {

// Returns the gems of a round: of each kind as many as its MaxCount. They appear evenly spread, early enough to last
// for their full duration.
static Json DealGems(Act& act, int playSeconds) {
  Json gems = Json::array();
  for (auto& [kind, row] : act.Design.Rows("LemurGem")) {
    int count = Number(row, "MaxCount"), latest = std::max(playSeconds - Number(row, "DurationSec"), 0);
    for (int i = 0; i < count; i++) {
      // With 60 seconds to play, 3 gems and a duration of 10, `latest` is 50 and the gems appear
      // at 0, 25 and 50. A single gem appears at 0. GemNo goes on counting across the kinds, so it
      // is unique in the round.
      gems.push_back(
          {{"GemNo", gems.size() + 1}, {"GemRef", kind}, {"CreateOffset", latest * i / std::max(count - 1, 1)}});
    }
  }
  return gems;
}

bool IsLemurRoundOn(Act& act) {
  Json game = act.Town.value("LemurGame", Json::object());
  // A round that has not started counts as on until joining ends, a started one until the rewards
  // can be collected. A new round may therefore replace one whose rewards are still waiting.
  return Now() < Date(game, game.contains("PlayStartAt") ? "RewardStartAt" : "JoinEndAt");
}

void OpenLemurRound(Act& act) {
  Json miners = {{{"PlayerId", act.Me.Id()}, {"Nickname", act.Bag["Nickname"]}}};
  for (std::string rival : List(act.World.Operators, "Rivals")) {
    Json person = Person(act.World, rival);
    miners.push_back({{"PlayerId", person["AvatarId"]}, {"Nickname", person["Nickname"]}});
  }
  // Replaces the whole object, so that no PlayStartAt, gems or scores of the last round remain.
  act.Town["LemurGame"] = {{"JoinEndAt", Now().AddSeconds(act.Design.Constant("LemurJoinSec"))},
                           {"PlayerList", miners}};
  act.Town["LemurSchedule"] = {{"ScheduleAt", Now().AddMinutes(act.Design.Constant("LemurWaitTimeMinute"))}};
  act.Show("LemurGameChangeAdd", act.Town["LemurGame"]);
}

// Does not check the gem: the caller has to make sure that it lies there and that this miner has
// not broken it yet.
void BreakGem(Act& act, Json& miner, const Json& gem) {
  Json& game = act.Town["LemurGame"];
  int score = Number(act.Row("LemurGem", Number(gem, "GemRef")), "HitScore");
  miner["GemNoList"].push_back(gem["GemNo"]);
  miner["PlayerScore"] = Number(miner, "PlayerScore") + score;
  game["TotalScore"] = Number(game, "TotalScore") + score;
  act.Show("LemurGameChangePlayerHit", {{"TotalScore", game["TotalScore"]},
                                        {"PlayerId", miner["PlayerId"]},
                                        {"PlayerScore", miner["PlayerScore"]},
                                        {"GemNo", gem["GemNo"]}});
}

// Breaks one of the gems that lie there now and that the rival has not broken yet.
static void LetRivalBreakGem(Act& act, const Json& rival, int turn) {
  Json& game = act.Town["LemurGame"];
  Json* miner = Find(game["PlayerList"], "PlayerId", rival);
  double second = (Now() - Date(game, "PlayStartAt")).TotalSeconds();
  if (!miner || second < 0 || Now() > Date(game, "PlayEndAt")) return;
  std::vector<const Json*> lying;
  for (const Json& gem : game["GemList"]) {
    double age = second - Number(gem, "CreateOffset");
    // Each miner has a list of broken gems, so several miners can break the same gem.
    const Json& broken = List(*miner, "GemNoList");
    if (age >= 0 && age < Number(act.Row("LemurGem", Number(gem, "GemRef")), "DurationSec") &&
        std::find(broken.begin(), broken.end(), gem["GemNo"]) == broken.end())
      lying.push_back(&gem);
  }
  if (!lying.empty()) BreakGem(act, *miner, *lying[turn % lying.size()]);
}

static void LetRivalsBreakGems(Act& act, int playSeconds) {
  constexpr int kSecondsForGem = 7;
  int start = act.Design.Constant("LemurPrepareSec");
  for (int place = 0; const Json& miner : act.Town["LemurGame"]["PlayerList"]) {
    if (miner["PlayerId"] == act.Me.Id()) continue;
    // The first rival tries at 7, 14, 21 seconds and the second at 9, 18, 27, so that they seldom
    // act together.
    int pause = kSecondsForGem + 2 * place++;
    for (int second = pause; second < playSeconds; second += pause) {
      // Takes copies of the id and the turn, because the call runs long after this loop and its
      // references are gone.
      act.After(start + second, [rival = miner["PlayerId"], turn = second + place](Act& later) {
        LetRivalBreakGem(later, rival, turn);
      });
    }
  }
}

void StartLemurRound(Act& act) {
  constexpr int kMinutesToCollect = 10;
  int playSeconds = act.Design.Constant("LemurPlaySec");
  engine::DateTime start = Now().AddSeconds(act.Design.Constant("LemurPrepareSec"));
  engine::DateTime counted = start.AddSeconds(playSeconds + act.Design.Constant("LemurResultWaitSec"));
  Json& game = act.Town["LemurGame"];
  game["PlayStartAt"] = start;
  game["PlayEndAt"] = start.AddSeconds(playSeconds);
  game["RewardStartAt"] = counted;
  game["RewardEndAt"] = counted.AddMinutes(kMinutesToCollect);
  game["GemList"] = DealGems(act, playSeconds);
  act.Show("LemurGameChangeStart", game);
  // Comes after the times and gems are set. The calls read them later and do nothing outside the
  // time to play.
  LetRivalsBreakGems(act, playSeconds);
}

void PlanLemurRound(Act& act) {
  int seconds = Number(act.World.Operators, "LemurRoundAfter");
  if (seconds <= 0 || !act.IsAtHome() || IsLemurRoundOn(act)) return;
  act.After(seconds, [](Act& later) {
    // Asked again, because a round may have been opened during the wait, and opening another would
    // wipe it out.
    if (IsLemurRoundOn(later)) return;
    OpenLemurRound(later);
    StartLemurRound(later);
  });
}

}  // namespace sandbox
