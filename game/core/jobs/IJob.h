#pragma once

#include "engine/routine/Routine.h"

// Work that waits in a queue and may take several frames.
class IJob {
 public:
  virtual ~IJob() = default;
  virtual engine::Routine Do() = 0;
};
