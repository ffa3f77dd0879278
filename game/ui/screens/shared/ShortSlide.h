#pragma once

class PopupBaseSlideV;

// Makes a sliding pop-up one of the menus along the lower edge, which come only as far as they are high. For its
// OnSetupViewTransform.
void UseShortSlide(PopupBaseSlideV& menu);
