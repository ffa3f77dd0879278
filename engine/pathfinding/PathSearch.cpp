#include "engine/pathfinding/PathSearch.h"

#include <algorithm>
#include <utility>

namespace engine {

void PathSearch::Begin(std::size_t nodes) {
  open_.clear();
  next_ = {};
  if (records_.size() < nodes) records_.resize(nodes);
  if (++id_ == 0) {  // after four billion searches, old records must not seem to be new
    for (SearchRecord& record : records_) record.searchId = 0;
    id_ = 1;
  }
}

bool PathSearch::Knows(const GraphNode& node) const {
  auto index = static_cast<std::size_t>(node.NodeIndex());
  return index < records_.size() && records_[index].searchId == id_;
}

void PathSearch::Consider(Path& path, SearchRecord& from, GraphNode& to, std::uint32_t cost) {
  SearchRecord& record = records_[static_cast<std::size_t>(to.NodeIndex())];
  if (record.searchId != id_) {
    if (!path.CanTraverse(to)) return;
    record.node = &to;
    record.parent = &from;
    record.searchId = id_;
    record.cost = cost;
    record.H = path.Estimate(to);
    record.UpdateG(path);
    Push(record);
  } else if (from.G + cost + path.TraversalCost(to) < record.G) {
    record.cost = cost;
    record.parent = &from;
    if (!record.isOpen) return to.UpdateRecursiveG(path, record, *this);
    record.UpdateG(path);  // the nodes reached through it are updated when it is opened
    Push(record);
  } else if (record.G + cost + path.TraversalCost(*from.node) < from.G) {
    from.cost = cost;
    from.parent = &record;
    from.node->UpdateRecursiveG(path, from, *this);
  }
}

// Returns a number with the cost of the whole way in its high bits and the estimated rest in its low bits.
std::uint64_t PathSearch::RankOf(const SearchRecord& record) {
  constexpr int kBitsOfRest = 28;
  constexpr std::uint64_t kMostRest = (std::uint64_t{1} << kBitsOfRest) - 1,
                          kMostTotal = ~std::uint64_t{0} >> kBitsOfRest;
  return std::min(record.G + record.H, kMostTotal) << kBitsOfRest | std::min<std::uint64_t>(record.H, kMostRest);
}

void PathSearch::Push(SearchRecord& record) {
  record.isOpen = true;
  Entry entry{RankOf(record), &record};
  if (entry.rank < next_.rank) std::swap(entry, next_);
  if (!entry.record) return;
  open_.push_back(entry);
  Rise(open_.size() - 1, entry);
}

void PathSearch::Rise(std::size_t place, const Entry& entry) {
  for (std::size_t above; place > 0 && entry.rank < open_[above = (place - 1) / 4].rank; place = above) {
    open_[place] = open_[above];
  }
  open_[place] = entry;
}

SearchRecord* PathSearch::Pop() {
  while (next_.record || !open_.empty()) {
    Entry first;
    if (next_.record && (open_.empty() || next_.rank <= open_.front().rank)) {
      first = std::exchange(next_, {});
    } else {
      first = open_.front();
      RemoveFirst();
    }
    if (!first.record->isOpen || first.rank != RankOf(*first.record)) continue;
    first.record->isOpen = false;
    return first.record;
  }
  return nullptr;
}

// Removes the first entry and fills its place from below, level by level. The last entry then goes to the bottom, where
// it most often belongs.
void PathSearch::RemoveFirst() {
  Entry last = open_.back();
  open_.pop_back();
  const std::size_t count = open_.size();
  Entry* open = open_.data();
  // Chooses without a branch, because the processor could not predict which rank is lower.
  auto choose = [](std::uint64_t isSecond, std::uint64_t first, std::uint64_t second) {
    return first ^ ((first ^ second) & -isSecond);
  };
  std::size_t place = 0, below = 1;
  for (; below + 3 < count; below = 4 * place + 1) {
    std::uint64_t a = open[below].rank, b = open[below + 1].rank, c = open[below + 2].rank, d = open[below + 3].rank;
    std::uint64_t isB = b < a, isD = d < c;
    std::uint64_t isRight = choose(isD, c, d) < choose(isB, a, b);
    std::size_t least = below + choose(isRight, isB, 2 + isD);
    open[place] = open[least];
    place = least;
  }
  if (below < count) {
    std::size_t least = below;
    while (++below < count) least = open[below].rank < open[least].rank ? below : least;
    open[place] = open[least];
    place = least;
  }
  if (count > 0) Rise(place, last);
}

}  // namespace engine
