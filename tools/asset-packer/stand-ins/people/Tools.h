#pragma once

#include "engine/platform/formats/Image.h"
#include "tools/asset-packer/stand-ins/craft/Figure.h"

#include <string>

namespace standins::people {

// The game moves a held thing this far from the hand's socket, unless the thing has clips of its own.
inline constexpr Vector3 kIntoTheFist(-0.075f, 0, 0);

// Makes a tool whose handle goes through the fist and whose working end points along z.
Figure MakeTool(const std::string& name);
// The light that floats beside the player at night.
Figure MakeLantern();

// The frames of the water that comes out of a watering can.
engine::Image PaintSpray();

}  // namespace standins::people
