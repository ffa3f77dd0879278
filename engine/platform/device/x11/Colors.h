#pragma once

namespace engine {

// Chooses the settings with which the next window has the right colours on this display. Most displays have 24 bits a
// pixel; some have 30, and remote ones often 16.
void FitColors();
// Accepts any colours. For drivers that cannot open a window with the right ones: wrong colours are better than no
// window.
void TakeAnyColors();

}  // namespace engine
