#pragma once

namespace style {

class Sheet;

// Adds the two characters who talk while the game is downloaded. Each has a body of its own. Arms, eyes and mouths are
// the same for both, and are laid over the bodies.
void AddStorytellers(Sheet& sheet);

}  // namespace style
