#pragma once

#include "engine/math/Color.h"

#include <cstdint>
#include <string>
#include <string_view>
#include <vector>

// Reads the markup that texts of the interface can have in brackets: a colour, "[FF9900]" or with opacity "[FF9900CC]",
// and its end "[-]"; the styles "[b]", "[i]", "[u]" and "[s]" with their ends "[/b]" and so on; and links,
// "[url=address]here[/url]".
namespace engine::Markup {

// Returns the text without its markup. Other brackets stay.
std::string Strip(std::string_view text);

// Returns the colour as six hexadecimal digits, as markup needs it: "FF9900".
std::string ColorCode(const Color& color);

struct Style {
  bool hasColor = false;
  Color color;
  bool isBold = false, isSlanted = false, isUnderlined = false, isStruck = false;
  std::string link;
  bool operator==(const Style&) const = default;
};
struct Text {
  std::u32string characters;
  std::vector<std::uint16_t> styles;  // for each character, the position of its style in allStyles
  std::vector<Style> allStyles;
};
Text Read(std::string_view text);
// Takes brackets as plain text, not as markup.
Text ReadPlain(std::string_view text);

}  // namespace engine::Markup
