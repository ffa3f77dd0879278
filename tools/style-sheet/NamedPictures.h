#pragma once

namespace style {

class Sheet;

// Adds the pictures that code and design tables choose by name, such as the crowns of the first three ranks, the signs
// of fame and the titles of categories; also the finger and the arrows that point at things.
void AddNamedPictures(Sheet& sheet);

}  // namespace style
