#pragma once

#include "engine/pathfinding/GraphNode.h"
#include "engine/pathfinding/Path.h"

#include <cstdint>
#include <vector>

namespace engine {

// What the current search knows of a node: the cheapest way to it so far.
struct SearchRecord {
  GraphNode* node = nullptr;
  SearchRecord* parent = nullptr;
  std::uint64_t G = 0;         // cost of the way from the start
  std::uint32_t H = 0;         // estimated cost of the way to the goal
  std::uint32_t cost = 0;      // cost of the last step
  std::uint32_t searchId = 0;  // the search that wrote this record; later searches ignore it
  bool isOpen = false;

  void UpdateG(const Path& path) { G = (parent ? parent->G : 0) + cost + path.TraversalCost(*node); }
};

// The nodes that the current search has reached. Pop() returns them in the order of their cost plus the estimated rest;
// of equal ones, the node nearer to the goal comes first.
class PathSearch {
 public:
  // Forgets the last search. `nodes` is the present number of nodes.
  void Begin(std::size_t nodes);
  std::uint32_t Id() const { return id_; }
  SearchRecord& Record(GraphNode& node) {
    SearchRecord& record = records_[static_cast<std::size_t>(node.NodeIndex())];
    record.node = &node;
    return record;
  }
  bool Knows(const GraphNode& node) const;

  // Adds a node for Pop(). Called again when the way to the node has become cheaper.
  void Push(SearchRecord& record);
  // Removes and returns the most promising node, or nullptr if all have been searched.
  SearchRecord* Pop();

  // Called by the node of `from` for each of its neighbours. Uses the step between the two, in either direction, if it
  // makes a way cheaper than the one known so far.
  void Offer(Path& path, SearchRecord& from, GraphNode& to, std::uint32_t cost) {
    const SearchRecord& record = records_[static_cast<std::size_t>(to.NodeIndex())];
    // Most neighbours are known already, and the step makes the way to neither node cheaper.
    if (record.searchId == id_ && record.G <= from.G + cost && from.G <= record.G + cost) return;
    Consider(path, from, to, cost);
  }

 private:
  // A node whose cost falls gets another entry, and Pop() skips the old one. This is quicker than noting in the records
  // where the heap has their entries.
  struct Entry {
    std::uint64_t rank = ~std::uint64_t{0};  // the lowest comes first
    SearchRecord* record = nullptr;
  };
  void Consider(Path& path, SearchRecord& from, GraphNode& to, std::uint32_t cost);
  static std::uint64_t RankOf(const SearchRecord& record);
  void Rise(std::size_t place, const Entry& entry);
  void RemoveFirst();

  std::vector<SearchRecord> records_;  // indexed by GraphNode::NodeIndex()
  std::vector<Entry> open_;            // a heap
  // The best of the newly added entries. The search often continues with it, which saves putting it into the heap.
  Entry next_;
  std::uint32_t id_ = 0;
};

}  // namespace engine
