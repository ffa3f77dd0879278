#pragma once

#include "engine/render/painter/GeometryCache.h"

#include <cstdint>
#include <list>
#include <span>
#include <vector>

namespace engine {

// Triangles that are drawn in one call.
struct DrawCall {
  const RenderState* state = nullptr;
  gl::VertexPool* vertices = nullptr;
  gl::BufferPool* indices = nullptr;
  gl::BufferPool::Piece piece;
  int triangles = 0;

  void Draw() const { vertices->Draw(*indices, piece); }
};

// Draws things whose order does not matter, with one call for all that have the same RenderState. The lists of indices
// stay on the graphics card: things that come into view are written into a gap or at the end, and things that leave are
// overwritten with empty triangles.
class DrawList {
 public:
  enum class Kind {
    Surfaces,  // everything that SortedList does not take
    Shadows,   // everything that casts a shadow, whatever its RenderState
  };
  explicit DrawList(Kind kind) : kind_(kind) {}

  // Replaces the content of the list by these items, which GeometryCache::Prepare has prepared.
  void Set(GeometryCache& cache, std::span<const std::uint32_t> numbers);
  // Appends the draw calls to `calls`, lower queues first. They are valid until the next Set.
  void AddCalls(GeometryCache& cache, std::vector<DrawCall>& calls);

 private:
  struct Batch {
    RenderState state;
    int sortingOrder = 0;
    bool isRestless = false;
    gl::BufferPool indices{sizeof(std::uint32_t)};
  };
  struct Place {
    Batch* batch = nullptr;
    gl::BufferPool::Piece piece;
  };
  struct Entry {
    std::uint64_t listing = 0;  // the item's `listing` when it was added; 0 while it is not in the list
    bool stays = false;
    std::vector<Place> places;
  };

  Batch& BatchFor(const GeometryCache::Item& item, const RenderState& state);
  void Enter(Entry& entry, const GeometryCache::Item& item);
  void Blank(const std::vector<Place>& places);
  bool HasManyGaps() const;

  Kind kind_;
  std::list<Batch> batches_;    // in the order of drawing
  std::vector<Entry> entries_;  // by item number
  std::vector<std::uint32_t> listed_, indices_;
};

// Draws transparent things, from far to near. Those that follow each other and have the same RenderState share a call.
class SortedList {
 public:
  static bool Takes(const RenderState& state) { return state.queue > 2500; }

  void Set(GeometryCache& cache, std::span<const std::uint32_t> numbers, const Vector3& forward);
  void AddCalls(GeometryCache& cache, std::vector<DrawCall>& calls);

 private:
  struct Entry {
    int queue = 0, sortingOrder = 0;
    float nearness = 0;
    std::uint32_t item = 0, piece = 0;
    auto operator<=>(const Entry&) const = default;
  };
  struct Run {
    RenderState state;
    bool isRestless = false;
    gl::BufferPool::Piece piece;
  };
  void Send(GeometryCache& cache);

  std::vector<Entry> entries_;
  std::uint64_t version_ = 0;
  std::vector<Run> runs_;
  std::vector<std::uint32_t> indices_, sent_;
  gl::BufferPool pool_{sizeof(std::uint32_t)};
};

}  // namespace engine
