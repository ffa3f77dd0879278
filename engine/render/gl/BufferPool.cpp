/*
 * Hands out ranges of one large buffer and draws from them. Take and Return only keep the books:
 * gaps below `end_`, and `end_` itself. The buffer on the card follows in Send, which grows it
 * first if the pieces have outrun its size. The count of sent bytes is shared by all pools.
 */
#include "engine/render/gl/BufferPool.h"

#include <algorithm>
#include <utility>

namespace engine::gl {
namespace {

constexpr std::uint32_t kFirstSize = 1 << 10;

std::size_t sentBytes = 0;

const void* At(std::size_t offset) { return reinterpret_cast<const void*>(offset); }

}  // namespace

std::size_t TakeSentBytes() { return std::exchange(sentBytes, 0); }

BufferPool::Piece BufferPool::Take(std::uint32_t count) {
  if (count == 0) return {};
  taken_ += count;
  // Takes the lowest gap that is large enough, and extends the end only if there is none.
  auto fits = std::ranges::find_if(gaps_, [&](auto& gap) { return gap.second >= count; });
  if (fits == gaps_.end()) return {std::exchange(end_, end_ + count), count};
  auto [first, size] = *fits;
  gaps_.erase(fits);
  // Taking 5 from a gap of 20 at 10 leaves a gap of 15 at 15.
  if (size > count) gaps_.emplace(first + count, size - count);
  return {first, count};
}

void BufferPool::Return(Piece piece) {
  if (piece.count == 0) return;
  taken_ -= piece.count;
  auto [first, size] = piece;
  // Joins the piece with the gaps directly after and before it, so that no two gaps ever touch.
  auto next = gaps_.lower_bound(first);
  if (next != gaps_.end() && next->first == first + size) {
    size += next->second;
    next = gaps_.erase(next);
  }
  if (next != gaps_.begin() && std::prev(next)->first + std::prev(next)->second == first) {
    first = std::prev(next)->first;
    size += std::prev(next)->second;
    gaps_.erase(std::prev(next));
  }
  // A gap at the end is not stored; the end moves back instead.
  if (first + size == end_) {
    end_ = first;
  } else {
    gaps_.emplace(first, size);
  }
}

void BufferPool::Clear() {
  gaps_.clear();
  taken_ = end_ = 0;
}

void BufferPool::Grow() {
  // Half as much again leaves room for later pieces: an end of 3000 gives 4500 elements.
  std::uint32_t size = std::max(kFirstSize, end_ + end_ / 2);
  Object larger = gl::Buffer();
  glBindBuffer(GL_COPY_WRITE_BUFFER, larger.Get());
  glBufferData(GL_COPY_WRITE_BUFFER, static_cast<GLsizeiptr>(size * elementBytes_), nullptr, GL_DYNAMIC_DRAW);
  if (size_ > 0) {
    glBindBuffer(GL_COPY_READ_BUFFER, buffer_.Get());
    glCopyBufferSubData(GL_COPY_READ_BUFFER, GL_COPY_WRITE_BUFFER, 0, 0,
                        static_cast<GLsizeiptr>(size_ * elementBytes_));
  }
  buffer_ = std::move(larger);
  size_ = size;
}

void BufferPool::Send(Piece piece, const void* elements) {
  if (piece.count == 0) return;
  if (end_ > size_) Grow();
  std::size_t bytes = piece.count * elementBytes_;
  // The copy targets are no part of a vertex array's state, so sending does not disturb the one
  // that is bound.
  glBindBuffer(GL_COPY_WRITE_BUFFER, buffer_.Get());
  glBufferSubData(GL_COPY_WRITE_BUFFER, static_cast<GLintptr>(piece.first * elementBytes_),
                  static_cast<GLsizeiptr>(bytes), elements);
  sentBytes += bytes;
}

void VertexPool::Draw(BufferPool& indices, Piece piece) {
  glBindVertexArray(array_.Get());
  glBindBuffer(GL_ARRAY_BUFFER, Buffer());
  for (GLuint place = 0; place < 4; place++) glEnableVertexAttribArray(place);
  constexpr GLsizei kSize = sizeof(Vertex);
  // Set for each draw, because a vertex array remembers the buffer behind each attribute, and
  // growing replaces that buffer.
  glVertexAttribPointer(0, 3, GL_FLOAT, false, kSize, At(offsetof(Vertex, position)));
  glVertexAttribPointer(1, 4, GL_BYTE, true, kSize, At(offsetof(Vertex, normal)));
  glVertexAttribPointer(2, 2, GL_FLOAT, false, kSize, At(offsetof(Vertex, uv)));
  glVertexAttribPointer(3, 4, GL_UNSIGNED_BYTE, true, kSize, At(offsetof(Vertex, color)));
  glBindBuffer(GL_ELEMENT_ARRAY_BUFFER, indices.Buffer());
  glDrawElements(GL_TRIANGLES, static_cast<GLsizei>(piece.count), GL_UNSIGNED_INT,
                 At(piece.first * sizeof(std::uint32_t)));
}

}  // namespace engine::gl
