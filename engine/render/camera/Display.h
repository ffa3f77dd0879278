#pragma once

#include "engine/math/Bounds.h"
#include "engine/platform/formats/Image.h"

#include <string>

// Where the cameras' pictures come together. Nothing is drawn, and drawing costs nothing, until a window opens it or
// somebody asks for a picture.
namespace engine::Display {

// Draws from now on without a window. False when this machine cannot; that is logged once.
bool OpenOffScreen();
bool IsOpen();
void Close();
// For the window: draws with what it has prepared, and copies the picture to it.
void UseWindow();
void Show(int windowWidth, int windowHeight);
// While nobody sees it, frames are not drawn.
void SetSeen(bool isSeen);
bool IsSeen();

// The screen as the cameras see it now. Opens the off-screen display when there is none; throws std::runtime_error when
// nothing can be drawn here.
Image Picture();
// A part of it, in pixels from the lower left corner.
Image Picture(const Rect& part);
void SavePicture(const std::string& file);  // as a PNG

// How much the picture may cost: Plain has neither shadows nor smooth edges, Shaded has shadows, Smooth has both.
enum class Quality { Plain, Shaded, Smooth };
void SetQuality(Quality quality);

// What the latest frame took.
struct Costs {
  int calls = 0;  // draw calls
  int triangles = 0;
  int objects = 0;    // renderers that a camera saw
  int sentBytes = 0;  // geometry that went to the card
};
const Costs& LatestCosts();

}  // namespace engine::Display
