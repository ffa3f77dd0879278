#pragma once

#include "engine/render/painter/Stock.h"

#include <cstdint>
#include <list>
#include <span>
#include <vector>

namespace engine {

// Triangles that are drawn in one call.
struct DrawCall {
  const Look* look = nullptr;
  gl::VertexStore* vertices = nullptr;
  gl::Store* indices = nullptr;
  gl::Store::Piece piece;
  int triangles = 0;

  void Draw() const { vertices->Draw(*indices, piece); }
};

// Draws things whose order does not matter, with one call for all that have the same look. The lists of indices stay on
// the graphics card: things that come into view are written into a gap or at the end, and things that leave are
// overwritten with empty triangles.
class DrawList {
 public:
  enum class Kind {
    Surfaces,  // everything that SortedList does not take
    Shadows,   // everything that casts a shadow, whatever its look
  };
  explicit DrawList(Kind kind) : kind_(kind) {}

  // Replaces the content of the list by these items, which Stock::Prepare has prepared.
  void Set(Stock& stock, std::span<const std::uint32_t> numbers);
  // Appends the draw calls to `calls`, lower queues first. They are valid until the next Set.
  void AddCalls(Stock& stock, std::vector<DrawCall>& calls);

 private:
  struct Batch {
    Look look;
    int sortingOrder = 0;
    bool isRestless = false;
    gl::Store indices{sizeof(std::uint32_t)};
  };
  struct Place {
    Batch* batch = nullptr;
    gl::Store::Piece piece;
  };
  struct Entry {
    std::uint64_t listing = 0;  // the item's `listing` when it was added; 0 while it is not in the list
    bool stays = false;
    std::vector<Place> places;
  };

  Batch& BatchFor(const Stock::Item& item, const Look& look);
  void Enter(Entry& entry, const Stock::Item& item);
  void Blank(const std::vector<Place>& places);
  bool HasManyGaps() const;

  Kind kind_;
  std::list<Batch> batches_;    // in the order of drawing
  std::vector<Entry> entries_;  // by item number
  std::vector<std::uint32_t> listed_, indices_;
};

// Draws transparent things, from far to near. Those that follow each other and have the same look share a call.
class SortedList {
 public:
  static bool Takes(const Look& look) { return look.queue > 2500; }

  void Set(Stock& stock, std::span<const std::uint32_t> numbers, const Vector3& forward);
  void AddCalls(Stock& stock, std::vector<DrawCall>& calls);

 private:
  struct Entry {
    int queue = 0, sortingOrder = 0;
    float nearness = 0;
    std::uint32_t item = 0, piece = 0;
    auto operator<=>(const Entry&) const = default;
  };
  struct Run {
    Look look;
    bool isRestless = false;
    gl::Store::Piece piece;
  };
  void Send(Stock& stock);

  std::vector<Entry> entries_;
  std::uint64_t version_ = 0;
  std::vector<Run> runs_;
  std::vector<std::uint32_t> indices_, sent_;
  gl::Store store_{sizeof(std::uint32_t)};
};

}  // namespace engine
