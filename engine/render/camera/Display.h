#pragma once

#include "engine/math/Bounds.h"
#include "engine/platform/formats/Image.h"
#include "engine/scene/EnumTable.h"

#include <string>

// The screen's picture, to which the cameras draw. Nothing is drawn until UseWindow, OpenOffScreen or Picture has
// opened the display.
namespace engine::Display {

// Opens the display without a window. Returns false if this machine cannot draw, which is logged once.
bool OpenOffScreen();
bool IsOpen();
void Close();
// For the window: UseWindow draws with the window's graphics context from now on; Show copies the picture to the
// window.
void UseWindow();
void Show(int windowWidth, int windowHeight);
// If `isSeen` is false, frames are not drawn, because nobody would see them.
void SetSeen(bool isSeen);
bool IsSeen();

// Draws the screen as the cameras see it now, and returns it. Opens the off-screen display if no display is open;
// throws std::runtime_error if this machine cannot draw.
Image Picture();
// Returns a part of the screen, in pixels from the lower left corner.
Image Picture(const Rect& part);
void SavePicture(const std::string& file);  // as a PNG

// Plain pictures have neither shadows nor smooth edges, Shaded ones have shadows, Smooth ones have both.
enum class Quality { Plain, Shaded, Smooth };
ENUM_NAMES(Quality, Plain, Shaded, Smooth)
void SetQuality(Quality quality);

// The costs of drawing the latest frame.
struct Costs {
  int calls = 0;  // draw calls
  int triangles = 0;
  int objects = 0;    // renderers that a camera saw
  int sentBytes = 0;  // bytes of geometry sent to the graphics card
};
const Costs& LatestCosts();

}  // namespace engine::Display
