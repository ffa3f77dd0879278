/*
 * Keeps vertices in one array in memory and copies it to a buffer on the card. Take hands out a
 * range from the gaps, Set fills it and notes the change, and Bind sends what is noted, or
 * everything once the array has grown. Return gives a range back to the gaps.
 */
#include "engine/render/gl/VertexStore.h"

#include <algorithm>
#include <cstddef>

namespace engine::gl {
namespace {

constexpr std::uint32_t kFirstSize = 1 << 14;

const void* At(std::size_t offset) { return reinterpret_cast<const void*>(offset); }

}  // namespace

void DescribeVertices() {
  for (GLuint place = 0; place < 4; place++) glEnableVertexAttribArray(place);
  constexpr GLsizei kSize = sizeof(Vertex);
  glVertexAttribPointer(0, 3, GL_FLOAT, false, kSize, At(offsetof(Vertex, position)));
  glVertexAttribPointer(1, 4, GL_BYTE, true, kSize, At(offsetof(Vertex, normal)));
  glVertexAttribPointer(2, 2, GL_FLOAT, false, kSize, At(offsetof(Vertex, uv)));
  glVertexAttribPointer(3, 4, GL_UNSIGNED_BYTE, true, kSize, At(offsetof(Vertex, color)));
}

std::uint32_t VertexStore::Take(std::uint32_t count) {
  if (count == 0) return 0;
  auto fits = std::ranges::find_if(free_, [&](auto& gap) { return gap.second >= count; });
  if (fits == free_.end()) {
    auto end = static_cast<std::uint32_t>(vertices_.size());
    // At least doubles, so that many small pieces rarely make it grow. Return joins the new room
    // to a gap at the old end, so the last gap is sure to fit.
    vertices_.resize(std::max({kFirstSize, end * 2, end + count}));
    Return(end, static_cast<std::uint32_t>(vertices_.size()) - end);
    fits = std::prev(free_.end());
  }
  // A copy, because erasing ends the life of the gap.
  auto [first, size] = *fits;
  free_.erase(fits);
  if (size > count) free_.emplace(first + count, size - count);
  return first;
}

// Gaps never touch: with gaps 0+4 and 10+5, returning 4+6 joins the next one to 4+11 and then the
// previous one to 0+15.
void VertexStore::Return(std::uint32_t first, std::uint32_t count) {
  if (count == 0) return;
  auto gap = free_.emplace(first, count).first;
  auto next = std::next(gap);
  if (next != free_.end() && gap->first + gap->second == next->first) {
    gap->second += next->second;
    free_.erase(next);
  }
  if (gap == free_.begin()) return;
  auto previous = std::prev(gap);
  if (previous->first + previous->second != gap->first) return;
  previous->second += gap->second;
  free_.erase(gap);
}

void VertexStore::Set(std::uint32_t first, const std::vector<Vertex>& vertices) {
  if (vertices.empty()) return;
  std::ranges::copy(vertices, vertices_.begin() + first);
  changed_.emplace_back(first, static_cast<std::uint32_t>(vertices.size()));
}

int VertexStore::Bind() {
  bool isNew = !array_.Exists();
  if (isNew) sent_ = 0;
  glBindVertexArray(array_.Get());
  glBindBuffer(GL_ARRAY_BUFFER, buffer_.Get());
  std::size_t bytes = 0;
  // A buffer cannot grow in place, so everything is sent, which includes the noted changes.
  if (sent_ < vertices_.size()) {
    sent_ = vertices_.size();
    bytes = sent_ * sizeof(Vertex);
    glBufferData(GL_ARRAY_BUFFER, static_cast<GLsizeiptr>(bytes), vertices_.data(), GL_DYNAMIC_DRAW);
  } else {
    for (auto [first, count] : changed_) {
      glBufferSubData(GL_ARRAY_BUFFER, static_cast<GLintptr>(first * sizeof(Vertex)),
                      static_cast<GLsizeiptr>(count * sizeof(Vertex)), &vertices_[first]);
      bytes += count * sizeof(Vertex);
    }
  }
  changed_.clear();
  // The array object remembers the layout and the buffer, so once is enough.
  if (isNew) DescribeVertices();
  return static_cast<int>(bytes);
}

}  // namespace engine::gl
