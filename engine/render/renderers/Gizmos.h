#pragma once

#include "engine/math/Color.h"
#include "engine/math/Vector.h"

#include <vector>

// Lines in the scene, for a tool that edits it. The game itself does not draw them.
namespace engine::Gizmos {

struct Line {
  Vector3 from, to;
  Color color;
};

void DrawLine(const Vector3& from, const Vector3& to, const Color& color);
// Returns the lines that were drawn since the last call.
std::vector<Line> TakeLines();

}  // namespace engine::Gizmos
