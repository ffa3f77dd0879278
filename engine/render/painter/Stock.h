#pragma once

#include "engine/math/Bounds.h"
#include "engine/render/camera/Sketch.h"
#include "engine/render/gl/Store.h"
#include "engine/render/materials/Look.h"
#include "engine/render/shapes/Vertex.h"

#include <cstdint>
#include <span>
#include <vector>

namespace engine {

class Camera;
class Renderer;

// What the renderers show, kept on the card in the world's space and in its colours. A shape goes there when somebody
// first sees it, and again only when it is seen to have changed.
class Stock {
 public:
  // The triangles that one material draws.
  struct Piece {
    Look look;
    std::uint32_t firstIndex = 0, count = 0;
    bool castsShadow = false;
    bool operator==(const Piece&) const = default;
  };
  // What is known of a renderer.
  struct Item {
    Renderer* renderer = nullptr;  // nothing while the number is free
    Bounds bounds;
    bool wasSeen = false;        // in the picture that is being drawn
    bool isKnownAsSeen = false;  // what its object was told last

    // The rest holds after Prepare.
    bool isRestless = false;
    int sortingOrder = 0;
    std::vector<Piece> pieces;
    std::uint64_t listing = 0;  // another one whenever its pieces or their indices are others
    std::uint64_t form = 0;     // another one whenever its shadow may be another
    int movedAt = -1;           // the frame; never, while it is as it came

    bool MayCastShadow() const { return castsShadows && !facesCamera; }

   private:
    friend class Stock;
    struct Versions {
      std::uint64_t shape = 0, pose = 0, paint = 0;
      bool operator==(const Versions&) const = default;
    };
    Versions now, sent;
    bool facesCamera = false, castsShadows = false;
    Surface surface;                    // with its vertices only if it is likely to move
    std::vector<std::uint32_t> copied;  // the corners of which the last vertices are copies
    gl::Store::Piece onCard;
  };

  void Add(Renderer& renderer);
  void Remove(Renderer& renderer);
  // The card that had everything is gone.
  void StartAnew();
  void NextFrame() { frame_++; }
  int Frame() const { return frame_; }

  std::span<Item> Items() { return items_; }
  Item& operator[](std::uint32_t number) { return items_[number]; }

  // The numbers of all on the camera's layers, whose bounds are right now.
  void Survey(const Camera& camera, std::vector<std::uint32_t>& numbers);
  // See Camera::SketchOf.
  Sketch SketchOf(const Camera& camera, const Bounds& place);
  // Brings one of those to the card as it is now.
  Item& Prepare(std::uint32_t number, const Camera& camera);
  // The same for any renderer; nothing when it is not enabled.
  Item* Prepare(const Renderer& renderer, const Camera& camera);

  // What moves by its nature lies apart, so that the card need not wait for it to draw the rest.
  gl::VertexStore& Vertices(bool isRestless) { return isRestless ? restless_ : still_; }
  // Appends the indices of a piece, as they count in its store.
  static void AddIndices(const Item& item, const Piece& piece, std::vector<std::uint32_t>& indices);

 private:
  static void Notice(Item& item);
  bool Move(Item& item);
  void Build(Item& item, const Camera& camera);
  static std::vector<Piece> Paint(const Renderer& renderer, Surface& surface);
  void Send(Item& item, bool isRestless, const std::vector<Vertex>& vertices);

  std::vector<Item> items_;
  std::vector<int> freeNumbers_;
  gl::VertexStore still_, restless_;
  Surface built_;
  int frame_ = 0;
};

}  // namespace engine
