#pragma once

#include <cstdint>
#include <string>
#include <string_view>

// Texts in the colours that the game has names for.
namespace StringTextHelper {

enum class TextColor : std::int32_t {
  Red = 0,
  Green = 1,
  Blue = 2,
  Yellow = 3,
  Purple = 4,
  DarkGray = 5,
  White = 6,
  Black = 7,
  ShopBonusColor = 8
};

inline constexpr std::string_view COLOR_CODE_END = "[-]";
// What begins a text of that colour. Throws std::out_of_range for any other value.
std::string_view ColorCode(TextColor color);

std::string SetColorCodeInText(std::string_view text, TextColor color);
// The same for a text of the interface.
std::string SetColorCodeInUIString(std::string_view key, TextColor color);

}  // namespace StringTextHelper
