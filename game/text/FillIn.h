#pragma once

#include <string>
#include <string_view>
#include <vector>

// Replaces "{0}", "{1}" ... in a translated text with the values. Other braces stay as they are.
std::string FillIn(std::string_view text, const std::vector<std::string>& values);
