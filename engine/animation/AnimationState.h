#pragma once

#include "engine/animation/AnimationClip.h"
#include "engine/scene/Property.h"

#include <cstdint>
#include <memory>
#include <string>
#include <utility>
#include <vector>

namespace engine {

class Animation;

// A clip as one animation component plays it, with the time that it has reached. Destroyed when the component loses the
// clip, so keep a Ref to it.
class AnimationState final : public Watchable {
 public:
  AnimationState(Animation& owner, std::string name, std::shared_ptr<AnimationClip> clip);

  const std::string& Name() const { return name_; }
  const std::shared_ptr<AnimationClip>& Clip() const { return clip_; }
  float Length() const { return clip_->Length(); }

  // Setting this to true continues the clip from `time`, beside the clips that are playing.
  Property<bool> enabled;
  // How far the clip has been played, in seconds. A double, because it goes on counting when the clip repeats, for days
  // in a town that is left open.
  double time = 0;
  float speed = 1;   // negative plays backwards
  float weight = 1;  // its share when several clips change the same thing
  WrapMode wrapMode = WrapMode::Default;

  // The time in lengths of the clip: 2.25 is a quarter into the third run.
  double NormalizedTime() const { return Length() > 0 ? time / Length() : 0; }
  void SetNormalizedTime(double lengths) { time = lengths * Length(); }

 private:
  friend class Animation;

  void Start();
  void Stop();
  // Like Stop(), but a clip that is fading out keeps its last pose until it has faded.
  void End();
  void Fade(float target, float seconds);
  // Whether the clip may affect how the object looks.
  bool IsShown() const { return enabled || hasEnded_; }
  // Advances the clip by `seconds` and adds the events that it passes. Returns true if the clip has ended or faded out.
  bool Advance(float seconds, std::vector<AnimationClip::Event>& events);
  void CollectEvents(double from, double to, bool isEnd, std::vector<AnimationClip::Event>& events) const;
  float TimeInClip() const;

  std::string name_;
  std::shared_ptr<AnimationClip> clip_;
  float fadeTarget_ = 1, fadeSpeed_ = 0;
  bool hasEnded_ = false;  // the clip has ended, but is still fading out
  std::int64_t startedInFrame_ = -1;
  // For each track, the index of its AnimationTarget and of the part that changes, such as 1 for y; filled at first
  // use.
  std::vector<std::pair<int, int>> targets_;
};

}  // namespace engine
