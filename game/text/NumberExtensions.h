#pragma once

#include <concepts>
#include <cstdint>
#include <string>
#include <string_view>

// How a culture writes its numbers.
struct NumberFormat {
  std::string DecimalSeparator = ".", GroupSeparator = ",", NegativeSign = "-";
};

// Numbers as the player reads them, in the manner of the current locale. The formats are a letter and perhaps a number:
//   "N0"  with groups and so many decimals (2 when the number is missing); "F0" the same without groups
//   "D2"  whole numbers only: at least so many digits
//   "0.#", "0.##", "0.###"  with no more of these decimals than it needs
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
