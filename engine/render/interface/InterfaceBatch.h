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

// A corner of a picture or a letter, in the space of the panel that shows it.
struct InterfaceVertex {
  Vector3 position;
  Vector2 uv;
  std::uint32_t color = 0xFFFFFFFF;  // see PackColor
  Vector2 effect;                    // for "Unlit/Transparent Colored Light": 1 at an outline, and how soft it is
};

// What an interface panel shows: quads in the order in which they cover each other. The panel fills it when a widget
// has changed; until then nothing is sent to the card again, also while the panel moves, fades or scrolls. Textures may
// alternate freely: the quads of a panel still need one or two calls.
//
//   batch.Clear();
//   for (auto& widget : widgetsByDepth) batch.Add(widget.texture, widget.corners);
class InterfaceBatch {
 public:
  // Nothing is seen outside of the area, which is in the panel's space. Softness: how far from the edges it fades.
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
  // Four corners a quad, around it in either direction. Without a texture they are plain colour. The material tells the
  // shader, "Unlit/Transparent Colored" when there is none; "Unlit/Transparent Grayscaled" reads its "_Ratio".
  void Add(std::shared_ptr<Texture> texture, std::span<const InterfaceVertex> quads,
           std::shared_ptr<Material> material = nullptr);
  bool IsEmpty() const { return vertices_.empty(); }
  std::size_t QuadCount() const { return vertices_.size() / 4; }

  // These cost nothing to change.
  bool isShown = true;
  int layer = 0;     // which cameras see it
  int queue = 3000;  // among the scene's render queues: effects of a higher one are drawn over it
  int order = 0;     // among panels of one queue
  float alpha = 1;
  Matrix place;             // from the panel's space into the world
  std::vector<Clip> clips;  // all of them hold at once, as for a scroll view within another

 private:
  friend class InterfacePainter;
  struct Run {
    std::shared_ptr<Texture> texture;
    std::shared_ptr<Material> material;
    std::size_t quads = 0;
  };
  std::vector<InterfaceVertex> vertices_;
  std::vector<Run> runs_;  // neighbours with the same looks
  std::uint32_t version_ = 0;
};

}  // namespace engine
