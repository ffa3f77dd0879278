#pragma once

class PopupBaseSlideV;

// Lets a pop-up slide in like the menus along the lower edge, which move only by their own height. Call this in its
// OnSetupViewTransform().
void UseShortSlide(PopupBaseSlideV& menu);
