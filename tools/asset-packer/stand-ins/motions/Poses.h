#pragma once

#include "tools/asset-packer/stand-ins/craft/Skeleton.h"

// The words in which the motions of people are told. They add up: Crouch(0.1f) + Bend(20) + Hands({0.1f, 0.6f, 0.2f}).
// The empty pose stands at ease. Legs are never posed: feet stay where they are put, and the knees do what that takes.
// Angles are degrees; places are those of the body at rest.
namespace standins::motions {

// The sign of x on that side.
constexpr float kLeft = -1, kRight = 1;

Pose operator+(Pose pose, const Pose& other);
Pose operator*(const Pose& pose, float part);

// The whole body, feet and all, stands elsewhere and looks another way.
Pose Away(const Vector3& place, float heading = 0);
Pose Hips(const Vector3& shift, const Vector3& angles = {});
// Lower, with the seat a little behind the heels.
Pose Crouch(float depth);
// Forwards, turned to the right, and leaning to the left.
Pose Bend(float forwards, float turn = 0, float lean = 0);
Pose Look(float down, float turn = 0, float lean = 0);
// From where it stands at rest; a positive pitch lowers the toes.
Pose Foot(float side, const Vector3& shift, float pitch = 0);
Pose Feet(const Vector3& rightShift, float pitch = 0);
Pose Tiptoe();

Pose Arm(float side, float forwards, float outwards = 0, float elbow = 0);
Pose Arms(float forwards, float outwards = 0, float elbow = 0);
// The forearm swings sideways, as in waving.
Pose Flap(float side, float outwards);
// The arm that brings the hand to a place, which moves with the chest. The place is told for the right hand and
// mirrored for the left.
Pose Hand(float side, const Vector3& place);
Pose Hands(const Vector3& place);
// The right hand at a place, and what it holds raised so far above straight ahead.
Pose Tool(const Vector3& place, float raised);
// The same with the left hand on the handle, too.
Pose HeavyTool(const Vector3& place, float raised);

// Arms that many motions have in common.
Pose HandsOnHips();
Pose HandsBehind();
Pose HandsFolded();
Pose HandsAtCheeks();
Pose Cheer();
Pose Waving();
// The left arm out to the side with its hand upright, for what hangs from it.
Pose HoldingOut();

// What each bone of the human skeleton does in a pose told in these words.
Pose ToBones(const Pose& pose);

}  // namespace standins::motions
