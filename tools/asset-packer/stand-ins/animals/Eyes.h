#pragma once

#include "engine/platform/formats/Image.h"
#include "tools/asset-packer/stand-ins/animals/Body.h"

namespace standins::animals {

// Returns the body's shape with eyes that never close.
Clay WithBeadEyes(const Body& body);

// Eyes that can change their look: the game shifts a strip of four pictures over them.
enum class EyeStrip { Livestock, Pet };
// Returns the object "Eyes", which has to be added to the head's bone.
Figure PaintedEyes(const Body& body, EyeStrip strip);
engine::Image PaintEyeStrip(EyeStrip strip);

}  // namespace standins::animals
