#include "sandbox/rules/LemurRound.h"

#include <algorithm>

namespace sandbox {

// Of each kind as many as there may be, evenly spread over the time in which they can still last their while.
static Json DealGems(Act& act, int playSeconds) {
  Json gems = Json::array();
  for (auto& [kind, row] : act.Design.Rows("LemurGem")) {
    int count = Number(row, "MaxCount"), latest = std::max(playSeconds - Number(row, "DurationSec"), 0);
    for (int i = 0; i < count; i++) {
      gems.push_back(
          {{"GemNo", gems.size() + 1}, {"GemRef", kind}, {"CreateOffset", latest * i / std::max(count - 1, 1)}});
    }
  }
  return gems;
}

bool IsLemurRoundOn(Act& act) {
  Json game = act.Town.value("LemurGame", Json::object());
  return Now() < Date(game, game.contains("PlayStartAt") ? "RewardStartAt" : "JoinEndAt");
}

void OpenLemurRound(Act& act) {
  Json host = {{"PlayerId", act.Me.Id()}, {"Nickname", act.Bag["Nickname"]}};
  act.Town["LemurGame"] = {{"JoinEndAt", Now().AddSeconds(act.Design.Constant("LemurJoinSec"))},
                           {"PlayerList", Json::array({host})}};
  act.Town["LemurSchedule"] = {{"ScheduleAt", Now().AddMinutes(act.Design.Constant("LemurWaitTimeMinute"))}};
  act.Show("LemurGameChangeAdd", act.Town["LemurGame"]);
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
}

void PlanLemurRound(Act& act) {
  int seconds = Number(act.World.Operators, "LemurRoundAfter");
  if (seconds <= 0 || !act.IsAtHome() || IsLemurRoundOn(act)) return;
  act.After(seconds, [](Act& later) {
    if (IsLemurRoundOn(later)) return;
    OpenLemurRound(later);
    StartLemurRound(later);
  });
}

}  // namespace sandbox
