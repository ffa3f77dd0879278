#pragma once

#include "engine/platform/formats/Image.h"

// Pictures that fill their frame.
namespace standins::pictures {

class Drawing;

// The profile picture of a player who has not chosen one.
engine::Image PaintBlankProfile();
// Rays behind a character.
engine::Image PaintRays(int color);
// A postcard of a town by a lake.
engine::Image PaintTownView();
// The same postcard with a drawing in front, of something that the town's owner is proud of.
engine::Image PaintMoment(const Drawing& pride);

}  // namespace standins::pictures
