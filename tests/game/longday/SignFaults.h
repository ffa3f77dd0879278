#pragma once

#include <string>
#include <vector>

// Returns a text for each sign over the town that covers another one or hangs far from its thing.
std::vector<std::string> FaultsOfSigns();
