#pragma once

#include "engine/math/Bounds.h"
#include "engine/render/camera/OcclusionBuffer.h"
#include "engine/render/gl/BufferPool.h"
#include "engine/render/materials/RenderState.h"
#include "engine/render/shapes/Vertex.h"

#include <cstdint>
#include <span>
#include <vector>

namespace engine {

class Camera;
class Renderer;

// The shapes of all enabled renderers, kept on the graphics card in world space and with their materials' colours. A
// shape is only sent when it is needed for a picture: the first time, and after a change.
class GeometryCache {
 public:
  // The triangles that use one material.
  struct Piece {
    RenderState state;
    std::uint32_t firstIndex = 0, count = 0;
    bool castsShadow = false;
    bool operator==(const Piece&) const = default;
  };
  // The data that is kept for each renderer.
  struct Item {
    Renderer* renderer = nullptr;  // nullptr while the item's number is free
    Bounds bounds;
    bool wasSeen = false;        // visible in the frame that is being drawn
    bool isKnownAsSeen = false;  // visible, as the object was last told

    // The following fields are valid after Prepare.
    bool isRestless = false;
    int sortingOrder = 0;
    std::vector<Piece> pieces;
    std::uint64_t listing = 0;  // changes whenever the pieces or their indices do
    std::uint64_t form = 0;     // changes whenever the item's shadow may have changed
    int movedAt = -1;           // frame in which the item last moved; -1 if it has not moved since it was added

    bool MayCastShadow() const { return castsShadows && !facesCamera; }

   private:
    friend class GeometryCache;
    struct Versions {
      std::uint64_t shape = 0, pose = 0, paint = 0;
      bool operator==(const Versions&) const = default;
    };
    Versions now, sent;
    bool facesCamera = false, castsShadows = false;
    Geometry geometry;                  // has vertices only if the item is likely to move
    std::vector<std::uint32_t> copied;  // for each copied vertex at the end of the list, the index of its original
    gl::BufferPool::Piece onCard;
  };

  void Add(Renderer& renderer);
  void Remove(Renderer& renderer);
  // Called when another OpenGL context is in use, because everything in the old one is lost.
  void StartAnew();
  void NextFrame() { frame_++; }
  int Frame() const { return frame_; }

  std::span<Item> Items() { return items_; }
  Item& operator[](std::uint32_t number) { return items_[number]; }

  // Fills `numbers` with all items on the camera's layers, and updates their bounds.
  void Survey(const Camera& camera, std::vector<std::uint32_t>& numbers);
  // See Camera::OccludersIn.
  OcclusionBuffer OccludersIn(const Camera& camera, const Bounds& place);
  // Sends the item to the graphics card if it has changed. Call Survey before this.
  Item& Prepare(std::uint32_t number, const Camera& camera);
  // Does the same without Survey(). Returns nullptr if the renderer is disabled.
  Item* Prepare(const Renderer& renderer, const Camera& camera);

  // Things that move all the time have a pool of their own, so that the card can draw the others without waiting for
  // them.
  gl::VertexPool& Vertices(bool isRestless) { return isRestless ? restless_ : still_; }
  // Appends the indices of a piece, as positions in the item's vertex pool.
  static void AddIndices(const Item& item, const Piece& piece, std::vector<std::uint32_t>& indices);

 private:
  static void Notice(Item& item);
  bool Move(Item& item);
  void Build(Item& item, const Camera& camera);
  static std::vector<Piece> Paint(const Renderer& renderer, Geometry& geometry);
  void Send(Item& item, bool isRestless, const std::vector<Vertex>& vertices);

  std::vector<Item> items_;
  std::vector<int> freeNumbers_;
  gl::VertexPool still_, restless_;
  Geometry built_;
  int frame_ = 0;
};

}  // namespace engine
