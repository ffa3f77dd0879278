#pragma once

namespace style {

class Sheet;

// Adds the icons: white signs with a dark edge, which can be tinted, and things in their own colours.
void AddIcons(Sheet& sheet);

}  // namespace style
