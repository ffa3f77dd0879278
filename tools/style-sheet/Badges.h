#pragma once

namespace style {

class Sheet;

// What marks clothes and masters: their grades, rarities, elements and the sockets that clothes are worn on.
void AddBadges(Sheet& sheet);
// What the skills of masters and elves do, and the choices of the filter by element.
void AddMasterPictures(Sheet& sheet);

}  // namespace style
