#pragma once

#include "engine/platform/formats/Image.h"

namespace engine {
struct MeshData;
}

namespace standins {

// A small picture of a shape from its front, a little from above and from the side, with a dark edge so that its
// outline is clear on every ground. The picture is square; what is around the shape is transparent.
engine::Image TakeSnapshot(const engine::MeshData& shape, int side = 128);

}  // namespace standins
