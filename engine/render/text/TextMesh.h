#pragma once

#include "engine/math/Color.h"
#include "engine/render/renderers/Renderer.h"

#include <string>
#include <vector>

namespace engine {

// Text in the scene, such as the name on a town's sign. It lies in the plane of the object's x and y axes, centred on
// the object, and is readable for a camera that looks along the object's forward axis.
class TextMesh final : public Renderer {
 public:
  std::string text;
  Color color;
  float size = 1;  // height of a line

  Bounds WorldBounds() const override;
  void OnEnable() override;

 private:
  std::vector<std::u32string> Lines() const;
  const Texture* OwnTexture() const override;
  void BuildGeometry(Geometry& geometry, const Camera& camera) const override;
  void AddLine(Geometry& geometry, const std::u32string& line, float top) const;
  std::uint64_t ShapeVersion() const override;
};

}  // namespace engine
