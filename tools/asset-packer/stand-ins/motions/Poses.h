#pragma once

#include "tools/asset-packer/stand-ins/craft/Skeleton.h"

// Poses of people, which can be added up: Crouch(0.1f) + Bend(20) + Hands({0.1f, 0.6f, 0.2f}). In the empty pose a
// person stands at ease. Legs are never posed: feet stay where they are put, and the knees follow. Angles are degrees;
// places are those of the body at rest.
namespace standins::motions {

// Sides of the body, given as the sign of x there.
constexpr float kLeft = -1, kRight = 1;

Pose operator+(Pose pose, const Pose& other);
Pose operator*(const Pose& pose, float part);

// Moves and turns the whole body, including the feet.
Pose Away(const Vector3& place, float heading = 0);
Pose Hips(const Vector3& shift, const Vector3& angles = {});
// Lowers the hips, with the seat a little behind the heels.
Pose Crouch(float depth);
// Bends the upper body forwards, turns it to the right, and leans it to the left.
Pose Bend(float forwards, float turn = 0, float lean = 0);
Pose Look(float down, float turn = 0, float lean = 0);
// Moves a foot from where it stands at rest. A positive pitch lowers the toes.
Pose Foot(float side, const Vector3& shift, float pitch = 0);
Pose Feet(const Vector3& rightShift, float pitch = 0);
Pose Tiptoe();

Pose Arm(float side, float forwards, float outwards = 0, float elbow = 0);
Pose Arms(float forwards, float outwards = 0, float elbow = 0);
// Swings the forearm sideways, as in waving.
Pose Flap(float side, float outwards);
// Moves the arm so that the hand gets to a place, which moves with the chest. The place is given for the right hand and
// mirrored for the left.
Pose Hand(float side, const Vector3& place);
Pose Hands(const Vector3& place);
// Puts the right hand at a place and raises the tool in it by `raised` degrees above straight ahead.
Pose Tool(const Vector3& place, float raised);
// Like Tool(), but the left hand holds the tool's handle, too.
Pose HeavyTool(const Vector3& place, float raised);

// Poses of the arms that many motions share.
Pose HandsOnHips();
Pose HandsBehind();
Pose HandsFolded();
Pose HandsAtCheeks();
Pose Cheer();
Pose Waving();
// Holds the left arm out to the side with its hand upright, to show something that hangs from the hand.
Pose HoldingOut();

// Returns how each bone of the human skeleton turns and moves in a pose that was made with these functions.
Pose ToBones(const Pose& pose);

}  // namespace standins::motions
