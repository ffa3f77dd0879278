#pragma once

#include "engine/render/painter/Stock.h"

#include <cstdint>
#include <list>
#include <span>
#include <vector>

namespace engine {

// Triangles that the card draws at one go.
struct DrawCall {
  const Look* look = nullptr;
  gl::VertexStore* vertices = nullptr;
  gl::Store* indices = nullptr;
  gl::Store::Piece piece;
  int triangles = 0;

  void Draw() const { vertices->Draw(*indices, piece); }
};

// Things whose order does not matter, with one call for all that have the same look. The lists stay on the card: what
// comes into sight is written into a gap or behind the rest, and what leaves is blanked out.
class DrawList {
 public:
  enum class Kind {
    Surfaces,  // all that a SortedList does not take
    Shadows,   // all that cast one, whatever they look like
  };
  explicit DrawList(Kind kind) : kind_(kind) {}

  // From now on it has these prepared items.
  void Set(Stock& stock, std::span<const std::uint32_t> numbers);
  // Appends them, lower queues first. They hold until the next Set.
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
    std::uint64_t listing = 0;  // the item's; 0 while it is not in the list
    bool stays = false;
    std::vector<Place> places;
  };

  Batch& BatchFor(const Stock::Item& item, const Look& look);
  void Enter(Entry& entry, const Stock::Item& item);
  void Blank(const std::vector<Place>& places);
  bool HasManyGaps() const;

  Kind kind_;
  std::list<Batch> batches_;    // in the order of drawing
  std::vector<Entry> entries_;  // by the items' numbers
  std::vector<std::uint32_t> listed_, indices_;
};

// What is transparent, from far to near. Neighbours with the same look share a call.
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
