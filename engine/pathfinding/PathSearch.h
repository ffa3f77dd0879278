#pragma once

#include "engine/pathfinding/GraphNode.h"
#include "engine/pathfinding/Path.h"

#include <cstdint>
#include <vector>

namespace engine {

// What the current search knows of a node: the best way to it so far.
struct SearchRecord {
  GraphNode* node = nullptr;
  SearchRecord* parent = nullptr;
  std::uint64_t G = 0;         // the cost of the way from the start
  std::uint32_t H = 0;         // the estimated cost of the rest
  std::uint32_t cost = 0;      // of the last step
  std::uint32_t searchId = 0;  // the search that it belongs to; other searches left it behind
  bool isOpen = false;

  void UpdateG(const Path& path) { G = (parent ? parent->G : 0) + cost + path.TraversalCost(*node); }
};

// The open and the known nodes of the search that is under way. Nodes are opened in the order of their cost and
// estimate together; of equal ones the nearer to the goal first.
class PathSearch {
 public:
  // Forgets the last search; there are so many nodes now.
  void Begin(std::size_t nodes);
  std::uint32_t Id() const { return id_; }
  SearchRecord& Record(GraphNode& node) {
    SearchRecord& record = records_[static_cast<std::size_t>(node.NodeIndex())];
    record.node = &node;
    return record;
  }
  bool Knows(const GraphNode& node) const;

  // Opens a node, or again when the way to it has become cheaper.
  void Push(SearchRecord& record);
  // The most promising one; nothing when all has been searched.
  SearchRecord* Pop();

  // The whole of a node's dealing with one neighbour: takes the way there, or the way back, when it is better than the
  // one that was known.
  void Offer(Path& path, SearchRecord& from, GraphNode& to, std::uint32_t cost) {
    const SearchRecord& record = records_[static_cast<std::size_t>(to.NodeIndex())];
    // Most neighbours are known, and neither way is better.
    if (record.searchId == id_ && record.G <= from.G + cost && from.G <= record.G + cost) return;
    Consider(path, from, to, cost);
  }

 private:
  // A node can have several; what it cost when it was dearer is passed over. Its record is then not touched whenever
  // the heap moves an entry, which costs more than all the comparing.
  struct Entry {
    std::uint64_t rank = ~std::uint64_t{0};  // the lowest first
    SearchRecord* record = nullptr;
  };
  void Consider(Path& path, SearchRecord& from, GraphNode& to, std::uint32_t cost);
  static std::uint64_t RankOf(const SearchRecord& record);
  void Rise(std::size_t place, const Entry& entry);
  void RemoveFirst();

  std::vector<SearchRecord> records_;  // by node index
  std::vector<Entry> open_;            // a heap
  // The best of what was opened last: the search often goes straight on, and this need not go through the heap.
  Entry next_;
  std::uint32_t id_ = 0;
};

}  // namespace engine
