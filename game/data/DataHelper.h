#pragma once

#include <cstdint>
#include <string>
#include <string_view>

// Rules of the game over its data.
namespace DataHelper {

// The numbers of accounts and towns as players read and write them: plain decimals, in spite of the name.
std::string ChangeLongToBase32(std::int64_t value);
// -1 for what is no number.
std::int64_t ChangeBase32ToLong(std::string_view text);

}  // namespace DataHelper
