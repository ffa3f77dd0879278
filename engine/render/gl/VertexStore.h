#pragma once

#include "engine/render/Vertex.h"
#include "engine/render/gl/Card.h"

#include <cstdint>
#include <map>
#include <vector>

namespace engine::gl {

// Tells the card how vertices lie in the buffer that is bound.
void DescribeVertices();

// The vertices of everything that stands still, in one buffer on the card. Only what has changed is sent.
class VertexStore {
 public:
  // A piece of the buffer, by its first vertex.
  std::uint32_t Take(std::uint32_t count);
  void Return(std::uint32_t first, std::uint32_t count);
  void Set(std::uint32_t first, const std::vector<Vertex>& vertices);
  // Binds the buffer with all that has changed. The number of bytes that were sent.
  int Bind();
  std::uint32_t Size() const { return static_cast<std::uint32_t>(vertices_.size()); }

 private:
  std::vector<Vertex> vertices_;                 // as the card should have them
  std::map<std::uint32_t, std::uint32_t> free_;  // by the first vertex
  std::vector<std::pair<std::uint32_t, std::uint32_t>> changed_;
  std::size_t sent_ = 0;  // the buffer's size on the card
  Name buffer_ = Buffer(), array_ = VertexArray();
};

}  // namespace engine::gl
