#pragma once

#include "game/foundation/Trim.h"

#include <charconv>
#include <stdexcept>
#include <string>
#include <string_view>
#include <system_error>

// Parses numbers as they are written in the design tables: white space around them and a leading plus sign are allowed,
// thousands separators are not, and the decimal separator is a point in every language.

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

// Returns false and leaves `number` unchanged if the text is not a number or out of range.
template <class T>
bool TryParseNumber(std::string_view text, T& number) {
  return ParseNumberInto(text, number) == std::errc();
}

// Throws std::invalid_argument if the text is not a number, and std::out_of_range if the type cannot hold it.
template <class T>
T ParseNumber(std::string_view text) {
  T number{};
  std::errc error = ParseNumberInto(text, number);
  if (error == std::errc::result_out_of_range) throw std::out_of_range("'" + std::string(text) + "' is out of range");
  if (error != std::errc()) throw std::invalid_argument("'" + std::string(text) + "' is not a number");
  return number;
}
