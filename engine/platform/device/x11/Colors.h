#pragma once

namespace engine {

// Chooses what the next window needs so that its colours are right on this display. Most have 24 bits a pixel; some
// have 30, and remote ones often 16.
void FitColors();
// For a driver that cannot do that: wrong colours are better than no window.
void TakeAnyColors();

}  // namespace engine
