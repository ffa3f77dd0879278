#pragma once

#include <string>
#include <vector>

// Returns a text for each sign or name over the town that covers another one, and for each sign that hangs far from its
// thing.
std::vector<std::string> FaultsOfSigns();
