#pragma once

#include "game/foundation/Trim.h"

#include <charconv>
#include <stdexcept>
#include <string>
#include <string_view>
#include <system_error>

// Numbers as the design sheets write them: blanks around them and a leading plus sign are allowed, thousands
// separators are not, and a point divides decimals whatever the device's language.

template <class T>
std::errc ParseNumberInto(std::string_view text, T& number) {
  text = Trim(text);
  if (text.size() > 1 && text[0] == '+' && text[1] != '-') text.remove_prefix(1);
  T parsed{};
  auto [end, error] = std::from_chars(text.data(), text.data() + text.size(), parsed);
  if (error == std::errc() && end != text.data() + text.size()) error = std::errc::invalid_argument;
  if (error == std::errc()) number = parsed;
  return error;
}

// Leaves the number as it was when the text is none, or one out of range.
template <class T>
bool TryParseNumber(std::string_view text, T& number) {
  return ParseNumberInto(text, number) == std::errc();
}

// Throws std::invalid_argument for a text that is no number and std::out_of_range for one that the type cannot hold.
template <class T>
T ParseNumber(std::string_view text) {
  T number{};
  std::errc error = ParseNumberInto(text, number);
  if (error == std::errc::result_out_of_range) throw std::out_of_range("'" + std::string(text) + "' is out of range");
  if (error != std::errc()) throw std::invalid_argument("'" + std::string(text) + "' is not a number");
  return number;
}
