#pragma once

#include "engine/platform/time/DateTime.h"

#include <map>
#include <memory>

class ITimer;

// Timers, sorted by the time at which they are due. Timers with the same time stay in the order in which they were
// added.
class TimerList {
 public:
  using Timers = std::multimap<engine::DateTime, std::shared_ptr<ITimer>>;

  // Throws std::invalid_argument if `element` is nullptr.
  void Add(std::shared_ptr<ITimer> element);
  // Does nothing if the timer is not in the list.
  void Remove(const ITimer& element);
  void Clear() { list_.clear(); }

  // Returns nullptr if the list is empty.
  std::shared_ptr<ITimer> First() const { return list_.empty() ? nullptr : list_.begin()->second; }
  int Count() const { return static_cast<int>(list_.size()); }
  Timers::const_iterator begin() const { return list_.begin(); }
  Timers::const_iterator end() const { return list_.end(); }

 private:
  Timers list_;
};
