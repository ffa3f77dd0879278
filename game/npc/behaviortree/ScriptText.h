#pragma once

#include <optional>
#include <string_view>

// Words as the authors of scripts write them.
namespace BehaviorTree {

bool SameWord(std::string_view a, std::string_view b);  // in any letter case
// "True" or "False", in any letter case and with any blanks around it.
std::optional<bool> ParseTruth(std::string_view text);

}  // namespace BehaviorTree
