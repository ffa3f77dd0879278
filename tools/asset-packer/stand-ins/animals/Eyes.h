#pragma once

#include "engine/platform/formats/Image.h"
#include "tools/asset-packer/stand-ins/animals/Body.h"

namespace standins::animals {

// The body with eyes that never close, as a part of its shape.
Clay WithBeadEyes(const Body& body);

// Eyes whose look the game changes, by shifting a strip of four pictures over them.
enum class EyeStrip { Livestock, Pet };
// The object "Eyes", to be hung on the head's bone.
Figure PaintedEyes(const Body& body, EyeStrip strip);
engine::Image PaintEyeStrip(EyeStrip strip);

}  // namespace standins::animals
