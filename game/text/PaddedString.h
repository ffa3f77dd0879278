#pragma once

#include <fmt/format.h>

#include <algorithm>
#include <string>
#include <string_view>

// A text for a column of a table, in which wide characters take two places. "{:15}" aligns it to the right and "{:-15}"
// to the left; "{:L15}" fills the column with a line instead of blanks.
struct PaddedString {
  std::string value;

  explicit PaddedString(std::string text) : value(std::move(text)) {}
  // Returns the text itself if the format is empty. Throws fmt::format_error for any other format without a width.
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
