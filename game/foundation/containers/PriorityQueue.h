#pragma once

#include <map>
#include <stdexcept>
#include <utility>

// Returns its values by priority, the smallest first. Values of the same priority are returned in the order in which
// they were added.
template <class P, class V>
class PriorityQueue {
 public:
  void Enqueue(const P& priority, V value) { list_.emplace(priority, std::move(value)); }
  // Throws std::out_of_range if the queue is empty; so does Peek.
  V Dequeue() {
    auto first = First();
    V value = std::move(first->second);
    list_.erase(first);
    return value;
  }
  const V& Peek() { return First()->second; }
  bool IsEmpty() const { return list_.empty(); }
  void Clear() { list_.clear(); }

 protected:
  auto First() {
    if (list_.empty()) throw std::out_of_range("The queue is empty");
    return list_.begin();
  }

 private:
  std::multimap<P, V> list_;  // equal keys stay in the order of insertion
};
