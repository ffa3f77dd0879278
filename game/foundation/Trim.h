#pragma once

#include <string_view>

// A text without the white space around it: all that Unicode counts as such, the wide blank of Asian keyboards too.
std::string_view Trim(std::string_view text);
