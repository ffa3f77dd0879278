/*
 * Keeps the time and weight of one clip while it plays. Advance() moves both by one step and
 * collects the events passed, but it only reports that the clip is over; End() or Stop() has to
 * switch it off. A clip that ends during a fade-out stays shown through hasEnded_: TimeInClip()
 * then holds its last pose, while further calls of Advance() finish the fade.
 */
#include "engine/animation/AnimationState.h"

#include "engine/animation/Animation.h"
#include "engine/math/Vector.h"
#include "engine/platform/time/Clock.h"

#include <algorithm>
#include <cmath>

namespace engine {

AnimationState::AnimationState(Animation& owner, std::string name, std::shared_ptr<AnimationClip> clip)
    : enabled(&owner), wrapMode(clip->Wrap()), name_(std::move(name)), clip_(std::move(clip)) {}

void AnimationState::Start() {
  // Only a clip that was off notes the frame. Advance() passes no time in that frame, so noting it
  // again would hold up a clip that is already running.
  if (!enabled) startedInFrame_ = Clock::FrameCount();
  enabled = true;
  hasEnded_ = false;
  weight = 1;
  fadeSpeed_ = 0;
}

void AnimationState::Stop() {
  enabled = hasEnded_ = false;
  time = 0;
  weight = 1;
  fadeSpeed_ = 0;
}

void AnimationState::End() {
  if (fadeSpeed_ <= 0 || fadeTarget_ > 0) return Stop();
  enabled = false;
  hasEnded_ = true;
  time = 0;
}

void AnimationState::Fade(float target, float seconds) {
  fadeTarget_ = target;
  // The speed is for a whole weight of 1: with `seconds` at 2, a fade from 0.5 to 0 takes one
  // second.
  fadeSpeed_ = 1 / seconds;
}

bool AnimationState::Advance(float seconds, std::vector<AnimationClip::Event>& events) {
  if (enabled && hasEnded_) Start();  // enabled again by hand after it had ended
  // A clip does not advance in the frame in which it was started.
  if (startedInFrame_ == Clock::FrameCount()) seconds = 0;
  if (fadeSpeed_ > 0) {
    float step = fadeSpeed_ * seconds;
    weight = weight < fadeTarget_ ? std::fmin(weight + step, fadeTarget_) : std::fmax(weight - step, fadeTarget_);
    if (weight == fadeTarget_) fadeSpeed_ = 0;
    if (weight <= 0 && fadeTarget_ <= 0) return true;
  }
  if (!enabled) return false;
  double from = time;
  time += speed * seconds;
  bool ends = wrapMode == WrapMode::Default || wrapMode == WrapMode::Once;
  bool isOver = ends && seconds > 0 && (speed < 0 ? time <= 0 : time >= Length() - 1e-5f);
  // Sets the exact end, so that CollectEvents() finds an event there with `when == to`.
  if (isOver) time = speed < 0 ? 0 : Length();
  if (seconds > 0 && !clip_->Events().empty()) CollectEvents(from, time, isOver, events);
  return isOver;
}

// Adds the events from `from` up to `to`. An event exactly at `to` is added only if `isEnd`.
void AnimationState::CollectEvents(double from, double to, bool isEnd,
                                   std::vector<AnimationClip::Event>& events) const {
  bool comesBack = wrapMode == WrapMode::PingPong;
  bool repeats = comesBack || wrapMode == WrapMode::Loop;
  double period = comesBack ? 2 * Length() : Length();
  if (repeats && period <= 0) return;

  std::vector<std::pair<double, const AnimationClip::Event*>> found;
  auto take = [&](double moment, const AnimationClip::Event& event) {
    // Begins with the last run that is not after the earlier end of the step. With a period of 2
    // and an event at 0.5, a step from 3.9 to 4.7 begins with run 1 (2.5, too early) and takes run
    // 2 (4.5).
    int first = repeats ? static_cast<int>(std::floor((std::fmin(from, to) - moment) / period)) : 0;
    for (int run = std::max(first, 0);; ++run) {
      double when = moment + run * period;
      if (when > std::fmax(from, to)) break;
      // The start of a step counts and its end does not, so an event on the border of two steps is
      // added once.
      bool isOnTheWay = speed < 0 ? when <= from && when > to : when >= from && when < to;
      if (isOnTheWay || (isEnd && when == to)) found.emplace_back(when, &event);
      if (!repeats) break;
    }
  };
  for (const AnimationClip::Event& event : clip_->Events()) {
    take(std::fmin(event.time, Length()), event);
    // The way back: with a length of 2, an event at 0.5 comes again at 3.5. The turning points are
    // passed only once per period.
    if (comesBack && event.time > 0 && event.time < Length()) take(period - event.time, event);
  }
  // At the moment when the clip repeats, the events of the run that ends come first.
  std::stable_sort(found.begin(), found.end(), [this](const auto& a, const auto& b) {
    bool isEarlier = a.first != b.first ? a.first < b.first : a.second->time > b.second->time;
    bool isLater = a.first != b.first ? a.first > b.first : a.second->time < b.second->time;
    return speed < 0 ? isLater : isEarlier;
  });
  for (auto& [when, event] : found) events.push_back(*event);
}

float AnimationState::TimeInClip() const {
  float length = Length();
  if (length <= 0) return 0;
  if (!enabled) return speed < 0 ? 0 : length;
  switch (wrapMode) {
    case WrapMode::Loop:
      return time - std::floor(time / length) * length;
    case WrapMode::PingPong:
      // With a length of 2, the time 3 leaves the remainder -1, which shows second 1 on the way
      // back.
      return std::fabs(std::remainder(time, 2 * length));
    default:
      return Clamp(time, 0, length);
  }
}

}  // namespace engine
