#include "sandbox/Answers.h"
#include "sandbox/rules/Deeds.h"
#include "sandbox/rules/Ledger.h"

#include <algorithm>

namespace sandbox {

namespace {

// The pond has one sort of carp.
constexpr int kPondCarp = 4, kSmallestCarp = 400, kLargestCarp = 2400;

Json ContestOf(const Json& town) { return town.value("PondFishingContest", Json::object()); }

Json& RunningContest(Act& act) {
  if (Date(ContestOf(act.Town), "WillCloseAt") <= Now()) act.Refuse("NotOpened");
  return act.Town["PondFishingContest"];
}

Json NewAngler(Act& act) {
  return {{"PlayerId", act.Me.Id()}, {"Nickname", act.Bag["Nickname"]}, {"FishSizeList", {0, 0, 0}}};
}

Json& AddAngler(Act& act, Json& contest) {
  contest["PlayerList"].push_back(NewAngler(act));
  act.Show("PondFishingContestChangePlayerJoin", contest["PlayerList"].back());
  return contest["PlayerList"].back();
}

int WeightOf(const Json& angler) {
  int grams = 0;
  for (int size : List(angler, "FishSizeList")) grams += size;
  return grams;
}

int RewardForPlace(Act& act, int rank, const std::string& column) {
  const Json* row = act.Design.Find("PondFishingReward", rank);
  return row ? Number(*row, column) : 0;
}

void RankAnglers(Act& act, Json& anglers) {
  std::ranges::stable_sort(anglers.get_ref<Json::array_t&>(),
                           [](const Json& a, const Json& b) { return WeightOf(a) > WeightOf(b); });
  for (int rank = 0; Json & angler : anglers) {
    if (WeightOf(angler) == 0 || Number(angler, "Rank") == ++rank) continue;
    angler["Rank"] = rank;
    angler["RewardFame"] = RewardForPlace(act, rank, "RewardFame");
    act.Show("PondFishingContestChangePlayerRank", angler);
  }
}

void EndPlayAtPond(Act& act) {
  Json& contest = RunningContest(act);
  if (act.Asked("TicketRef") != 0) Take(act, Goods::Ticket, act.Asked("TicketRef"), 1);
  if (act.Request.value("PlayResult", "Miss") != "Catch") return;
  int size = act.Asked("FishSize");
  act.Require(act.Asked("FishRef") == kPondCarp && size >= kSmallestCarp && size <= kLargestCarp, "BadPlayFish",
              "No such fish was hooked");
  Json* angler = Find(contest["PlayerList"], "PlayerId", act.Me.Id());
  if (!angler && !act.IsAtHome()) act.Refuse("NotJoined");
  Json& best = (angler ? *angler : AddAngler(act, contest))["FishSizeList"];
  while (best.size() < 3) best.push_back(0);
  Json& smallest = *std::min_element(best.begin(), best.end());
  if (smallest >= size) return;
  smallest = size;
  act.Show("PondFishingContestChangePlayerRecord",
           {{"PlayerId", act.Me.Id()}, {"FishRef", kPondCarp}, {"FishSize", size}});
  RankAnglers(act, contest["PlayerList"]);
}

// Nothing when there is no reward for the player, or no longer.
Json* AnglerToReward(Act& act) {
  Json contest = ContestOf(act.Town);
  if (Now() < Date(contest, "WillCloseAt")) act.Refuse("NotClosed");
  if (Now() >= Date(contest, "WillRewardExpireAt")) return nullptr;
  Json* angler = Find(act.Town["PondFishingContest"]["PlayerList"], "PlayerId", act.Me.Id());
  return angler && Number(*angler, "Rank") > 0 && !angler->value("Rewarded", false) ? angler : nullptr;
}

void BuyPondToken(Act& act) {
  Json& tokens = act.Bag["AvatarPondFishing"];
  int minutes = act.Design.Constant("PondFishingTokenCoolTimeMinute");
  engine::DateTime since = Date(tokens, "TokenLastUpdateAt");
  int grown = static_cast<int>(std::min((Now() - since).TotalMinutes() / minutes, 1000.0));
  int count = Number(tokens, "TokenCount") + grown;
  if (count >= act.Design.Constant("PondFishingTokenCountMax")) act.Refuse("BadTokenCount");
  PayToSkip(act, "PondFishingTokenTime", since.AddMinutes((grown + 1) * minutes));
  tokens = {{"TokenCount", count + 1}, {"TokenLastUpdateAt", Now()}};
  act.Tell("PondFishingChangeToken", tokens);
}

}  // namespace

void AddPondContestAnswers(Answers& answers) {
  answers.On("PondFishingContestPaperReq", [](Act& act) {
    for (Player& host : act.World.Players) {
      engine::DateTime closes = Date(ContestOf(host.Town), "WillCloseAt");
      if (host.Id() == act.Me.Id() || closes <= Now()) continue;
      act.Answer["PaperItemList"].push_back({{"TownId", host.Id()},
                                             {"WillCloseAt", closes},
                                             {"Nickname", host.Bag["Nickname"]},
                                             {"LevelPoint", Number(host.Bag["AvatarLevel"], "Level")}});
    }
    act.Answer["PaperExpireAt"] = Now().AddSeconds(act.Design.Constant("PondFishingPaperCoolTimeSec"));
  });

  answers.On("PondFishingContestOpenReq", [](Act& act) {
    Json last = ContestOf(act.Home());
    if (Now() < Date(last, "WillCloseAt")) act.Refuse("AlreadyOpened");
    if (Now() < Date(last, "WillNextOpenAt")) act.Refuse("Waiting");
    engine::DateTime closes = Now().AddMinutes(act.Design.Constant("PondFishingPlayTimeMinute"));
    act.Town["PondFishingContest"] = {
        {"WillCloseAt", closes},
        {"WillNextOpenAt", closes.AddMinutes(act.Design.Constant("PondFishingWaitTimeMinute"))},
        {"WillRewardExpireAt", closes.AddMinutes(act.Design.Constant("PondFishingRewardExpireMinute"))},
        {"PlayerList", Json::array({NewAngler(act)})}};
    act.Show("PondFishingContestChangeAdd", act.Town["PondFishingContest"]);
    CountDeed(act, "PondFishingContestOpen", 0);
  });

  answers.On("PondFishingContestJoinReq", [](Act& act) {
    Json& contest = RunningContest(act);
    if (Find(contest["PlayerList"], "PlayerId", act.Me.Id())) act.Refuse("AlreadyJoined");
    if (std::ssize(contest["PlayerList"]) >= act.Design.Constant("PondFishingPlayerCountMax"))
      act.Refuse("OverflowPlayer");
    UseRefilling(act, act.Bag["AvatarPondFishing"], "Token", act.Design.Constant("PondFishingTokenCountMax"),
                 act.Design.Constant("PondFishingTokenCoolTimeMinute"));
    act.Tell("PondFishingChangeToken", act.Bag["AvatarPondFishing"]);
    AddAngler(act, contest);
    CountDeed(act, "PondFishingContestJoin", 0);
  });

  // The first to bite is the largest; after that the clock decides.
  answers.On("PondFishingPlayBeginReq", [](Act& act) {
    const Json* angler = Find(RunningContest(act)["PlayerList"], "PlayerId", act.Me.Id());
    std::int64_t luck = angler && WeightOf(*angler) > 0 ? Now().Ticks / 100000 : 0;
    act.Answer = {{"FishRef", kPondCarp}, {"FishSize", kLargestCarp - luck % (kLargestCarp - kSmallestCarp)}};
  });
  answers.On("PondFishingPlayEndReq", EndPlayAtPond);

  answers.On("PondFishingContestRewardInfoReq", [](Act& act) {
    const Json* angler = AnglerToReward(act);
    if (!angler) return;
    int rank = Number(*angler, "Rank");
    act.Answer["Reward"] = {{"Rank", rank},
                            {"RewardFame", Number(*angler, "RewardFame")},
                            {"RewardExp", RewardForPlace(act, rank, "RewardExp")}};
  });

  answers.On("PondFishingContestRewardCollectReq", [](Act& act) {
    Json* angler = AnglerToReward(act);
    if (!angler) act.Refuse("BadReward");
    (*angler)["Rewarded"] = true;
    GainFame(act, Number(*angler, "RewardFame"));
    GainExp(act, RewardForPlace(act, Number(*angler, "Rank"), "RewardExp"));
  });

  answers.On("PondFishingTokenAddNowReq", BuyPondToken);

  // One ticket for each grade that the angler has left behind.
  answers.On("FishingGradeRewardCollectReq", [](Act& act) {
    Json& angler = act.Bag["AvatarFishingGrade"];
    int grade = Number(angler, "RewardGrade") + 1;
    if (grade >= Number(angler, "Grade")) act.Refuse("BadReward");
    angler["RewardGrade"] = grade;
    act.Tell("AvatarFishingChangeRewardGrade", angler);
    Give(act, Goods::Ticket, Number(act.Row("FishingGrade", grade), "TicketRef"), 1);
  });
}

}  // namespace sandbox
