#pragma once

#include <string>
#include <string_view>
#include <vector>

// Puts the values into the places "{0}", "{1}" ... of a translator's text. Whatever else it has in braces stays.
std::string FillIn(std::string_view text, const std::vector<std::string>& values);
