#pragma once

#include "engine/math/Bounds.h"
#include "engine/math/Matrix.h"
#include "engine/render/shapes/Vertex.h"

#include <cstdint>
#include <memory>
#include <span>
#include <vector>

namespace engine {

class Material;
class Texture;

// A corner of a picture or a letter, in the space of its panel.
struct InterfaceVertex {
  Vector3 position;
  Vector2 uv;
  std::uint32_t color = 0xFFFFFFFF;  // see PackColor
  Vector2 effect;                    // for "Unlit/Transparent Colored Light": x is 1 at an outline, y is its softness
};

// The content of an interface panel: quads, of which later ones cover earlier ones. The panel fills the batch when a
// widget has changed. Moving, fading or scrolling the panel sends nothing to the graphics card. Textures may alternate
// freely, because a draw call has room for several.
//
//   batch.Clear();
//   for (auto& widget : widgetsByDepth) batch.Add(widget.texture, widget.corners);
class InterfaceBatch {
 public:
  // Hides everything outside `area`, which is in the panel's space. `softness` is the width of the fading edges.
  struct Clip {
    Rect area;
    Vector2 softness;
    bool operator==(const Clip&) const = default;
  };
  static constexpr int kMaxClips = 4;

  InterfaceBatch();
  ~InterfaceBatch();
  InterfaceBatch(const InterfaceBatch&) = delete;
  InterfaceBatch& operator=(const InterfaceBatch&) = delete;

  void Clear();
  // `quads` has four corners for each quad, in either direction around it. Without a texture the quads have plain
  // colours. The material chooses the shader, which is "Unlit/Transparent Colored" without one; "Unlit/Transparent
  // Grayscaled" reads the material's "_Ratio".
  void Add(std::shared_ptr<Texture> texture, std::span<const InterfaceVertex> quads,
           std::shared_ptr<Material> material = nullptr);
  bool IsEmpty() const { return vertices_.empty(); }
  std::size_t QuadCount() const { return vertices_.size() / 4; }

  // Changing the following fields sends nothing to the graphics card.
  bool isShown = true;
  int layer = 0;     // decides which cameras see the panel
  int queue = 3000;  // render queue, as for materials: effects with a higher one are drawn over the panel
  int order = 0;     // order among the panels with the same queue
  float alpha = 1;
  Matrix place;             // from the panel's space to the world
  std::vector<Clip> clips;  // all of them apply, as for a scroll view within another

 private:
  friend class InterfacePainter;
  struct Run {
    std::shared_ptr<Texture> texture;
    std::shared_ptr<Material> material;
    std::size_t quads = 0;
  };
  std::vector<InterfaceVertex> vertices_;
  std::vector<Run> runs_;  // neighbouring quads with the same texture and material
  std::uint32_t version_ = 0;
};

}  // namespace engine
