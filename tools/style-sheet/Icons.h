#pragma once

namespace style {

class Sheet;

// The icons: signs in white with a dark edge, which can be tinted, and things in their own colours.
void AddIcons(Sheet& sheet);

}  // namespace style
