/*
 * Copies a text in one pass and puts values in place of numbered braces; inserted values are not
 * searched again.
 */
#include "game/text/FillIn.h"

#include <charconv>

std::string FillIn(std::string_view text, const std::vector<std::string>& values) {
  std::string filled;
  for (const char *at = text.data(), *end = at + text.size(); at != end; at++) {
    std::size_t value = 0;
    auto [after, error] = std::from_chars(at + 1, end, value);
    // A number without a value stays: with two values, "{2}" is copied as it is.
    if (*at == '{' && error == std::errc() && after != end && *after == '}' && value < values.size()) {
      filled += values[value];
      at = after;
    } else {
      filled += *at;
    }
  }
  return filled;
}
