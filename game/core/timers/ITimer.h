#pragma once

#include "engine/platform/time/DateTime.h"

// An action that runs at a given time of the servers' clock.
class ITimer {
 public:
  virtual ~ITimer() = default;
  virtual bool IsDisposed() const = 0;
  virtual engine::DateTime DueTime() const = 0;
  virtual void Run() = 0;
  virtual void Dispose() = 0;
};
