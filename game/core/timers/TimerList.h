#pragma once

#include "engine/platform/time/DateTime.h"

#include <map>
#include <memory>

class ITimer;

// Timers in the order in which they are due; those that are due together in the order in which they came.
class TimerList {
 public:
  using Timers = std::multimap<engine::DateTime, std::shared_ptr<ITimer>>;

  // Throws std::invalid_argument for nothing.
  void Add(std::shared_ptr<ITimer> element);
  // Does nothing when it is not among them.
  void Remove(const ITimer& element);
  void Clear() { list_.clear(); }

  // Nothing when there is none.
  std::shared_ptr<ITimer> First() const { return list_.empty() ? nullptr : list_.begin()->second; }
  int Count() const { return static_cast<int>(list_.size()); }
  Timers::const_iterator begin() const { return list_.begin(); }
  Timers::const_iterator end() const { return list_.end(); }

 private:
  Timers list_;
};
