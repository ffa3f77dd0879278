#pragma once

#include "engine/render/gl/Context.h"
#include "engine/render/shapes/Vertex.h"

#include <cstddef>
#include <cstdint>
#include <map>
#include <span>

namespace engine::gl {

// Returns the number of bytes that all pools have sent since the last call.
std::size_t TakeSentBytes();

// A buffer on the graphics card from which many users take pieces (suballocation). They may fill them at any time. When
// the buffer grows, its content is copied on the card and not sent again. It is lost when the context is closed, and
// its owner must then create another.
class BufferPool {
 public:
  // Position and size, counted in elements.
  struct Piece {
    std::uint32_t first = 0, count = 0;
    bool operator==(const Piece&) const = default;
  };

  explicit BufferPool(std::size_t elementBytes) : elementBytes_(elementBytes) {}

  Piece Take(std::uint32_t count);
  void Return(Piece piece);
  // Frees all pieces.
  void Clear();
  void Send(Piece piece, const void* elements);

  std::uint32_t Taken() const { return taken_; }
  // Returns where the last piece ends. There may be gaps before it.
  std::uint32_t End() const { return end_; }
  // Returns the OpenGL name of the buffer, which is another one after the pool has grown.
  GLuint Buffer() { return buffer_.Get(); }

 private:
  void Grow();

  std::size_t elementBytes_;
  std::map<std::uint32_t, std::uint32_t> gaps_;  // the size of each gap by its first element
  std::uint32_t taken_ = 0, end_ = 0, size_ = 0;
  Object buffer_ = gl::Buffer();
};

class VertexPool : public BufferPool {
 public:
  VertexPool() : BufferPool(sizeof(Vertex)) {}
  // Draws the triangles whose indices are in this piece of `indices`.
  void Draw(BufferPool& indices, Piece piece);

 private:
  Object array_ = VertexArray();
};

}  // namespace engine::gl
