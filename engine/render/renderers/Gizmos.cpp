/*
 * Collects lines in one list for the whole program, which TakeLines hands over and leaves empty.
 */
#include "engine/render/renderers/Gizmos.h"

#include <utility>

namespace engine::Gizmos {
namespace {

std::vector<Line> lines;

}  // namespace

void DrawLine(const Vector3& from, const Vector3& to, const Color& color) { lines.push_back({from, to, color}); }
std::vector<Line> TakeLines() { return std::exchange(lines, {}); }

}  // namespace engine::Gizmos
