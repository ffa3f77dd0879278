#pragma once

#include "engine/animation/AnimationClip.h"
#include "engine/scene/Noticed.h"

#include <cstdint>
#include <memory>
#include <string>
#include <utility>
#include <vector>

namespace engine {

class Animation;

// A clip in the hands of one animation component, with the moment that it has reached. Gone when the component loses
// the clip; hold a Ref.
class AnimationState final : public Watchable {
 public:
  AnimationState(Animation& owner, std::string name, std::shared_ptr<AnimationClip> clip);

  const std::string& Name() const { return name_; }
  const std::shared_ptr<AnimationClip>& Clip() const { return clip_; }
  float Length() const { return clip_->Length(); }

  // Switching it on lets it go on from its time, beside the others.
  Noticed<bool> enabled;
  // Seconds since the start. Goes on counting when the clip starts again, for days in a town that is left open.
  double time = 0;
  float speed = 1;   // below 0 backwards
  float weight = 1;  // its share in what several clips do to the same thing
  WrapMode wrapMode = WrapMode::Default;

  // In lengths: 2.25 is a quarter into the third run.
  double NormalizedTime() const { return Length() > 0 ? time / Length() : 0; }
  void SetNormalizedTime(double lengths) { time = lengths * Length(); }

 private:
  friend class Animation;

  void Start();
  void Stop();
  // As Stop, but one that is fading out leaves its last moment to the rest of the fade.
  void End();
  void Fade(float target, float seconds);
  // Whether it has a share in how the object looks.
  bool IsShown() const { return enabled || hasEnded_; }
  // Moves on and collects the events on the way. True when it has come to its end.
  bool Advance(float seconds, std::vector<AnimationClip::Event>& events);
  void CollectEvents(double from, double to, bool isEnd, std::vector<AnimationClip::Event>& events) const;
  float TimeInClip() const;

  std::string name_;
  std::shared_ptr<AnimationClip> clip_;
  float fadeTarget_ = 1, fadeSpeed_ = 0;
  bool hasEnded_ = false;  // and is still fading out
  std::int64_t startedInFrame_ = -1;
  std::vector<std::pair<int, int>> targets_;  // for each track the animation's target and its part; found at first use
};

}  // namespace engine
