#pragma once

// The picture's size in pixels. (The beginning of it: the window sets it.)
namespace engine::Screen {

int Width();
int Height();
void SetSize(int width, int height);

}  // namespace engine::Screen
