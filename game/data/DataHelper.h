#pragma once

#include <cstdint>
#include <string>
#include <string_view>

// Conversions and rules for the game's data.
namespace DataHelper {

// Convert the numbers of accounts and towns to and from the text that players see. That is a decimal number, in spite
// of the functions' names.
std::string ChangeLongToBase32(std::int64_t value);
// Returns -1 if the text is no number.
std::int64_t ChangeBase32ToLong(std::string_view text);

}  // namespace DataHelper
