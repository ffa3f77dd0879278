#pragma once

#include <fmt/format.h>

#include <algorithm>
#include <string>
#include <string_view>

// A text for a column of a table, where wide characters take two places: "{:15}" puts it right, "{:-15}" left, and with
// "{:L15}" a line takes the place of the blanks.
struct PaddedString {
  std::string value;

  explicit PaddedString(std::string text) : value(std::move(text)) {}
  // Throws fmt::format_error when the format has no width.
  std::string ToString(std::string_view format) const;
};

template <>
struct fmt::formatter<PaddedString> {
  constexpr auto parse(fmt::format_parse_context& context) {
    auto end = std::find(context.begin(), context.end(), '}');
    format_ = std::string_view(context.begin(), end - context.begin());
    return end;
  }
  auto format(const PaddedString& text, fmt::format_context& context) const {
    return fmt::format_to(context.out(), "{}", text.ToString(format_));
  }

 private:
  std::string_view format_;
};
