#pragma once

namespace style {

class Sheet;

// The pictures that code and design tables choose by their names: crowns for the best, signs of fame, titles of
// categories; and what points at things.
void AddNamedPictures(Sheet& sheet);

}  // namespace style
