#pragma once

#include "engine/platform/time/DateTime.h"

#include <functional>
#include <map>

namespace sandbox {

// What the servers mean to do later, by the clock that a test can turn.
class Agenda {
 public:
  void After(double seconds, std::function<void()> work);
  void At(engine::DateTime date, std::function<void()> work);
  // Does what is due, in order. What that plans counts from when it was due, so a clock that leaps skips nothing.
  void CatchUp();

 private:
  std::multimap<engine::DateTime, std::function<void()>> due_;
  const engine::DateTime* running_ = nullptr;
};

}  // namespace sandbox
