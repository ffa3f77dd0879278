#pragma once

#include "engine/math/Color.h"

#include <cstdint>
#include <string>
#include <string_view>
#include <vector>

// What texts of the interface can have between brackets: a colour, "[FF9900]" or with opacity "[FF9900CC]", its end
// "[-]", styles, "[b]", "[i]", "[u]" and "[s]" with their ends "[/b]" and so on, and links, "[url=address]here[/url]".
namespace engine::Markup {

// The text as it is read. Brackets that mean nothing stay.
std::string Strip(std::string_view text);

// Six digits for a colour, "FF9900", as they stand between the brackets.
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
  std::vector<std::uint16_t> styles;  // of each character: its place in the next list
  std::vector<Style> allStyles;
};
Text Read(std::string_view text);
// Without looking for brackets.
Text ReadPlain(std::string_view text);

}  // namespace engine::Markup
