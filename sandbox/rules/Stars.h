#pragma once

#include "sandbox/Act.h"

namespace sandbox {

constexpr int kGoldenSeed = 50102;
constexpr int kCopperStar = 50200, kSilverStar = 50201, kGoldStar = 50203;

// Stardust is for these, and they are hurried for free. The golden one is none: it goes by the weather alone.
bool IsPlainStarSeed(Act& act, int crop);

// What the star seed on that plot can become, as rows with ArticleID and Probability: by the list for the weather or
// for the dust that lies there, where there is one, and otherwise by the luck of the field and of its owner, who is at
// that level.
Json StarsFor(Act& act, const Json& plot, int level);
// Which it has become, chosen once, by the luck of whose town it is. 0 for other crops.
int StarOf(Act& act, Json& plot);

// What the place among the prettiest towns adds, once a turn of that ranking has ended (RankingAnswers.cpp).
Json LuckOfPrettyTown(Act& act);

// Clients go by the tables of luck that come with the bag.
void RenewRulesOfLuck(Design& design, Json& bag);

}  // namespace sandbox
