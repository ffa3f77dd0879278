#pragma once

#include "engine/math/Bounds.h"

// The picture's size in pixels. The window sets it; the game may choose a smaller one, which is then drawn larger.
namespace engine::Screen {

int Width();
int Height();
void SetSize(int width, int height);
// What no notch or rounded corner hides, from the lower left corner.
Rect SafeArea();

// Frames a second while a window shows them; 0 for as many as its screen can show.
int FrameRate();
void SetFrameRate(int framesPerSecond);

}  // namespace engine::Screen
