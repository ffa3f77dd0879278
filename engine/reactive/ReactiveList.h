/*
 * Wraps a vector and sends its size through a stream when an operation changes the count. The
 * items can only be read from outside, so additions and replacements pass through methods that
 * notify.
 */
#pragma once

#include "engine/reactive/Stream.h"

#include <vector>

namespace engine {

// A list that notifies subscribers when its size changes.
template <class T>
class ReactiveList {
 public:
  ReactiveList() = default;
  explicit ReactiveList(std::vector<T> items) : items_(std::move(items)) {}

  const std::vector<T>& Items() const { return items_; }
  int Count() const { return static_cast<int>(items_.size()); }
  auto begin() const { return items_.begin(); }
  auto end() const { return items_.end(); }

  void Add(T item) {
    items_.push_back(std::move(item));
    // Sent after the insertion, so subscribers already see the new item.
    countChanged_.Send(Count());
  }
  void Assign(std::vector<T> items) {
    int before = Count();
    items_ = std::move(items);
    // Replacing three items with three others sends nothing.
    if (Count() != before) countChanged_.Send(Count());
  }
  // Clearing an empty list sends nothing either.
  void Clear() { Assign({}); }

  // Sends the new size.
  const Observable<int>& CountChanged() const { return countChanged_; }

 private:
  std::vector<T> items_;
  Stream<int> countChanged_;
};

}  // namespace engine
