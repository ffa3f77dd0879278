#pragma once

#include <optional>
#include <string_view>

// Reads words in scripts, where upper and lower case are the same.
namespace BehaviorTree {

// Reads "True" or "False", in any letter case and with blanks around it. Returns an empty optional for any other text.
std::optional<bool> ParseTruth(std::string_view text);

}  // namespace BehaviorTree
