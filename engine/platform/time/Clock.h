#pragma once

#include "engine/platform/time/DateTime.h"

#include <cstdint>

// The one clock of the process. Game time, real time and the server's time all follow it, so a test that turns it by
// hand turns them all.
namespace engine::Clock {

// Seconds of game time since the start, as of the current frame: scaled, and standing while the scale is 0.
double Time();
// Seconds of game time that the current frame covers.
float DeltaTime();
// The same two without the scale.
double UnscaledTime();
float UnscaledDeltaTime();
// Seconds since the start, at this very moment; within a frame it goes on. A hand-turned clock stands between turns.
double RealTime();
// The date and the time of day, at this very moment.
DateTime UtcNow();
// The offset of this device's time zone from UTC, and the same moment in that zone.
TimeSpan TimeZone();
DateTime LocalNow();

float TimeScale();
void SetTimeScale(float scale);
// The number of frames begun.
std::int64_t FrameCount();

// Begins a frame: takes over the time that has passed, at most a third of a second of it.
void BeginFrame();

// From now on the clock moves only when it is turned. Starts again at 0 seconds and at the given date, unscaled and in
// the time zone of UTC.
void TurnByHand(DateTime now = DateTime(2026, 1, 1, 12));
void Turn(double seconds);
// Back to the clock of the machine.
void RunByItself();
void SetTimeZone(TimeSpan offset);

}  // namespace engine::Clock
