/*
 * Describes how people stand, bend and reach as sums of small poses, and turns such a sum into the
 * angles of bones. The functions for hips, spine, head and feet only note shifts and angles, while
 * those that place a hand search at once for arm angles that reach it. Legs stay open until
 * ToBones(), which solves them from the summed shifts of hips and feet. Arm angles count from arms
 * at ease, and ToBones() adds that ease, so a finished sum has to pass through it once.
 */
#include "tools/asset-packer/stand-ins/motions/Poses.h"

#include "engine/math/Quaternion.h"
#include "tools/asset-packer/stand-ins/people/Human.h"

#include <array>
#include <optional>

namespace standins::motions {
namespace {

using engine::kDegrees;
using engine::Quaternion;
using people::HumanSkeleton;

// Not a bone, but the name under which a pose moves the hips and the feet together.
constexpr std::string_view kWhole = "Whole";
// The angles of arms at ease, in degrees. They keep the arms clear of the clothes.
constexpr float kEasyOutwards = 11, kEasyElbow = 10;

std::string Bone(float side, const char* name) { return (side < 0 ? "Left" : "Right") + std::string(name); }
Vector3 Mirrored(float side, const Vector3& place) { return {side * place.x, place.y, place.z}; }

Vector3 Span(std::string_view from, std::string_view to) {
  return HumanSkeleton().PlaceOf(to) - HumanSkeleton().PlaceOf(from);
}

// The angles of a right arm: pitch, yaw and roll of the shoulder, pitch of the elbow, pitch and yaw of the wrist.
using Joints = std::array<float, 6>;

// Returns the joints with the least cost. Begins with a comfortable arm and changes one joint at a time, in ever
// smaller steps, until no change lowers the cost.
template <class Cost>
Joints Cheapest(Joints joints, Cost cost) {
  float least = cost(joints);
  // The steps run 16, 8, 4, 2, 1 and 0.5 degrees; 0.25 ends the search. A step is halved only
  // after a round without gain, and each other round lowers the cost, so the loop cannot go in
  // circles.
  for (float step = 16; step > 0.4f;) {
    float before = least;
    for (float& joint : joints) {
      for (float change : {step, -step}) {
        joint += change;
        float tried = cost(joints);
        if (tried < least) {
          least = tried;
          break;
        }
        joint -= change;
      }
    }
    if (least == before) step /= 2;
  }
  return joints;
}

// Solves each reach for the right arm and mirrors it by giving yaw and roll the sign of the side.
// The ease is taken off here because ToBones() adds it: a found elbow of -60 is stored as -50 and
// ends as -50 - 10 = -60. The result holds angles, so adding two reaches of the same arm adds
// their angles and does not average their places.
Pose Reach(float side, const Vector3& place, std::optional<float> raised) {
  const Vector3 goal = place - HumanSkeleton().PlaceOf("RightArm");
  const Vector3 upper = Span("RightArm", "RightForeArm"), lower = Span("RightForeArm", "RightHand");
  const Vector3 aim = Quaternion::FromAngles({-raised.value_or(0), 0, 0}) * Vector3::Forward();
  // The search only goes downhill, so its start decides which of many arms it finds: drawn back
  // for a place near or behind the body, raised forwards for others.
  const Joints comfortable = {place.z < 0.06f ? 20.0f : -35.0f, -20, 25, -60, 0, 0};
  Joints found = Cheapest(comfortable, [&](const Joints& joints) {
    // Keeps the elbow from bending backwards or folding beyond 145 degrees: an infinite cost is
    // never the lowest, so such a change is taken back.
    if (joints[3] > 0 || joints[3] < -145) return INFINITY;
    Quaternion shoulder = Quaternion::FromAngles({joints[0], joints[1], joints[2]});
    Quaternion elbow = shoulder * Quaternion::FromAxis(Vector3::Right(), joints[3]);
    float cost = (shoulder * upper + elbow * lower - goal).SquareLength();
    if (raised) {
      Quaternion wrist = elbow * Quaternion::FromAngles({joints[4], joints[5], 0});
      cost += (wrist * Vector3::Forward() - aim).SquareLength() * 0.03f;
      // Keeps the tool upright, so that a blade strikes with its edge and a can does not tip over.
      cost += (wrist * Vector3::Right() - Vector3::Right()).SquareLength() * 0.004f;
    }
    // Decides between arms that reach equally well. A joint 30 degrees off costs 0.00009, as much
    // as missing the place by about 0.009. Without `raised`, nothing else depends on the wrist,
    // which therefore stays at 0.
    for (std::size_t i = 0; i < joints.size(); i++) {
      cost += (joints[i] - comfortable[i]) * (joints[i] - comfortable[i]) * 1e-7f;
    }
    return cost;
  });
  return Pose()
      .Turn(Bone(side, "Arm"), {found[0], side * found[1], side * (found[2] - kEasyOutwards)})
      .Turn(Bone(side, "ForeArm"), {found[3] + kEasyElbow, 0, 0})
      .Turn(Bone(side, "Hand"), {found[4], side * found[5], 0});
}

// Turns the bones of a leg so that the foot gets to its place. The leg points at the place if that is out of reach.
void AddLeg(Pose& bones, const Pose& pose, float side) {
  const std::string thigh = Bone(side, "UpLeg"), shin = Bone(side, "Leg"), foot = Bone(side, "Foot");
  // kWhole is left out, since it moves hips and feet together and cannot change the leg. The goal
  // runs from the top of the thigh to the ankle, as seen from the turned hips.
  const Vector3 hips = pose.AnglesOf("Hips"), ankle = Span("Hips", foot) + pose.ShiftOf(foot) - pose.ShiftOf("Hips");
  const Vector3 goal = Quaternion::FromAngles(hips).Inverse() * ankle - Span("Hips", thigh);
  const float upper = Span(thigh, shin).Length(), lower = Span(shin, foot).Length();

  // Law of cosines, with 0 for a straight knee. A goal out of reach gives more than 1 and is
  // clamped to a straight leg; the lower limit stops the knee at about 154 degrees.
  float knee =
      std::acos(engine::Clamp((goal.SquareLength() - upper * upper - lower * lower) / (2 * upper * lower), -0.9f, 1));
  float down = upper + lower * std::cos(knee), back = lower * std::sin(knee);
  float roll = std::asin(engine::Clamp(goal.x / std::fmax(down, goal.Length()), -1, 1));
  // A bent shin puts the ankle behind the line of the thigh, so the thigh is pitched forwards by
  // that angle.
  float pitch = std::atan2(-goal.z, -goal.y) - std::atan2(back, down * std::cos(roll));
  Vector3 leg = Vector3(pitch + knee, 0, roll) * kDegrees;
  // The foot takes back the pitch and roll of leg and hips, which leaves it the pitch given to
  // Foot(). The yaw of the hips is not taken back.
  bones.Turn(thigh, Vector3(pitch, 0, roll) * kDegrees)
      .Turn(shin, {knee * kDegrees, 0, 0})
      .Turn(foot, pose.AnglesOf(foot) - leg - Vector3(hips.x, 0, hips.z));
}

}  // namespace

Pose operator+(Pose pose, const Pose& other) { return std::move(pose.Add(other)); }
Pose operator*(const Pose& pose, float part) { return Pose().Add(pose, part); }

Pose Away(const Vector3& place, float heading) { return Pose().Shift(kWhole, place).Turn(kWhole, {0, heading, 0}); }
Pose Hips(const Vector3& shift, const Vector3& angles) { return Pose().Shift("Hips", shift).Turn("Hips", angles); }
Pose Crouch(float depth) { return Hips({0, -depth, -depth * 0.4f}); }

// Bend(40) pitches the hips by 16 and the spine by 24 degrees.
Pose Bend(float forwards, float turn, float lean) {
  return Hips({}, {forwards * 0.4f, 0, 0}).Turn("Spine", {forwards * 0.6f, turn, lean});
}

Pose Look(float down, float turn, float lean) {
  Vector3 angles(down, turn, lean);
  return Pose().Turn("Neck", angles * 0.4f).Turn("Head", angles * 0.6f);
}

Pose Foot(float side, const Vector3& shift, float pitch) {
  return Pose().Shift(Bone(side, "Foot"), shift).Turn(Bone(side, "Foot"), {pitch, 0, 0});
}

Pose Feet(const Vector3& rightShift, float pitch) {
  return Foot(kLeft, Mirrored(kLeft, rightShift), pitch) + Foot(kRight, rightShift, pitch);
}

// Hips and feet shift alike, so the knees stay as they are at rest.
Pose Tiptoe() { return Hips({0, 0.05f, 0.02f}) + Feet({0, 0.05f, 0.02f}, 26); }

Pose Arm(float side, float forwards, float outwards, float elbow) {
  return Pose().Turn(Bone(side, "Arm"), {-forwards, 0, side * outwards}).Turn(Bone(side, "ForeArm"), {-elbow, 0, 0});
}

Pose Arms(float forwards, float outwards, float elbow) {
  return Arm(kLeft, forwards, outwards, elbow) + Arm(kRight, forwards, outwards, elbow);
}

Pose Flap(float side, float outwards) { return Pose().Turn(Bone(side, "ForeArm"), {0, 0, side * outwards}); }
Pose Hand(float side, const Vector3& place) { return Reach(side, place, {}); }
Pose Hands(const Vector3& place) { return Hand(kLeft, place) + Hand(kRight, place); }
Pose Tool(const Vector3& place, float raised) { return Reach(kRight, place, raised); }

Pose HeavyTool(const Vector3& place, float raised) {
  Vector3 behind = Quaternion::FromAngles({-raised, 0, 0}) * Vector3(-0.05f, 0, -0.05f);
  // Hand() mirrors places for the left, so mirroring beforehand cancels that. With the right hand
  // at x = 0.04, the left gets to 0.04 - 0.05 = -0.01.
  return Tool(place, raised) + Hand(kLeft, Mirrored(kLeft, place + behind));
}

Pose HandsOnHips() { return Arms(-22, 36, 20) + Flap(kLeft, -88) + Flap(kRight, -88); }
Pose HandsBehind() { return Arms(-34, 0, -10) + Flap(kLeft, -55) + Flap(kRight, -55); }
Pose HandsFolded() { return Hands({0.08f, 0.6f, 0.16f}); }
Pose HandsAtCheeks() { return Hands({0.16f, 0.92f, 0.22f}); }
Pose Cheer() { return Arms(-15, 112) + Flap(kLeft, 15) + Flap(kRight, 15); }
Pose Waving() { return Arm(kRight, -20, 104) + Flap(kRight, 26) + Bend(0, 0, 8) + Look(0, 0, 10); }
// The arm ends at 95 + 11 = 106 degrees outwards and the hand turns back by the same 106. The
// negative elbow cancels the ease, which straightens the arm.
Pose HoldingOut() { return Arm(kLeft, 0, 95, -kEasyElbow).Turn("LeftHand", {0, 0, 95 + kEasyOutwards}); }

// Only the bones named here get into the result; a turn of another bone is lost unless it joins
// these lists. The result must not be passed in again, as the ease would be added twice.
Pose ToBones(const Pose& pose) {
  const Vector3 heading = pose.AnglesOf(kWhole);
  Pose bones = Arms(0, kEasyOutwards, kEasyElbow);
  bones.Shift("Hips", pose.ShiftOf(kWhole) + Quaternion::FromAngles(heading) * pose.ShiftOf("Hips"));
  bones.Turn("Hips", heading);
  for (const char* bone : {"Hips", "Spine", "Neck", "Head"}) bones.Turn(bone, pose.AnglesOf(bone));
  for (float side : {kLeft, kRight}) {
    for (const char* bone : {"Arm", "ForeArm", "Hand"}) bones.Turn(Bone(side, bone), pose.AnglesOf(Bone(side, bone)));
    AddLeg(bones, pose, side);
  }
  return bones;
}

}  // namespace standins::motions
