#pragma once

#include <algorithm>
#include <string>
#include <string_view>

// For names in which only the letters from A to Z have an upper and a lower case. Unicode.h knows all letters.
namespace engine::Ascii {

constexpr char ToLower(char letter) { return 'A' <= letter && letter <= 'Z' ? static_cast<char>(letter + 32) : letter; }

inline std::string ToLower(std::string_view text) {
  std::string lower(text);
  for (char& letter : lower) letter = ToLower(letter);
  return lower;
}

// Whether the texts are the same but for upper and lower case.
inline bool AreSame(std::string_view a, std::string_view b) {
  return std::ranges::equal(a, b, [](char x, char y) { return ToLower(x) == ToLower(y); });
}

}  // namespace engine::Ascii
