#pragma once

#include "sandbox/Act.h"

// The fishing contest of the town where the player is.
namespace sandbox {

// The pond has one sort of carp.
constexpr int kPondCarp = 4, kSmallestCarp = 400, kLargestCarp = 2400;

// The last one of that town, if there was any.
Json ContestOf(const Json& town);
bool IsPondContestOn(Act& act);

// Whoever fishes has an AvatarId and a Nickname.
Json PlayerAtPond(Act& act);
Json NewAngler(const Json& person);
Json& AddAngler(Act& act, const Json& person);
int WeightOf(const Json& angler);
int RewardForPlace(Act& act, int rank, const std::string& column);
// It counts if it is one of the best three. Who has not joined does so with it.
void LandCarp(Act& act, const Json& person, int size);
// Those whom the operators name as rivals have a bite now and then, until the contest closes.
void LetRivalsFish(Act& act);

}  // namespace sandbox
