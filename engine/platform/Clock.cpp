/*
 * Gives the real time at the moment of a call, and the frame's times, which stand still until the
 * next BeginFrame(). Both rest on one source that follows the system's clocks or, after
 * TurnByHand(), moves just by Turn(). BeginFrame() belongs at the start of each frame, since it
 * measures the step and advances the totals. Switching the source resets the frame, so that no
 * step is measured across two clocks.
 */
#include "engine/platform/Clock.h"

#include <algorithm>
#include <chrono>
#include <cmath>
#include <ctime>
#include <mutex>
#include <optional>
#include <utility>

namespace engine::Clock {
namespace {

// A longer step is cut to this, so a pause of 5 seconds moves the frame's time by a third of a
// second.
constexpr double kLongestFrame = 1.0 / 3;

// Any thread may ask for these, so they are locked; the frame's times are the main thread's.
struct Source {
  std::mutex Lock;
  std::chrono::steady_clock::time_point Start = std::chrono::steady_clock::now();
  bool ByHand = false;
  DateTime Date;
  TimeSpan Turned;
  std::optional<TimeSpan> Zone;
};

struct Frame {
  double Begun = 0;
  double Time = 0, UnscaledTime = 0;
  float Delta = 0, UnscaledDelta = 0;
  float Scale = 1;
  std::int64_t Count = 0;
};

// Never destroyed: other threads may still ask for the time while the process ends.
Source& TheSource() {
  static Source& source = *new Source;
  return source;
}

Frame frame;

// The process starts with this file's statics, not with the first question.
[[maybe_unused]] const Source& started = TheSource();

}  // namespace

double Time() { return frame.Time; }
float DeltaTime() { return frame.Delta; }
double UnscaledTime() { return frame.UnscaledTime; }
float UnscaledDeltaTime() { return frame.UnscaledDelta; }
float TimeScale() { return frame.Scale; }
// A negative scale becomes 0, which stops the scaled time while the unscaled time runs on.
void SetTimeScale(float scale) { frame.Scale = std::max(scale, 0.0f); }
std::int64_t FrameCount() { return frame.Count; }

double RealTime() {
  Source& source = TheSource();
  std::lock_guard guard(source.Lock);
  if (source.ByHand) return source.Turned.TotalSeconds();
  return std::chrono::duration<double>(std::chrono::steady_clock::now() - source.Start).count();
}

DateTime UtcNow() {
  Source& source = TheSource();
  std::lock_guard guard(source.Lock);
  if (source.ByHand) return source.Date + source.Turned;
  using Ticks = std::chrono::duration<std::int64_t, std::ratio<1, TimeSpan::kTicksPerSecond>>;
  auto sinceEpoch = std::chrono::system_clock::now().time_since_epoch();
  return DateTime(DateTime::kUnixEpochTicks + std::chrono::duration_cast<Ticks>(sinceEpoch).count());
}

TimeSpan TimeZone() {
  Source& source = TheSource();
  std::lock_guard guard(source.Lock);
  if (source.Zone) return *source.Zone;
  // It can change at every full quarter of an hour.
  static std::time_t known = -1;
  static TimeSpan zone;
  std::time_t now = std::time(nullptr);
  // Dividing by 900 seconds numbers the quarters of an hour. Within one of them the stored zone
  // serves, and localtime_r is not called.
  if (std::exchange(known, now / 900) == now / 900) return zone;
  std::tm local{};
  localtime_r(&now, &local);
  return zone = TimeSpan::FromSeconds(static_cast<double>(local.tm_gmtoff));
}

// The two calls lock one after the other, as one thread cannot lock the mutex twice.
DateTime LocalNow() { return UtcNow() + TimeZone(); }

void BeginFrame() {
  double now = RealTime();
  double passed = std::clamp(now - frame.Begun, 0.0, kLongestFrame);
  // The full time is taken over even if the step was cut, so the rest is dropped and not caught up
  // later.
  frame.Begun = now;
  frame.UnscaledDelta = static_cast<float>(passed);
  frame.UnscaledTime += passed;
  frame.Delta = static_cast<float>(passed * frame.Scale);
  frame.Time += passed * frame.Scale;
  frame.Count++;
}

void TurnByHand(DateTime now) {
  Source& source = TheSource();
  std::lock_guard guard(source.Lock);
  source.ByHand = true;
  source.Date = now;
  source.Turned = {};
  // The zone is UTC until SetTimeZone(), so results do not depend on the machine.
  source.Zone = TimeSpan{};
  frame = {};
}

void Turn(double seconds) {
  Source& source = TheSource();
  std::lock_guard guard(source.Lock);
  source.Turned += TimeSpan{std::llround(seconds * TimeSpan::kTicksPerSecond)};
}

void RunByItself() {
  Source& source = TheSource();
  std::lock_guard guard(source.Lock);
  source.ByHand = false;
  source.Start = std::chrono::steady_clock::now();
  source.Zone.reset();
  frame = {};
}

void SetTimeZone(TimeSpan offset) {
  Source& source = TheSource();
  std::lock_guard guard(source.Lock);
  source.Zone = offset;
}

}  // namespace engine::Clock
