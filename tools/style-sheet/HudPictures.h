#pragma once

namespace style {

class Sheet;

// The buttons and signs of the HUD, and the frames of the buttons beside a thing of the town.
void AddHudPictures(Sheet& sheet);

}  // namespace style
