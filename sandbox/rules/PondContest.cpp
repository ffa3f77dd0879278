/*
 * Keeps the contest's list of anglers, each with their three heaviest carp, and ranks them by the
 * sum. Carp of the player and of the rivals both go through LandCarp(), which adds the angler if
 * need be, records the carp and has everybody ranked again. The rivals fish through delayed acts
 * that start one another until the contest has closed.
 */
#include "sandbox/rules/PondContest.h"

#include "sandbox/rules/Luck.h"
#include "sandbox/rules/People.h"

#include <algorithm>

namespace sandbox {

Json ContestOf(const Json& town) { return town.value("PondFishingContest", Json::object()); }

bool IsPondContestOn(Act& act) { return Date(ContestOf(act.Town), "WillCloseAt") > Now(); }

Json PlayerAtPond(Act& act) { return {{"AvatarId", act.Me.Id()}, {"Nickname", act.Bag["Nickname"]}}; }

Json NewAngler(const Json& person) {
  // The zeros are empty places that any carp can replace, and they add nothing to the weight.
  return {{"PlayerId", person["AvatarId"]}, {"Nickname", person["Nickname"]}, {"FishSizeList", {0, 0, 0}}};
}

Json& AddAngler(Act& act, const Json& person) {
  Json& anglers = act.Town["PondFishingContest"]["PlayerList"];
  anglers.push_back(NewAngler(person));
  act.Show("PondFishingContestChangePlayerJoin", anglers.back());
  return anglers.back();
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

static void RankAnglers(Act& act, Json& anglers) {
  // The sort is stable, so of two anglers with equal weight the one who was ahead stays ahead.
  std::ranges::stable_sort(anglers.get_ref<Json::array_t&>(),
                           [](const Json& a, const Json& b) { return WeightOf(a) > WeightOf(b); });
  for (int rank = 0; Json & angler : anglers) {
    // Anglers without a carp are last after the sort and get no rank. Weights of 3000, 2100 and 0
    // give ranks 1 and 2, and the third angler is left alone. Those whose rank is the same as
    // before are not announced again.
    if (WeightOf(angler) == 0 || Number(angler, "Rank") == ++rank) continue;
    angler["Rank"] = rank;
    angler["RewardFame"] = RewardForPlace(act, rank, "RewardFame");
    act.Show("PondFishingContestChangePlayerRank", angler);
  }
}

void LandCarp(Act& act, const Json& person, int size) {
  Json& anglers = act.Town["PondFishingContest"]["PlayerList"];
  Json* angler = Find(anglers, "PlayerId", person["AvatarId"]);
  Json& best = (angler ? *angler : AddAngler(act, person))["FishSizeList"];
  while (best.size() < 3) best.push_back(0);
  // With 900, 1200 and 700, a carp of 800 replaces the 700, while another one of 700 changes
  // nothing and is not announced.
  Json& smallest = *std::min_element(best.begin(), best.end());
  if (smallest >= size) return;
  smallest = size;
  act.Show("PondFishingContestChangePlayerRecord",
           {{"PlayerId", person["AvatarId"]}, {"FishRef", kPondCarp}, {"FishSize", size}});
  RankAnglers(act, anglers);
}

// Lets the rival catch a carp every `seconds`. The largest ones are left to the player.
static void FishOn(Act& act, const std::string& rival, int seconds) {
  constexpr int kLargestOfRivals = 1600;
  act.After(seconds, [=](Act& later) {
    // Returning here starts no further act, which ends this rival's fishing.
    if (!IsPondContestOn(later)) return;
    LandCarp(later, Person(later.World, rival), DrawBetween(later, kSmallestCarp, kLargestOfRivals - 1));
    FishOn(later, rival, seconds);
  });
}

void LetRivalsFish(Act& act) {
  int seconds = 20;
  // The first rival fishes every 27 seconds, the second every 34, the third every 41, so they do
  // not all land their carp together.
  for (std::string rival : List(act.World.Operators, "Rivals")) FishOn(act, rival, seconds += 7);
}

}  // namespace sandbox
