#pragma once

namespace style {

class Sheet;

// The two who talk while the game is downloaded. Each has a body; arms, eyes and mouths are laid over both alike.
void AddStorytellers(Sheet& sheet);

}  // namespace style
