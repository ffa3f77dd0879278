#pragma once

#include <string>
#include <vector>

// Who stands inside somebody else in the town or the room that is shown, in words.
std::vector<std::string> CreaturesInEachOther();
