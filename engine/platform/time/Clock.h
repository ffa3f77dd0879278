#pragma once

#include "engine/platform/time/DateTime.h"

#include <cstdint>

// The game's clock. Game time, real time and the server's time all follow it, so a test that sets it by hand controls
// them all.
namespace engine::Clock {

// Seconds of game time since the start, at the beginning of the current frame. Runs at the speed of TimeScale, and
// stands still while that is 0.
double Time();
// Seconds of game time that the current frame covers.
float DeltaTime();
// Like Time and DeltaTime, but independent of TimeScale.
double UnscaledTime();
float UnscaledDeltaTime();
// Seconds since the start, at the moment of the call: the time also advances within a frame. With TurnByHand, it only
// advances in Turn.
double RealTime();
// The date and time in UTC, at the moment of the call.
DateTime UtcNow();
// The offset of this device's time zone from UTC, and the current date and time in that zone.
TimeSpan TimeZone();
DateTime LocalNow();

// Times that differ by less than this many seconds count as the same.
inline constexpr double kSameTime = 1e-6;

float TimeScale();
void SetTimeScale(float scale);
// The number of frames begun.
std::int64_t FrameCount();

// Begins a frame and adds the time since the previous one to the game time, at most a third of a second.
void BeginFrame();

// From now on the clock only advances when Turn is called. It restarts at 0 seconds and at `now`, with a time scale of
// 1 and in UTC.
void TurnByHand(DateTime now = DateTime(2026, 1, 1, 12));
void Turn(double seconds);
// Returns to the machine's clock.
void RunByItself();
void SetTimeZone(TimeSpan offset);

}  // namespace engine::Clock
