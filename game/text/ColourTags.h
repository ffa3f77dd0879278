#pragma once

#include <string>
#include <string_view>

// Removes colour tags from a text that a player has typed: "[00ff00]Hello" becomes "Hello". Also removes a tag that
// only forms when another one inside it is removed.
std::string WithoutColourTags(std::string_view text);
