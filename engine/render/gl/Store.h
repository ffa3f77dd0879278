#pragma once

#include "engine/render/gl/Card.h"
#include "engine/render/shapes/Vertex.h"

#include <cstddef>
#include <cstdint>
#include <map>
#include <span>

namespace engine::gl {

// How many bytes all stores have sent since this was last asked.
std::size_t TakeSentBytes();

// A buffer on the card in which many have a piece each, which they fill when they please. It grows on the card, so that
// nothing is sent twice. It does not outlive the card: whoever has one makes another then.
class Store {
 public:
  // In elements.
  struct Piece {
    std::uint32_t first = 0, count = 0;
    bool operator==(const Piece&) const = default;
  };

  explicit Store(std::size_t elementBytes) : elementBytes_(elementBytes) {}

  Piece Take(std::uint32_t count);
  void Return(Piece piece);
  // Returns all.
  void Clear();
  void Send(Piece piece, const void* elements);

  std::uint32_t Taken() const { return taken_; }
  // Where the last piece ends. There may be gaps before it.
  std::uint32_t End() const { return end_; }
  // Another one after it has grown.
  GLuint Buffer() { return buffer_.Get(); }

 private:
  void Grow();

  std::size_t elementBytes_;
  std::map<std::uint32_t, std::uint32_t> gaps_;  // their sizes by their beginnings
  std::uint32_t taken_ = 0, end_ = 0, size_ = 0;
  Name buffer_ = gl::Buffer();
};

class VertexStore : public Store {
 public:
  VertexStore() : Store(sizeof(Vertex)) {}
  // Draws the triangles that a piece of the other store lists.
  void Draw(Store& indices, Piece piece);

 private:
  Name array_ = VertexArray();
};

}  // namespace engine::gl
