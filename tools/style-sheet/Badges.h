#pragma once

namespace style {

class Sheet;

// Adds the badges of clothes and masters: their grades, rarities and elements, and the parts of the body on which
// clothes are worn.
void AddBadges(Sheet& sheet);

}  // namespace style
