#pragma once

#include "tools/asset-packer/stand-ins/animals/Flesh.h"
#include "tools/asset-packer/stand-ins/craft/Figure.h"

#include <functional>
#include <string>
#include <vector>

namespace standins::animals {

// The bones of all animals but fish. The game looks for the first three by these names.
inline constexpr const char *kHips = "Bip001", *kSpine = "Bip001 Spine", *kHead = "Bip001 Head", *kTail = "Bip001 Tail";
// Returns the name of a paired bone, such as "Bip001 L Ear". `side` is -1 for left and 1 for right.
std::string Paired(float side, std::string_view bone);

// The place of the right eye on the head, in degrees. The left eye mirrors it.
struct Eyes {
  Egg Head;
  float Around, Up, Size;
  const char* Bone = kHead;
};

// The body of an animal, which looks along z. Its name and its part in the game come later (Roles.h).
struct Body {
  Skeleton Bones;
  Clay Shape;  // without the eyes
  Eyes Gaze;
  Egg Trunk;
};

// A clip as a function that returns the pose at each moment. 0 is the clip's beginning and 1 its end.
struct Move {
  const char* Name;
  float Length;
  std::function<Pose(float)> PoseAt;
  Clip::Wrap Wrap = Clip::Wrap::Loop;
};

// Returns a sine wave that goes from 0 up to 1, down to -1 and back, `times` over a clip. It is delayed by `later`, a
// part of one swing.
float Wave(float t, float times = 1, float later = 0);
// Rises softly from 0 to 1 between the two moments.
float Rise(float t, float from, float to);
// Rises softly from 0 to 1 and falls back to 0 between the two moments. With a shorter `rise` it stays at 1 for a
// while.
float Hump(float t, float from, float to, float rise = 1);

std::vector<Clip> Animate(const Body& body, const std::vector<Move>& moves);

}  // namespace standins::animals
