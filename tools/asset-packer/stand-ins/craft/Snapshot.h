#pragma once

#include "engine/platform/formats/Image.h"

namespace engine {
struct MeshData;
}

namespace standins {

// Returns a small square picture of a shape, seen from its front, a little from above and from the side. A dark edge
// makes its outline clear on every background. The rest of the picture is transparent.
engine::Image TakeSnapshot(const engine::MeshData& shape, int side = 128);

}  // namespace standins
