/*
 * Runs the fishing contests that players hold at the ponds of their towns. A contest is a JSON
 * object in its host's town, with three dates and a list of anglers, and the handlers tell its
 * phase by comparing the dates with the present. It is opened, joined and fished in until it
 * closes, and then each ranked angler can collect one reward until that expires. Entry tokens and
 * fishing grades belong to the player's bag and outlast a contest.
 */
#include "sandbox/Answers.h"
#include "sandbox/rules/Deeds.h"
#include "sandbox/rules/Ledger.h"
#include "sandbox/rules/Luck.h"
#include "sandbox/rules/People.h"
#include "sandbox/rules/PondContest.h"

#include <algorithm>

namespace sandbox {

namespace {

Json& RunningContest(Act& act) {
  if (!IsPondContestOn(act)) act.Refuse("NotOpened");
  return act.Town["PondFishingContest"];
}

// The waiting time and the reward's expiry both count from the closing. With 30 minutes of play,
// 60 of waiting and 120 for rewards, a contest opened at 12:00 closes at 12:30, the next may open
// from 13:30, and rewards last until 14:30. The host is its first angler.
Json NewContest(Act& act, const Json& host) {
  engine::DateTime closes = Now().AddMinutes(act.Design.Constant("PondFishingPlayTimeMinute"));
  return {{"WillCloseAt", closes},
          {"WillNextOpenAt", closes.AddMinutes(act.Design.Constant("PondFishingWaitTimeMinute"))},
          {"WillRewardExpireAt", closes.AddMinutes(act.Design.Constant("PondFishingRewardExpireMinute"))},
          {"PlayerList", Json::array({NewAngler(host)})}};
}

// Returns the player's entry in the town's contest, or nullptr if it has no reward to collect. Refuses the request if
// the contest has not ended.
Json* AnglerToReward(Act& act, Json& town) {
  Json contest = ContestOf(town);
  if (Now() < Date(contest, "WillCloseAt")) act.Refuse("NotClosed");
  if (Now() >= Date(contest, "WillRewardExpireAt")) return nullptr;
  // Searches the town itself and not the local contest, because the caller marks the reward as
  // collected through this pointer, and the local variable ends with the function.
  Json* angler = Find(town["PondFishingContest"]["PlayerList"], "PlayerId", act.Me.Id());
  // An entry without a rank or with a reward already collected counts as nothing to collect.
  return angler && Number(*angler, "Rank") > 0 && !angler->value("Rewarded", false) ? angler : nullptr;
}

// Called when the player looks for other players' contests. If no person has ever played the neighbour, he opens a new
// contest when it is time. He waits for up to an hour if that would delete a reward of the player's.
void LetNeighbourOpenContest(Act& act) {
  Player& neighbour = NeighbourOf(act);
  engine::DateTime opensAt = Date(ContestOf(neighbour.Town), "WillNextOpenAt");
  if (HasPerson(neighbour) || Now() < opensAt) return;
  // If the next contest may open at 12:00 and the player has a reward left, the neighbour waits
  // until 13:00 at the latest. The new contest replaces the old one with its list of anglers, and
  // any reward in it is gone.
  if (Now() < opensAt.AddMinutes(60) && AnglerToReward(act, neighbour.Town)) return;
  neighbour.Town["PondFishingContest"] = NewContest(act, Person(act.World, KeyOf(act.World, neighbour)));
}

void EndPlayAtPond(Act& act) {
  Json& contest = RunningContest(act);
  // The ticket is used up whatever the result, so this comes before the return for a miss. A
  // TicketRef of 0 means that none was used.
  if (act.Asked("TicketRef") != 0) Take(act, Goods::Ticket, act.Asked("TicketRef"), 1);
  if (act.Request.value("PlayResult", "Miss") != "Catch") return;
  int size = act.Asked("FishSize");
  // The client reports the catch, so its kind and size must lie within what
  // PondFishingPlayBeginReq can hand out.
  act.Require(act.Asked("FishRef") == kPondCarp && size >= kSmallestCarp && size <= kLargestCarp, "BadPlayFish",
              "No such fish was hooked");
  // A visitor must have joined to land a fish, while a player at home needs no entry of their own.
  if (!Find(contest["PlayerList"], "PlayerId", act.Me.Id()) && !act.IsAtHome()) act.Refuse("NotJoined");
  LandCarp(act, PlayerAtPond(act), size);
}

void BuyPondToken(Act& act) {
  Json& tokens = act.Bag["AvatarPondFishing"];
  int minutes = act.Design.Constant("PondFishingTokenCoolTimeMinute");
  engine::DateTime since = Date(tokens, "TokenLastUpdateAt");
  // Counts the tokens that have grown back since the last update. The limit of 1000 keeps the
  // conversion to int in range if that date is very old or was never set.
  int grown = static_cast<int>(std::min((Now() - since).TotalMinutes() / minutes, 1000.0));
  int count = Number(tokens, "TokenCount") + grown;
  if (count >= act.Design.Constant("PondFishingTokenCountMax")) act.Refuse("BadTokenCount");
  // Only the rest of the current wait is paid for. With 30 minutes per token and an update 70
  // minutes ago, two have grown and the third is due at 90 minutes, so 20 minutes are skipped. If
  // one token was stored, the player then has four and the wait starts afresh.
  PayToSkip(act, "PondFishingTokenTime", since.AddMinutes((grown + 1) * minutes));
  tokens = {{"TokenCount", count + 1}, {"TokenLastUpdateAt", Now()}};
  act.Tell("PondFishingChangeToken", tokens);
}

}  // namespace

void AddPondContestAnswers(Answers& answers) {
  answers.On("PondFishingContestPaperReq", [](Act& act) {
    // Comes before the search, so that a contest the neighbour opens now is already on the list.
    LetNeighbourOpenContest(act);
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
    act.Town["PondFishingContest"] = NewContest(act, PlayerAtPond(act));
    act.Show("PondFishingContestChangeAdd", act.Town["PondFishingContest"]);
    CountDeed(act, "PondFishingContestOpen", 0);
    // The host joins by opening, since NewContest has entered them, so both deeds count.
    CountDeed(act, "PondFishingContestJoin", 0);
    LetRivalsFish(act);
  });

  answers.On("PondFishingContestJoinReq", [](Act& act) {
    Json& contest = RunningContest(act);
    if (Find(contest["PlayerList"], "PlayerId", act.Me.Id())) act.Refuse("AlreadyJoined");
    if (std::ssize(contest["PlayerList"]) >= act.Design.Constant("PondFishingPlayerCountMax"))
      act.Refuse("OverflowPlayer");
    // A token is used only after the checks for a second entry and for a full contest, so neither
    // refusal costs one.
    UseRefilling(act, act.Bag["AvatarPondFishing"], "Token", act.Design.Constant("PondFishingTokenCountMax"),
                 act.Design.Constant("PondFishingTokenCoolTimeMinute"));
    act.Tell("PondFishingChangeToken", act.Bag["AvatarPondFishing"]);
    AddAngler(act, PlayerAtPond(act));
    CountDeed(act, "PondFishingContestJoin", 0);
  });

  // The player's first fish in a contest has the largest size. After that the size is random.
  answers.On("PondFishingPlayBeginReq", [](Act& act) {
    const Json* angler = Find(RunningContest(act)["PlayerList"], "PlayerId", act.Me.Id());
    bool isFirst = !angler || WeightOf(*angler) == 0;
    act.Answer = {{"FishRef", kPondCarp},
                  {"FishSize", isFirst ? kLargestCarp : DrawBetween(act, kSmallestCarp, kLargestCarp)}};
  });
  answers.On("PondFishingPlayEndReq", EndPlayAtPond);

  // A player without a reward gets an empty answer here, while collecting is refused in that case.
  answers.On("PondFishingContestRewardInfoReq", [](Act& act) {
    const Json* angler = AnglerToReward(act, act.Town);
    if (!angler) return;
    int rank = Number(*angler, "Rank");
    act.Answer["Reward"] = {{"Rank", rank},
                            {"RewardFame", Number(*angler, "RewardFame")},
                            {"RewardExp", RewardForPlace(act, rank, "RewardExp")}};
  });

  answers.On("PondFishingContestRewardCollectReq", [](Act& act) {
    Json* angler = AnglerToReward(act, act.Town);
    if (!angler) act.Refuse("BadReward");
    (*angler)["Rewarded"] = true;
    // The entry is marked as rewarded above, and from then on AnglerToReward no longer returns it.
    GainFame(act, Number(*angler, "RewardFame"));
    GainExp(act, RewardForPlace(act, Number(*angler, "Rank"), "RewardExp"));
  });

  answers.On("PondFishingTokenAddNowReq", BuyPondToken);

  // Gives the player a ticket for each step of the grades that was reached and not rewarded yet.
  answers.On("FishingGradeRewardCollectReq", [](Act& act) {
    Json& angler = act.Bag["AvatarFishingGrade"];
    // A missing grade counts as the first. If nothing was rewarded yet, rewarded is 0 and nothing
    // is subtracted below.
    int grade = std::max(Number(angler, "Grade"), 1), rewarded = Number(angler, "RewardGrade");
    bool hasTickets = false;
    for (auto& [number, row] : act.Design.Rows("FishingGrade")) {
      int step = Number(row, "RewardValue"), size = Number(row, "GoalValue");
      if (number < rewarded || number > grade) continue;
      if (number == grade) size = std::min(size, Number(angler, "Size"));
      // Counts the full steps up to size, less those rewarded before. Say grade 1 has goal 50 and
      // step 10, grade 2 goal 100 and step 20, and size 25 was rewarded in grade 1. At grade 2
      // with size 70, grade 1 gives 5 - 2 = 3 tickets and grade 2 gives 70 / 20 = 3. Asking again
      // at that size gives none.
      int tickets = size / step - (number == rewarded ? Number(angler, "RewardSize") / step : 0);
      if (tickets <= 0) continue;
      hasTickets = true;
      Give(act, Goods::Ticket, Number(row, "TicketRef"), tickets);
    }
    if (!hasTickets) act.Refuse("BadReward");
    // These two mark how far rewards have gone, so they change only after the loop has used the
    // old values.
    angler["RewardGrade"] = grade;
    angler["RewardSize"] = Number(angler, "Size");
    act.Tell("AvatarFishingChangeRewardGrade", angler);
  });
}

}  // namespace sandbox
