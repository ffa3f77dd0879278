/*
 * Turns a chain of movements into keys for the human skeleton. To, Hop, Repeat and Sway each
 * describe a movement as a function of a part from 0 to 1, and Follow samples it from the last key
 * up to the given time. `last_` holds the pose reached, from which the next movement starts.
 */
#include "tools/asset-packer/stand-ins/motions/Motion.h"

#include "tools/asset-packer/stand-ins/people/Human.h"

#include <algorithm>

namespace standins::motions {
namespace {

using people::HumanSkeleton;

// The longest time between two keys, in seconds. Bones turn evenly between keys, so with longer steps the feet would
// slide.
constexpr float kLongestStep = 0.12f;

Pose Between(const Pose& from, const Pose& to, float part) {
  float soft = part * part * (3 - 2 * part);
  return (from * (1 - soft)).Add(to, soft);
}

}  // namespace

// `keys_` has to be declared before `last_`, or it would read `start` after the move.
Motion::Motion(Pose start) : keys_{{0, ToBones(start)}}, last_(std::move(start)) {}

int Motion::StepsUntil(float time) const {
  return std::max(static_cast<int>(std::ceil((time - keys_.back().time) / kLongestStep)), 3);
}

Motion& Motion::To(float time, const Pose& pose) {
  return Follow(time, StepsUntil(time), [&](float part) { return Between(last_, pose, part); });
}

// The even number of steps puts a key at the top, where 4 * 0.5 * 0.5 gives the full height.
Motion& Motion::Hop(float time, const Pose& pose, float height) {
  return Follow(time, 2 * StepsUntil(time),
                [&](float part) { return Between(last_, pose, part) + Away({0, 4 * height * part * (1 - part), 0}); });
}

Motion& Motion::Repeat(float time, int times, const Pose& other) {
  return Follow(time, 4 * times, [&](float part) {
    float turn = part * static_cast<float>(times);
    return Between(last_, other, 2 * std::fabs(turn - std::round(turn)));
  });
}

Motion& Motion::Sway(float time, int times, const Pose& difference) {
  return Follow(time, 8 * times, [&](float part) {
    return last_ + difference * std::sin(2 * engine::kPi * part * static_cast<float>(times));
  });
}

Motion& Motion::Follow(float time, int steps, const std::function<Pose(float)>& poseAt) {
  float start = keys_.back().time;
  for (int step = 1; step <= steps; step++) {
    float part = static_cast<float>(step) / static_cast<float>(steps);
    keys_.push_back({engine::Lerp(start, time, part), ToBones(poseAt(part))});
  }
  // This has to wait until after the loop, since the callers' functions read `last_` as their
  // starting pose.
  last_ = poseAt(1);
  return *this;
}

Clip Motion::Once(std::string name) const { return HumanSkeleton().Animate(std::move(name), Clip::Wrap::Once, keys_); }
Clip Motion::Loop(std::string name) const { return HumanSkeleton().Animate(std::move(name), Clip::Wrap::Loop, keys_); }

}  // namespace standins::motions
