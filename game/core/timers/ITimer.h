#pragma once

#include "engine/platform/time/DateTime.h"

// Something that is to happen at a moment of the servers' time.
class ITimer {
 public:
  virtual ~ITimer() = default;
  virtual bool IsDisposed() const = 0;
  virtual engine::DateTime DueTime() const = 0;
  virtual void Run() = 0;
  virtual void Dispose() = 0;
};
