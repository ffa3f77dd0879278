/*
 * Alternates between testing the condition and running posted functions. The condition comes
 * before the clock, so one that already holds succeeds even with zero seconds.
 */
#include "tests/support/RunUntil.h"

#include "engine/platform/threads/MainThread.h"

#include <chrono>

bool RunUntil(const std::function<bool()>& condition, double seconds) {
  auto end = std::chrono::steady_clock::now() + std::chrono::duration<double>(seconds);
  while (!condition()) {
    if (std::chrono::steady_clock::now() > end) return false;
    engine::MainThread::WaitAndRunPosted(0.01);
  }
  return true;
}
