#pragma once

#include <string>
#include <string_view>

// Texts are UTF-8; this is for code that has to look at their characters.
namespace engine::Unicode {

enum class Kind { UpperCase, LowerCase, WideLetter, OtherLetter, Digit, Other };

// A wide letter belongs to a script without letter cases, such as the Han, Hangul and kana.
Kind KindOf(char32_t character);
inline bool IsLetterOrDigit(char32_t character) { return KindOf(character) != Kind::Other; }
// One that stands on, below or around the letter before it.
bool IsMark(char32_t character);
char32_t ToLower(char32_t character);
// The same for all forms of a letter that differ in case only: Σ, σ and ς.
char32_t FoldCase(char32_t character);

// Bytes that are no UTF-8 become U+FFFD each.
std::u32string Decode(std::string_view utf8);
std::string Encode(std::u32string_view characters);

}  // namespace engine::Unicode
