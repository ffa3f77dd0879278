#pragma once

#include <string_view>

// A text without the white space around it. The wide blank of Asian keyboards counts as well.
inline std::string_view Trim(std::string_view text) {
  constexpr std::string_view kBlanks = " \t\r\n\v\f", kWideBlank = "\u3000";
  for (;;) {
    std::size_t before = text.size();
    while (!text.empty() && kBlanks.find(text.front()) != text.npos) text.remove_prefix(1);
    while (!text.empty() && kBlanks.find(text.back()) != text.npos) text.remove_suffix(1);
    if (text.starts_with(kWideBlank)) text.remove_prefix(kWideBlank.size());
    if (text.ends_with(kWideBlank)) text.remove_suffix(kWideBlank.size());
    if (text.size() == before) return text;
  }
}
