#pragma once

#include <string>
#include <vector>

// Returns a text for each person or animal that stands inside another one in the town or room that is shown.
std::vector<std::string> CreaturesInEachOther();
