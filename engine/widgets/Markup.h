#pragma once

#include <string>
#include <string_view>

// What texts of the interface can have between brackets: a colour, "[FF9900]" or with opacity "[FF9900CC]", its end
// "[-]", and styles, "[b]", "[i]", "[u]" and "[s]" with their ends "[/b]" and so on.
namespace engine::Markup {

// The text as it is read. Brackets that mean nothing stay.
std::string Strip(std::string_view text);

}  // namespace engine::Markup
