#include "engine/pathfinding/PathSearch.h"

namespace engine {

void PathSearch::Begin(std::size_t nodes) {
  for (const Entry& entry : open_) entry.record->place = -1;
  open_.clear();
  if (records_.size() < nodes) records_.resize(nodes);
  if (++id_ == 0) {  // after four billion searches the old numbers must not come back
    for (SearchRecord& record : records_) record.searchId = 0;
    id_ = 1;
  }
}

bool PathSearch::Knows(const GraphNode& node) const {
  auto index = static_cast<std::size_t>(node.NodeIndex());
  return index < records_.size() && records_[index].searchId == id_;
}

void PathSearch::Offer(Path& path, SearchRecord& from, GraphNode& to, std::uint32_t cost) {
  if (!path.CanTraverse(to)) return;
  SearchRecord& record = Record(to);
  if (record.searchId != id_) {
    record.parent = &from;
    record.searchId = id_;
    record.cost = cost;
    record.H = path.Estimate(to);
    record.UpdateG(path);
    Push(record);
  } else if (from.G + cost + path.TraversalCost(to) < record.G) {
    record.cost = cost;
    record.parent = &from;
    to.UpdateRecursiveG(path, record, *this);
  } else if (record.G + cost + path.TraversalCost(*from.node) < from.G) {
    from.cost = cost;
    from.parent = &record;
    from.node->UpdateRecursiveG(path, from, *this);
  }
}

void PathSearch::Push(SearchRecord& record) {
  Entry entry{record.G + record.H, record.H, &record};
  if (record.place < 0) {
    open_.push_back(entry);
    Rise(open_.size() - 1, entry);
  } else {
    auto place = static_cast<std::size_t>(record.place);
    entry < open_[place] ? Rise(place, entry) : Sink(place, entry);
  }
}

SearchRecord* PathSearch::Pop() {
  if (open_.empty()) return nullptr;
  SearchRecord* first = open_.front().record;
  first->place = -1;
  Entry last = open_.back();
  open_.pop_back();
  if (!open_.empty()) Sink(0, last);
  return first;
}

void PathSearch::Put(std::size_t place, const Entry& entry) {
  open_[place] = entry;
  entry.record->place = static_cast<std::int32_t>(place);
}

void PathSearch::Rise(std::size_t place, const Entry& entry) {
  while (place > 0) {
    std::size_t above = (place - 1) / 4;
    if (!(entry < open_[above])) break;
    Put(place, open_[above]);
    place = above;
  }
  Put(place, entry);
}

void PathSearch::Sink(std::size_t place, const Entry& entry) {
  while (true) {
    std::size_t below = 4 * place + 1;
    if (below >= open_.size()) break;
    std::size_t end = std::min(below + 4, open_.size());
    for (std::size_t i = below + 1; i < end; i++) {
      if (open_[i] < open_[below]) below = i;
    }
    if (!(open_[below] < entry)) break;
    Put(place, open_[below]);
    place = below;
  }
  Put(place, entry);
}

}  // namespace engine
