#include "tools/asset-packer/stand-ins/motions/Motion.h"
#include "tools/asset-packer/stand-ins/motions/Repertoire.h"

#include <fmt/format.h>

namespace standins::motions {
namespace {

// The seconds that two steps take. The sounds of steps are timed for this length.
constexpr float kCycle = 0.6f;
// How far the ground passes under a standing foot. Such short legs cannot do more.
constexpr float kStride = 0.42f;

struct Gait {
  const char* name;
  float speed;          // cells a second
  float footfall;       // seconds until the left foot is heard
  float over, between;  // how far the hips are lowered over the standing foot, and between two steps
  float lift, lean, swing, elbow;
};
constexpr Gait kGaits[] = {
    {"walk01", 2, 0.1333f, 0.015f, 0.065f, 0.07f, 4, 32, 14},
    {"run01", 4.5f, 0.2333f, 0.075f, -0.02f, 0.19f, 15, 52, 70},
};

// Returns the pose of one foot. `phase` is the number of cycles since the foot came down.
Pose Step(const Gait& gait, float side, float phase) {
  phase -= std::floor(phase);
  float standing = kStride / (gait.speed * kCycle);
  if (phase < standing) return Foot(side, {0, 0, kStride * (0.5f - phase / standing)});
  float part = (phase - standing) / (1 - standing), arc = std::sin(engine::kPi * part);
  float along = -std::cos(engine::kPi * part), kick = std::sin(2 * engine::kPi * part);
  float height = gait.lift * std::sqrt(std::fmax(arc, 0)) * (1 - 0.3f * along);
  return Foot(side, {0, height, kStride / 2 * along - gait.lift * 0.45f * kick}, gait.lift * (200 * kick + 120 * arc));
}

// Returns the pose of the whole body at a time. A right arm that carries something does not swing.
Pose Stride(const Gait& gait, float time, const Pose* carrying) {
  float phase = (time - gait.footfall) / kCycle, standing = kStride / (gait.speed * kCycle);
  float turn = 2 * engine::kPi * (phase - standing / 2), swing = -std::sin(turn), dip = std::cos(2 * turn);
  Pose pose = Step(gait, kLeft, phase) + Step(gait, kRight, phase + 0.5f);
  pose.Add(Hips({0, -engine::Lerp(gait.between, gait.over, (1 + dip) / 2), 0}) + Bend(gait.lean, -swing * 8));
  pose.Add(Look(dip * 1.5f - gait.lean * 0.7f, swing * 6) + Arm(kLeft, -swing * gait.swing, 4, gait.elbow));
  return pose + (carrying ? *carrying : Arm(kRight, swing * gait.swing, 4, gait.elbow));
}

void AddGaits(Clips& clips, const Pose* carrying) {
  for (const Gait& gait : kGaits) {
    auto poseAt = [&](float part) { return Stride(gait, part * kCycle, carrying); };
    clips.push_back(Motion(poseAt(0)).Follow(kCycle, 36, poseAt).Loop(gait.name));
  }
}

Clip Idle(const std::string& name, const Pose& stance, const Pose& sway) {
  Pose breath = Crouch(0.008f) + Bend(2) + Arms(0, 2, 5);
  return Motion(stance)
      .Follow(4, 16,
              [&](float part) {
                float turn = 2 * engine::kPi * part;
                return stance + breath * ((1 - std::cos(2 * turn)) / 2) + sway * std::sin(turn);
              })
      .Loop(name);
}

}  // namespace

Clips Gaits() {
  Clips clips = {Idle("m_idle01", Arms(0, 2), Bend(0, 3) + Look(0, 4)),
                 Idle("w_idle01", Arms(-3, 5, -4), Bend(0, 0, -1.5f) + Look(0, 0, 5))};
  AddGaits(clips, nullptr);
  return clips;
}

Clips Poses() {
  Clips clips;
  for (const char* gender : {"m", "w"}) {
    for (int number = 1; number <= 3; number++) {
      auto lean = static_cast<float>(number - 2);
      Pose stance = Arms(-6 * lean, 8 + 6 * static_cast<float>(number)) + Look(0, 0, 8 * lean);
      clips.push_back(Idle(fmt::format("{}_pose{}", gender, number), stance, {}));
    }
  }
  return clips;
}

Clips GaitsWithRod() {
  Pose carrying = Tool({0.34f, 0.62f, 0.16f}, 55);
  Clips clips = {Idle("idle01", carrying, Look(0, 4))};
  AddGaits(clips, &carrying);
  return clips;
}

}  // namespace standins::motions
