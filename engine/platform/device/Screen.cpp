/*
 * Keeps the picture's size and the frame rate, which the setters limit from below.
 */
#include "engine/platform/device/Screen.h"

#include <algorithm>

namespace engine::Screen {
namespace {

int screenWidth = 1280, screenHeight = 720;
int frameRate = 0;

}  // namespace

int Width() { return screenWidth; }
int Height() { return screenHeight; }
void SetSize(int width, int height) {
  // At least 1, because the window divides by the size when it places the input method's list.
  screenWidth = std::max(width, 1);
  screenHeight = std::max(height, 1);
}
Rect SafeArea() { return {0, 0, static_cast<float>(screenWidth), static_cast<float>(screenHeight)}; }

int FrameRate() { return frameRate; }
void SetFrameRate(int framesPerSecond) { frameRate = std::max(framesPerSecond, 0); }

}  // namespace engine::Screen
