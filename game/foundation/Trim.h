#pragma once

#include <string_view>

// Returns the text without the white space at its ends. All white space of Unicode counts, such as the wide space of
// Asian keyboards.
std::string_view Trim(std::string_view text);
