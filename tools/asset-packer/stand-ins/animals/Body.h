#pragma once

#include "tools/asset-packer/stand-ins/animals/Flesh.h"
#include "tools/asset-packer/stand-ins/craft/Figure.h"

#include <functional>
#include <string>
#include <vector>

namespace standins::animals {

// The bones that all but fish have. The game looks for the first three on a pet.
inline constexpr const char *kHips = "Bip001", *kSpine = "Bip001 Spine", *kHead = "Bip001 Head", *kTail = "Bip001 Tail";
// Of two that are alike, the one on that side: "Bip001 L Ear".
std::string Paired(float side, std::string_view bone);

// Where the right eye is on the head, in degrees; the left one mirrors it.
struct Eyes {
  Egg Head;
  float Around, Up, Size;
  const char* Bone = kHead;
};

// An animal of some kind, before it has a name and a part in the game. It looks along z.
struct Body {
  Skeleton Bones;
  Clay Shape;  // without the eyes
  Eyes Gaze;
  Egg Trunk;
};

// A clip, told as the pose at each moment: 0 is its beginning and 1 its end.
struct Move {
  const char* Name;
  float Length;
  std::function<Pose(float)> PoseAt;
  Clip::Wrap Wrap = Clip::Wrap::Loop;
};

// From 0 up to 1, down to -1 and back, so many times over a clip; later by a part of one swing.
float Wave(float t, float times = 1, float later = 0);
// Softly from 0 to 1 between the two moments.
float Rise(float t, float from, float to);
// Softly up to 1 and down again between the two moments; with a shorter rise it stays up for a while.
float Hump(float t, float from, float to, float rise = 1);

std::vector<Clip> Animate(const Body& body, const std::vector<Move>& moves);

}  // namespace standins::animals
