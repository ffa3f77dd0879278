#pragma once

#include "sandbox/Act.h"

namespace sandbox {

constexpr int kGoldenSeed = 50102;
constexpr int kCopperStar = 50200, kSilverStar = 50201, kGoldStar = 50203;

// Whether the crop is a star seed other than the golden one. Stardust works on these seeds, and hurrying them is free.
// The golden seed depends only on the weather.
bool IsPlainStarSeed(Act& act, int crop);

// Returns what the star seed on that plot can become, as rows with ArticleID and Probability. If there is a list for
// the weather or for the dust on the plot, that list decides. Otherwise it depends on the luck of the plot and of its
// owner, whose level of luck is `level`.
Json StarsFor(Act& act, const Json& plot, int level);
// Returns the star that the seed on this plot has become, or 0 for other crops. It is drawn once, with the luck of the
// town's owner.
int StarOf(Act& act, Json& plot);

// Returns what the town's place among the prettiest adds to the luck, or an empty object until that ranking's first
// turn has ended (RankingAnswers.cpp).
Json LuckOfPrettyTown(Act& act);

// Puts the tables of luck into the bag, because clients read them there.
void RenewRulesOfLuck(Design& design, Json& bag);

}  // namespace sandbox
