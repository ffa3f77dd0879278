#pragma once

#include "sandbox/Act.h"

// The fishing contest of the town where the player is.
namespace sandbox {

// The pond's only kind of carp, and its sizes in grams.
constexpr int kPondCarp = 4, kSmallestCarp = 400, kLargestCarp = 2400;

// Returns the latest contest of that town, or an empty object if there was none.
Json ContestOf(const Json& town);
bool IsPondContestOn(Act& act);

// Returns the player's AvatarId and Nickname. `person` has these two fields in the functions below.
Json PlayerAtPond(Act& act);
Json NewAngler(const Json& person);
Json& AddAngler(Act& act, const Json& person);
int WeightOf(const Json& angler);
int RewardForPlace(Act& act, int rank, const std::string& column);
// Counts the carp if it is one of this person's best three. Somebody who has not joined the contest joins it with the
// carp.
void LandCarp(Act& act, const Json& person, int size);
// Lets the rivals that Operators.json names catch a carp now and then, until the contest closes.
void LetRivalsFish(Act& act);

}  // namespace sandbox
