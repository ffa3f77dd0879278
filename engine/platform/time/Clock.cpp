#include "engine/platform/time/Clock.h"

#include <algorithm>
#include <atomic>
#include <chrono>
#include <cmath>
#include <ctime>
#include <limits>
#include <mutex>
#include <utility>

namespace engine::Clock {
namespace {

constexpr double kLongestFrame = 1.0 / 3;

constexpr std::int64_t kOwnZone = std::numeric_limits<std::int64_t>::min();

// Any thread may read these values, and dozens of callers do each frame, so they are atomic and need no lock. The
// struct Frame below is for the main thread only.
struct Source {
  std::atomic<std::chrono::steady_clock::time_point> Start = std::chrono::steady_clock::now();
  std::atomic<bool> ByHand = false;
  // In ticks, used after TurnByHand: the date, and the time since that call.
  std::atomic<std::int64_t> Date = 0, Turned = 0;
  std::atomic<std::int64_t> Zone = kOwnZone;  // ticks from UTC; kOwnZone means this device's zone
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

// Starts the clock when the process starts, not at the first call.
[[maybe_unused]] const Source& started = TheSource();

TimeSpan DeviceZone() {
  static std::mutex lock;
  std::lock_guard guard(lock);
  // The zone's offset can only change at a full quarter of an hour, so it is kept until then.
  static std::time_t known = -1;
  static TimeSpan zone;
  std::time_t now = std::time(nullptr);
  if (std::exchange(known, now / 900) == now / 900) return zone;
  std::tm local{};
  localtime_r(&now, &local);
  return zone = TimeSpan::FromSeconds(static_cast<double>(local.tm_gmtoff));
}

}  // namespace

double Time() { return frame.Time; }
float DeltaTime() { return frame.Delta; }
double UnscaledTime() { return frame.UnscaledTime; }
float UnscaledDeltaTime() { return frame.UnscaledDelta; }
float TimeScale() { return frame.Scale; }
void SetTimeScale(float scale) { frame.Scale = std::max(scale, 0.0f); }
std::int64_t FrameCount() { return frame.Count; }

double RealTime() {
  Source& source = TheSource();
  if (source.ByHand) return TimeSpan{source.Turned}.TotalSeconds();
  return std::chrono::duration<double>(std::chrono::steady_clock::now() - source.Start.load()).count();
}

DateTime UtcNow() {
  Source& source = TheSource();
  if (source.ByHand) return DateTime(source.Date);
  using Ticks = std::chrono::duration<std::int64_t, std::ratio<1, TimeSpan::kTicksPerSecond>>;
  auto sinceEpoch = std::chrono::system_clock::now().time_since_epoch();
  return DateTime(DateTime::kUnixEpochTicks + std::chrono::duration_cast<Ticks>(sinceEpoch).count());
}

TimeSpan TimeZone() {
  std::int64_t set = TheSource().Zone;
  return set == kOwnZone ? DeviceZone() : TimeSpan{set};
}

DateTime LocalNow() { return UtcNow() + TimeZone(); }

void BeginFrame() {
  double now = RealTime();
  double passed = std::clamp(now - frame.Begun, 0.0, kLongestFrame);
  frame.Begun = now;
  frame.UnscaledDelta = static_cast<float>(passed);
  frame.UnscaledTime += passed;
  frame.Delta = static_cast<float>(passed * frame.Scale);
  frame.Time += passed * frame.Scale;
  frame.Count++;
}

void TurnByHand(DateTime now) {
  Source& source = TheSource();
  source.Date = now.Ticks;
  source.Turned = 0;
  source.Zone = 0;
  source.ByHand = true;
  frame = {};
}

void Turn(double seconds) {
  std::int64_t ticks = std::llround(seconds * TimeSpan::kTicksPerSecond);
  TheSource().Date += ticks;
  TheSource().Turned += ticks;
}

void RunByItself() {
  Source& source = TheSource();
  source.Start = std::chrono::steady_clock::now();
  source.Zone = kOwnZone;
  source.ByHand = false;
  frame = {};
}

void SetTimeZone(TimeSpan offset) { TheSource().Zone = offset.Ticks; }

}  // namespace engine::Clock
