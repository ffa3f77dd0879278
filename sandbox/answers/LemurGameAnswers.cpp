/*
 * Runs a timed round in which players join, break gems for points and then collect tickets and
 * fame. The round is kept in the town's LemurGame, and its dates split it into joining, playing
 * and rewarding; LemurGameBetween checks them before a request touches the record. Both requests
 * about the result go through CountLemurGame, which works out the ranks anew each time, so neither
 * has to come first for the ranks to exist.
 */
#include "sandbox/Answers.h"
#include "sandbox/rules/Ledger.h"
#include "sandbox/rules/LemurRound.h"

#include <algorithm>

namespace sandbox {

namespace {

// Returns the game. Refuses the request if the time is not between the game's dates `from` and `until`.
Json& LemurGameBetween(Act& act, const std::string& from, const std::string& until) {
  // Checks the dates on a copy, so that a request in a town without a game does not leave an empty
  // record behind. The first date is included and the last is not.
  Json game = act.Town.value("LemurGame", Json::object());
  if (Now() < Date(game, from) || Now() >= Date(game, until)) act.Refuse("BadState");
  return act.Town["LemurGame"];
}

Json& JoinableLemurGame(Act& act) {
  Json& game = LemurGameBetween(act, "", "JoinEndAt");
  // Once the game has a PlayStartAt, nobody can join, send a notice or start it again, even if
  // JoinEndAt is still ahead.
  if (game.contains("PlayStartAt")) act.Refuse("BadState");
  return game;
}

// The reference points into the player list. Get it after CountLemurGame has sorted the list,
// because sorting moves the players to other places.
Json& MinerOf(Act& act, Json& game) {
  Json* miner = Find(game["PlayerList"], "PlayerId", act.Me.Id());
  if (!miner) act.Refuse("NotJoined");
  return *miner;
}

void HitGem(Act& act) {
  // A hit that was made in time may arrive a moment late.
  int grace = act.Design.Constant("LemurGemHitWaitSec");
  Json& game = LemurGameBetween(act, "PlayStartAt", "RewardStartAt");
  Json& miner = MinerOf(act, game);
  const Json* gem = Find(game["GemList"], "GemNo", act.Asked("GemNo"));
  act.Require(gem, "BedGemNo", "There is no such gem");
  const Json& kind = act.Row("LemurGem", Number(*gem, "GemRef"));
  // Age is counted from the gem's own appearance. With an offset of 10, a duration of 3 and a
  // grace of 2, a hit 14 seconds into play has age 4 and counts, while one at 16 seconds has age 6
  // and is refused.
  double age = (Now() - Date(game, "PlayStartAt")).TotalSeconds() - Number(*gem, "CreateOffset");
  if (age < 0 || age > Number(kind, "DurationSec") + grace) act.Refuse("BadGemTime");
  // The list belongs to this player, so a gem that somebody else has broken can still be hit.
  const Json& broken = List(miner, "GemNoList");
  if (std::count(broken.begin(), broken.end(), act.Asked("GemNo"))) act.Refuse("AlreadyHit");

  BreakGem(act, miner, *gem);
}

// Ranks the players of the game and returns it. Everybody who has scored gets tickets for the total score, and fame for
// their own rank.
Json& CountLemurGame(Act& act) {
  Json& game = LemurGameBetween(act, "RewardStartAt", "RewardEndAt");
  Json& miners = game["PlayerList"];
  // A stable sort keeps players with equal scores in the same order, so their ranks do not change
  // when the count is repeated.
  std::ranges::stable_sort(miners.get_ref<Json::array_t&>(), [](const Json& a, const Json& b) {
    return Number(a, "PlayerScore") > Number(b, "PlayerScore");
  });
  for (int rank = 1; Json & miner : miners) {
    // The list runs from high to low, so everybody from here on has no score either and stays
    // without a rank.
    if (Number(miner, "PlayerScore") == 0) break;
    for (auto& [key, row] : act.Design.Rows("LemurScoreReward")) {
      // Each row that the total reaches overwrites the one before. With rows for 100 and 200
      // points and a total of 250, the ticket of the second remains, provided that the rows rise
      // in score.
      if (Number(game, "TotalScore") >= Number(row, "Score")) miner["ScoreRewardTicket"] = row["Ticket"];
    }
    if (const Json* row = act.Design.Find("LemurRankReward", rank))
      miner["RankRewardFame"] = Number(*row, "RewardFame");
    // Equal scores still get different ranks.
    miner["Rank"] = rank++;
  }
  if (MinerOf(act, game).value("Rewarded", false)) act.Refuse("AlreadyRewarded");
  return game;
}

}  // namespace

void AddLemurGameAnswers(Answers& answers) {
  answers.On("LemurGameAddReq", [](Act& act) {
    if (IsLemurRoundOn(act)) act.Refuse("BadState");
    if (Now() < Date(act.Home()["LemurSchedule"], "ScheduleAt")) act.Refuse("BadSchedule");
    OpenLemurRound(act);
    act.Answer["LemurSchedule"] = act.Town["LemurSchedule"];
  });

  answers.On("LemurGamePlayerJoinReq", [](Act& act) {
    Json& miners = JoinableLemurGame(act)["PlayerList"];
    if (Find(miners, "PlayerId", act.Me.Id())) act.Refuse("AlreadyJoined");
    if (std::ssize(miners) >= act.Design.Constant("LemurPlayerMax")) act.Refuse("OverflowPlayer");
    UseToken(act, "Lemur");
    miners.push_back({{"PlayerId", act.Me.Id()}, {"Nickname", act.Bag["Nickname"]}});
    act.Show("LemurGameChangePlayerJoin", miners.back());
  });

  answers.On("LemurGameNoticeSendReq", [](Act& act) {
    act.Home();
    Json& game = JoinableLemurGame(act);
    if (Now() < Date(game, "NoticeSendStartAt")) act.Refuse("BadSendCoolTime");
    game["NoticeSendStartAt"] = Now().AddSeconds(act.Design.Constant("LemurChatSendCoolTimeSec"));
    act.Show("LemurGameChangeNotice",
             {{"SenderId", act.Me.Id()}, {"LevelPoint", act.Level()}, {"Nickname", act.Bag["Nickname"]}});
    act.Tell("LemurGameChangeNoticeSendAt", game);
  });

  answers.On("LemurGameStartReq", [](Act& act) {
    act.Home();
    if (std::ssize(JoinableLemurGame(act)["PlayerList"]) < act.Design.Constant("LemurPlayerMin"))
      act.Refuse("UnderflowPlayer");
    StartLemurRound(act);
  });

  answers.On("LemurGamePlayerHitReq", HitGem);

  answers.On("LemurGameResultInfoReq", [](Act& act) {
    Json& game = CountLemurGame(act);
    // A player without a reward is told so only once.
    if (Json& miner = MinerOf(act, game); Number(miner, "Rank") == 0) miner["Rewarded"] = true;
    act.Answer["LemurGameResultInfo"] = {{"TotalScore", Number(game, "TotalScore")},
                                         {"PlayerList", game["PlayerList"]}};
  });

  answers.On("LemurGameRewardCollectReq", [](Act& act) {
    Json& miner = MinerOf(act, CountLemurGame(act));
    miner["Rewarded"] = true;
    GainFame(act, Number(miner, "RankRewardFame"));
    // The ticket is missing if the total reached no row of the score table.
    if (auto ticket = miner.find("ScoreRewardTicket"); ticket != miner.end())
      Give(act, Goods::Ticket, Number(*ticket, "ItemRef"), Number(*ticket, "Count"));
  });
}

}  // namespace sandbox
