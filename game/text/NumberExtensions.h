#pragma once

#include <concepts>
#include <cstdint>
#include <string>
#include <string_view>

// The signs with which numbers are written in a language.
struct NumberFormat {
  std::string DecimalSeparator = ".", GroupSeparator = ",", NegativeSign = "-";
};

// Returns a number as text for the player, written as in the current locale. The formats are:
//   "N0"  with group separators; the number behind the letter is that of the decimals (2 if it is missing)
//   "F0"  the same without separators
//   "D2"  whole numbers only: at least this many digits
//   "0.#", "0.##", "0.###"  at most this many decimals, without zeros at the end
// Any other format throws std::invalid_argument.
inline namespace NumberExtensions {

std::string ToNumberString(std::int64_t value, std::string_view format = "N0");
std::string ToNumberString(float value, std::string_view format = "N0");
std::string ToNumberString(double value, std::string_view format = "N0");
template <std::integral T>
std::string ToNumberString(T value, std::string_view format = "N0") {
  return ToNumberString(static_cast<std::int64_t>(value), format);
}

}  // namespace NumberExtensions
