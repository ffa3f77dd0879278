/*
 * Sorts characters into kinds, changes their case and converts between UTF-8 and one char32_t for
 * each character, using the tables of utf8proc. No function keeps any state.
 */
#include "engine/platform/formats/Unicode.h"

#include <utf8proc.h>

namespace engine::Unicode {

Kind KindOf(char32_t character) {
  switch (utf8proc_category(static_cast<utf8proc_int32_t>(character))) {
    case UTF8PROC_CATEGORY_LU:
      return Kind::UpperCase;
    case UTF8PROC_CATEGORY_LL:
      return Kind::LowerCase;
    case UTF8PROC_CATEGORY_LO:
      return Kind::WideLetter;
    case UTF8PROC_CATEGORY_LT:
    case UTF8PROC_CATEGORY_LM:
      return Kind::OtherLetter;
    case UTF8PROC_CATEGORY_ND:
      return Kind::Digit;
    // Includes marks, punctuation and numbers that are not decimal digits, such as ², so
    // IsLetterOrDigit() is false for them.
    default:
      return Kind::Other;
  }
}

bool IsMark(char32_t character) {
  auto kind = utf8proc_category(static_cast<utf8proc_int32_t>(character));
  return kind == UTF8PROC_CATEGORY_MN || kind == UTF8PROC_CATEGORY_MC || kind == UTF8PROC_CATEGORY_ME;
}

char32_t ToLower(char32_t character) {
  return static_cast<char32_t>(utf8proc_tolower(static_cast<utf8proc_int32_t>(character)));
}

// Lower case alone would keep σ and ς apart. Through upper case both become Σ, and then σ.
char32_t FoldCase(char32_t character) {
  return ToLower(static_cast<char32_t>(utf8proc_toupper(static_cast<utf8proc_int32_t>(character))));
}

std::u32string Decode(std::string_view utf8) {
  std::u32string characters;
  auto* bytes = reinterpret_cast<const utf8proc_uint8_t*>(utf8.data());
  auto left = static_cast<utf8proc_ssize_t>(utf8.size());
  while (left > 0) {
    utf8proc_int32_t character = 0xFFFD;
    utf8proc_ssize_t length = utf8proc_iterate(bytes, left, &character);
    // On an error the length is negative, so this steps over one byte and tries again at the next:
    // "a", a byte FF and "b" give three characters.
    if (length <= 0) length = 1, character = 0xFFFD;
    characters += static_cast<char32_t>(character);
    bytes += length, left -= length;
  }
  return characters;
}

std::string Encode(std::u32string_view characters) {
  std::string utf8;
  for (char32_t character : characters) {
    // No character takes more than four bytes in UTF-8.
    utf8proc_uint8_t bytes[4];
    auto length = utf8proc_encode_char(static_cast<utf8proc_int32_t>(character), bytes);
    utf8.append(reinterpret_cast<const char*>(bytes), length);
  }
  return utf8;
}

}  // namespace engine::Unicode
