#pragma once

#include <string>
#include <string_view>

// What players may call things, and write to each other. All of it looks at a text as others will read it: a colour's
// tag must not hide a word from the filter.
namespace DataHelper {

// Without tags, and without white space around it.
std::string ReadName(std::string_view typed);

enum class Blanks { Single, None };
// The key of the alert that tells what is wrong with a player's name; empty for one that will do. The one name that is
// refused is a hint in the empty field, or what the player is called already.
std::string_view FaultOfName(std::string_view typed, std::string_view refused, Blanks blanks = Blanks::Single);
// The same for a text that only has to pass the filter.
std::string_view FaultOfText(std::string_view typed);

// For what need not be refused: without colour tags and white space around it, and with a star for each forbidden word.
std::string CleanText(std::string_view typed);

}  // namespace DataHelper
