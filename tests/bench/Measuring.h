#pragma once

#include "engine/platform/time/Clock.h"
#include "engine/scene/Scene.h"
#include "tests/support/OtherThreads.h"

#include <ctime>

// Seconds in which this thread has only waited for the other ones, which is work, too.
inline double waited = 0;

// Seconds that this thread has worked, which other programs on the machine change far less than the time of day.
inline double Worked(clockid_t clock = CLOCK_THREAD_CPUTIME_ID) {
  timespec time{};
  clock_gettime(clock, &time);
  return static_cast<double>(time.tv_sec) + static_cast<double>(time.tv_nsec) / 1e9 - waited;
}

// A sixtieth of a second. A test's frame first waits for the other threads, which costs more than a town at rest does;
// this one waits only so often that the servers do not seem dead.
inline void QuietFrame() {
  if (engine::Clock::FrameCount() % 120 == 0) {
    double begin = Worked();
    WaitForOtherThreads();
    waited += Worked() - begin;
  }
  engine::Clock::Turn(1.0 / 60);
  engine::Scenes::RunFrame();
}
