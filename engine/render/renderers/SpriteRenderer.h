#pragma once

#include "engine/math/Color.h"
#include "engine/render/renderers/Renderer.h"

#include <memory>

namespace engine {

class Texture;

// A flat picture in the scene, in the plane of its object's x and y axes.
class SpriteRenderer final : public Renderer {
 public:
  std::shared_ptr<Texture> sprite;
  Color color;
  Vector2 size;               // if 0, a hundred pixels have the length 1
  Vector2 pivot{0.5f, 0.5f};  // the point of the picture that lies on the object

  Bounds WorldBounds() const override;
  void OnEnable() override;

 private:
  const Texture* OwnTexture() const override;
  Vector2 Size() const;
  void BuildGeometry(Geometry& geometry, const Camera& camera) const override;
  std::uint64_t ShapeVersion() const override;
};

}  // namespace engine
