#pragma once

#include <string>
#include <string_view>

// Rules for the names and texts that players type. All functions check a text as others will read it, without colour
// tags, because a tag within a forbidden word would hide it from the filter.
namespace DataHelper {

// Returns the text without colour tags and without white space around it.
std::string ReadName(std::string_view typed);

enum class Blanks { Single, None };
// Returns the key of the alert that says what is wrong with a player's name, or an empty string if the name is valid.
// `refused` is a name that is not accepted: the hint in the empty field, or the player's present name.
std::string_view FaultOfName(std::string_view typed, std::string_view refused, Blanks blanks = Blanks::Single);
// Returns the key of the alert if the text contains a forbidden word, otherwise an empty string.
std::string_view FaultOfText(std::string_view typed);

// Returns the text without colour tags and white space around it, and with a star for each forbidden word. For texts
// that are corrected instead of refused.
std::string CleanText(std::string_view typed);

}  // namespace DataHelper
