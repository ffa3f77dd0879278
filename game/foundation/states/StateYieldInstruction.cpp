/*
 * Measures waits by a clock instead of counting frames, and takes off the time spent disabled.
 * Each OnEnable() must follow its own OnDisable(), which stores the start of the pause.
 */
#include "game/foundation/states/StateYieldInstruction.h"

#include "engine/platform/time/Clock.h"

namespace Clock = engine::Clock;

StateWaitForSeconds::StateWaitForSeconds(double seconds) : startedAt_(Clock::Time()), waitSec_(seconds) {}
// A wait of 3 seconds that starts at 10 and is disabled for 2 seconds ends at 15, since 15 - 10 -
// 2 = 3.
bool StateWaitForSeconds::IsCompleted() const { return waitSec_ <= Clock::Time() - startedAt_ - disabledSec_; }
void StateWaitForSeconds::OnDisable() { disabledAt_ = Clock::Time(); }
void StateWaitForSeconds::OnEnable() { disabledSec_ += Clock::Time() - disabledAt_; }

StateWaitForRealTimeSeconds::StateWaitForRealTimeSeconds(double seconds)
    : startedAt_(Clock::RealTime()), waitSec_(seconds) {}
bool StateWaitForRealTimeSeconds::IsCompleted() const {
  return waitSec_ <= Clock::RealTime() - startedAt_ - disabledSec_;
}
void StateWaitForRealTimeSeconds::OnDisable() { disabledAt_ = Clock::RealTime(); }
void StateWaitForRealTimeSeconds::OnEnable() { disabledSec_ += Clock::RealTime() - disabledAt_; }
