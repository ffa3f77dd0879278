/*
 * Formats numbers by working on their decimal digits as text, so rounding does not suffer from
 * binary fractions. DigitsOf() splits a number into sign, digits and the place of the point,
 * Round() cuts or pads the digits, and Write() applies the format with the separators of the
 * current locale. Whole numbers and fractions share this path, but only whole numbers accept the
 * "D" format.
 */
#include "game/text/NumberExtensions.h"

#include "game/text/Locale.h"

#include <fmt/format.h>

#include <algorithm>
#include <charconv>
#include <cmath>
#include <stdexcept>

namespace {

// The decimal digits of a number; `whole` of them stand before the point.
struct Digits {
  bool isNegative;
  std::string digits;
  int whole;
};

Digits DigitsOf(std::int64_t value) {
  std::string digits = std::to_string(value);
  // The sign is removed from the text rather than the value negated, which would overflow for the
  // smallest 64-bit number.
  if (value < 0) digits.erase(0, 1);
  return {value < 0, digits, static_cast<int>(digits.size())};
}

// Returns the fewest digits that identify the number. So 2.675 ends in 5 and is rounded up, although its binary form is
// a little less.
template <class T>
Digits DigitsOf(T value) {
  char text[64];
  auto end = std::to_chars(text, std::end(text), std::abs(value), std::chars_format::scientific).ptr;
  std::string_view written(text, end - text);
  std::size_t exponent = written.find('e');
  std::string digits(written.substr(0, exponent));
  std::erase(digits, '.');
  // The exponent gives the place of the point: 1500 is written "1.5e+03", so the digits are "15"
  // and `whole` is 4. For 0.05 `whole` is -1. Round() evens out both cases.
  return {value < 0, digits, 1 + std::stoi(std::string(written.substr(exponent + 1)))};
}

// Rounds to this many decimals, halves away from zero.
void Round(Digits& number, int decimals) {
  auto& [isNegative, digits, whole] = number;
  // Adds the zeros before the first digit: 0.05 turns from "5" into "005" with one digit before
  // the point.
  if (whole < 1) digits.insert(0, 1 - whole, '0'), whole = 1;
  std::size_t length = whole + decimals;
  bool up = digits.size() > length && digits[length] >= '5';
  digits.resize(length, '0');
  // Carries to the left as long as it meets a 9. With two decimals 9.995 becomes "999", then
  // "000", and the line after the loop puts a 1 in front: 10.00.
  for (std::size_t i = length; up && i-- > 0;) {
    up = digits[i] == '9';
    digits[i] = up ? '0' : static_cast<char>(digits[i] + 1);
  }
  if (up) digits.insert(0, 1, '1'), ++whole;
  // Keeps a small negative number that rounds to zero from being written as "-0.00".
  if (digits.find_first_not_of('0') == std::string::npos) isNegative = false;
}

std::string WriteUpTo(Digits number, int decimals, const NumberFormat& culture) {
  Round(number, decimals);
  std::string fraction = number.digits.substr(number.whole);
  // If only zeros are left, the search returns npos, and npos + 1 is 0, so the whole fraction
  // goes: 2.50 becomes "2.5" and 3.00 becomes "3".
  fraction.erase(fraction.find_last_not_of('0') + 1);
  if (!fraction.empty()) fraction.insert(0, culture.DecimalSeparator);
  return (number.isNegative ? culture.NegativeSign : "") + number.digits.substr(0, number.whole) + fraction;
}

std::string Write(Digits number, std::string_view format, bool isWhole) {
  const NumberFormat& culture = Locale::Current().GetNumberFormat();
  if (format == "0.#" || format == "0.##" || format == "0.###")
    return WriteUpTo(number, static_cast<int>(std::ranges::count(format, '#')), culture);
  char kind = format.empty() ? '\0' : static_cast<char>(std::toupper(static_cast<unsigned char>(format[0])));
  // The number after the letter is optional. For "D" it counts the digits in all, otherwise the
  // decimals.
  int precision = kind == 'D' ? 1 : 2;
  if (format.size() > 1) {
    auto [end, error] = std::from_chars(format.data() + 1, format.data() + format.size(), precision);
    // Clearing the kind sends a malformed or too large precision to the exception below.
    if (error != std::errc() || end != format.data() + format.size() || precision < 0 || precision > 99) kind = '\0';
  }
  if (kind != 'N' && kind != 'F' && !(kind == 'D' && isWhole)) {
    throw std::invalid_argument(fmt::format("Numbers have no format \"{}\"", format));
  }

  auto& [isNegative, digits, whole] = number;
  if (kind == 'D') {
    // Pads with zeros without counting the sign: -42 in "D5" becomes "-00042".
    if (whole < precision) digits.insert(0, precision - whole, '0');
    return (isNegative ? culture.NegativeSign : "") + digits;
  }
  Round(number, precision);
  std::string text = digits.substr(0, whole);
  if (kind == 'N') {
    // Goes from right to left, so a separator already inserted does not shift the places still to
    // come: 1234567 gets one at 4, then at 1.
    for (int place = whole - 3; place > 0; place -= 3) text.insert(place, culture.GroupSeparator);
  }
  if (precision > 0) text += culture.DecimalSeparator + digits.substr(whole);
  return (isNegative ? culture.NegativeSign : "") + text;
}

template <class T>
std::string WriteFraction(T value, std::string_view format) {
  // Infinity and NaN have no digits to split, so they are written as they are and their format is
  // not checked.
  return std::isfinite(value) ? Write(DigitsOf(value), format, false) : fmt::format("{}", value);
}

}  // namespace

std::string NumberExtensions::ToNumberString(std::int64_t value, std::string_view format) {
  return Write(DigitsOf(value), format, true);
}
std::string NumberExtensions::ToNumberString(float value, std::string_view format) {
  return WriteFraction(value, format);
}
std::string NumberExtensions::ToNumberString(double value, std::string_view format) {
  return WriteFraction(value, format);
}
