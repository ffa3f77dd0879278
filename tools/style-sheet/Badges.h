#pragma once

namespace style {

class Sheet;

// Adds the badges of clothes and masters: their grades, rarities and elements, and the parts of the body on which
// clothes are worn.
void AddBadges(Sheet& sheet);
// Adds the signs for the skills of masters and elves, and the choices of the filter by element.
void AddMasterPictures(Sheet& sheet);

}  // namespace style
