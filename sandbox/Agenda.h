#pragma once

#include "engine/platform/time/DateTime.h"

#include <functional>
#include <map>

namespace sandbox {

// What the servers plan to do later, by the engine's clock, which a test can turn.
class Agenda {
 public:
  void After(double seconds, std::function<void()> work);
  void At(engine::DateTime date, std::function<void()> work);
  // Does everything that is due, in order. If that work calls After, the seconds count from when the work was due, so
  // nothing is skipped when the clock leaps. If the machine's clock was put back, all work moves back with it, so work
  // for a certain date has to look at that date again.
  void CatchUp();

 private:
  std::multimap<engine::DateTime, std::function<void()>> due_;
  const engine::DateTime* running_ = nullptr;
  engine::DateTime lastLook_;
};

}  // namespace sandbox
