#pragma once

#include "engine/platform/time/DateTime.h"
#include "game/foundation/containers/PriorityQueue.h"

// Values that fall due at a date and time, the earliest first.
template <class V>
class TimerQueue : public PriorityQueue<engine::DateTime, V> {
 public:
  // The earliest value if its time has come, or else an empty one. Throws std::out_of_range when there is none at all.
  V PeekIfTimeOut(engine::DateTime now) {
    auto first = this->First();
    return first->first <= now ? first->second : V();
  }
};
