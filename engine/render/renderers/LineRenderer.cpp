/*
 * Turns points into a band of triangles, built in world space for the eye of one camera. Each
 * point gives two corners, and each step between points joins four corners into two triangles.
 * WorldBounds surrounds the same points with a margin for the width.
 */
#include "engine/render/renderers/LineRenderer.h"

#include "engine/render/camera/Camera.h"
#include "engine/render/shapes/Vertex.h"
#include "engine/scene/SceneObject.h"

#include <algorithm>

namespace engine {

Bounds LineRenderer::WorldBounds() const {
  if (points.empty()) return Renderer::WorldBounds();
  auto place = [&](const Vector3& point) { return isInWorld ? point : object->PointToWorld(point); };
  Bounds bounds{place(points[0]), {}};
  for (const Vector3& point : points) bounds.Encapsulate(place(point));
  bounds.extents += Vector3::One() * std::max(startWidth, endWidth);
  return bounds;
}

void LineRenderer::BuildGeometry(Geometry& geometry, const Camera& camera) const {
  // A single point has no direction, and would make the division for part below divide by zero.
  if (points.size() < 2) return;
  auto place = [&](std::size_t i) { return isInWorld ? points[i] : object->PointToWorld(points[i]); };
  Vector3 eye = camera.object->Position(), ahead = camera.object->Forward();
  for (std::size_t i = 0; i < points.size(); i++) {
    // The way runs from the point before to the point after, so that a bend takes both into
    // account. The ends have only one neighbour.
    Vector3 at = place(i), way = place(std::min(i + 1, points.size() - 1)) - place(i == 0 ? 0 : i - 1);
    Vector3 toEye = camera.isOrthographic ? -ahead : eye - at;
    float part = static_cast<float>(i) / static_cast<float>(points.size() - 1);
    Vector3 side = Cross(way, toEye).Normalized() * (Lerp(startWidth, endWidth, part) / 2);
    std::uint32_t color = PackColor(Lerp(startColor, endColor, part));
    std::uint32_t normal = Vertex::PackNormal(toEye.Normalized());
    geometry.vertices.push_back({at - side, normal, {part, 0}, color});
    geometry.vertices.push_back({at + side, normal, {part, 1}, color});
    if (i == 0) continue;
    // Counts from 0, so geometry.vertices has to be empty at the start. Point 1 gives the
    // triangles 0, 1, 3 and 0, 3, 2.
    auto last = static_cast<std::uint32_t>(i * 2);
    for (std::uint32_t index : {last - 2, last - 1, last + 1, last - 2, last + 1, last})
      geometry.indices.push_back(index);
  }
  geometry.pieces = {static_cast<std::uint32_t>(geometry.indices.size())};
}

}  // namespace engine
