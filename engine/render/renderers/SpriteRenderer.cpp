/*
 * Draws a picture as a rectangle of two triangles whose corners are computed in world space, with
 * the box, the version and the geometry all based on the same Size() and pivot.
 */
#include "engine/render/renderers/SpriteRenderer.h"

#include "engine/render/materials/Texture.h"
#include "engine/render/painter/Versions.h"
#include "engine/render/shapes/Vertex.h"
#include "engine/scene/SceneObject.h"

#include <bit>

namespace engine {
namespace {

constexpr float kPixelsPerUnit = 100;

}  // namespace

void SpriteRenderer::OnEnable() {
  UsePlainMaterial();
  Renderer::OnEnable();
}

const Texture* SpriteRenderer::OwnTexture() const { return sprite.get(); }

Vector2 SpriteRenderer::Size() const {
  // A size that was set wins, even without a picture; otherwise a picture of 200 by 50 pixels
  // measures 2 by 0.5.
  if (size != Vector2() || !sprite) return size;
  return Vector2{static_cast<float>(sprite->Width), static_cast<float>(sprite->Height)} / kPixelsPerUnit;
}

Bounds SpriteRenderer::WorldBounds() const {
  Vector2 low = pivot * Size() * -1;
  Bounds bounds{object->PointToWorld(Vector3(low)), {}};
  for (Vector2 corner : {Vector2{1, 0}, Vector2{0, 1}, Vector2{1, 1}}) {
    bounds.Encapsulate(object->PointToWorld(Vector3(low + corner * Size())));
  }
  return bounds;
}

std::uint64_t SpriteRenderer::ShapeVersion() const {
  std::uint64_t version = MixVersions(reinterpret_cast<std::uintptr_t>(sprite.get()), PackColor(color));
  for (float part : {Size().x, Size().y, pivot.x, pivot.y}) {
    // Mixes the exact bits, so that even the smallest change of a length gives the geometry cause
    // to be rebuilt.
    version = MixVersions(version, std::bit_cast<std::uint32_t>(part));
  }
  return version;
}

void SpriteRenderer::BuildGeometry(Geometry& geometry, const Camera&) const {
  if (!sprite) return;
  // The lower left corner: with the pivot in the middle, a size of 2 by 1 begins at -1, -0.5.
  Vector2 low = pivot * Size() * -1;
  std::uint32_t normal = Vertex::PackNormal(object->Forward() * -1);
  for (Vector2 corner : {Vector2{0, 0}, Vector2{0, 1}, Vector2{1, 1}, Vector2{1, 0}}) {
    geometry.vertices.push_back(
        {object->PointToWorld(Vector3(low + corner * Size())), normal, corner, PackColor(color)});
  }
  geometry.indices = {0, 1, 2, 0, 2, 3};
  geometry.pieces = {6};
}

}  // namespace engine
