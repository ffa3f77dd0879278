#pragma once

#include <string>
#include <vector>

// What a player would take amiss about what hangs over the town, in words: signs and names that lie over each other,
// and signs that hang far from what they belong to.
std::vector<std::string> FaultsOfSigns();
