#pragma once

#include "engine/math/Bounds.h"

// The size of the picture in pixels. The window sets it. The game may choose a smaller size; the picture is then
// enlarged.
namespace engine::Screen {

int Width();
int Height();
void SetSize(int width, int height);
// Returns the part of the screen that no notch or rounded corner hides, measured from the lower left corner.
Rect SafeArea();

// Frames per second while a window shows them; 0 for as many as the display can show.
int FrameRate();
void SetFrameRate(int framesPerSecond);

}  // namespace engine::Screen
