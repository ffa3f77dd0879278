#pragma once

#include "engine/platform/formats/Image.h"

// Pictures that fill their frame.
namespace standins::pictures {

class Drawing;

// For a player who has no picture.
engine::Image PaintBlankProfile();
// Rays behind a character.
engine::Image PaintRays(int color);
// A postcard of a town by a lake.
engine::Image PaintTownView();
// The same with what its owner is proud of in front.
engine::Image PaintMoment(const Drawing& pride);

}  // namespace standins::pictures
