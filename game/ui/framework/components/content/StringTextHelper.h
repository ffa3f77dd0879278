#pragma once

#include <cstdint>
#include <string>
#include <string_view>

// Adds colour codes to texts.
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
// Returns the code that begins a text in this colour. Throws std::out_of_range if `color` is not a TextColor.
std::string_view ColorCode(TextColor color);

std::string SetColorCodeInText(std::string_view text, TextColor color);
// Returns the interface text with this key in this colour.
std::string SetColorCodeInUIString(std::string_view key, TextColor color);

}  // namespace StringTextHelper
