#pragma once

#include "engine/platform/time/Clock.h"
#include "engine/scene/Scene.h"
#include "tests/support/OtherThreads.h"

#include <ctime>

// Seconds that this thread has worked while it waited for other threads. Worked() leaves them out.
inline double waited = 0;

// Returns the CPU time in seconds, by default that of this thread. Other programs on the machine hardly change it.
inline double Worked(clockid_t clock = CLOCK_THREAD_CPUTIME_ID) {
  timespec time{};
  clock_gettime(clock, &time);
  return static_cast<double>(time.tv_sec) + static_cast<double>(time.tv_nsec) / 1e9 - waited;
}

// Runs a frame of a sixtieth of a second. Tests wait for the other threads before each frame, which costs more than a
// town at rest. This function only waits every 120 frames, so that the servers do not seem dead.
inline void QuietFrame() {
  if (engine::Clock::FrameCount() % 120 == 0) {
    double begin = Worked();
    WaitForOtherThreads();
    waited += Worked() - begin;
  }
  engine::Clock::Turn(1.0 / 60);
  engine::Scenes::RunFrame();
}
