#pragma once

namespace style {

class Sheet;

// What marks clothes and masters: their grades, rarities, elements and the sockets that clothes are worn on.
void AddBadges(Sheet& sheet);

}  // namespace style
