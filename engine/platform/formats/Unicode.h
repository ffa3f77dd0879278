#pragma once

#include <string>
#include <string_view>

// Functions for the characters of a text. All texts are UTF-8.
namespace engine::Unicode {

enum class Kind { UpperCase, LowerCase, WideLetter, OtherLetter, Digit, Other };

// A wide letter belongs to a script without letter cases, such as Han, Hangul and kana.
Kind KindOf(char32_t character);
inline bool IsLetterOrDigit(char32_t character) { return KindOf(character) != Kind::Other; }
// Whether the character is a mark that belongs to the letter before it, such as an accent.
bool IsMark(char32_t character);
char32_t ToLower(char32_t character);
// Returns the same character for all forms of a letter that differ only in case, such as Σ, σ and ς.
char32_t FoldCase(char32_t character);

// Each byte that is not valid UTF-8 becomes U+FFFD.
std::u32string Decode(std::string_view utf8);
std::string Encode(std::u32string_view characters);

}  // namespace engine::Unicode
