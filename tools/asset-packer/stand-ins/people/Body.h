#pragma once

#include "tools/asset-packer/stand-ins/people/Curves.h"
#include "tools/asset-packer/stand-ins/people/Wear.h"

// The pieces that clothes are sewn from. Each follows its bones; limbs end in balls, so that no joint opens.
namespace standins::people {

inline constexpr float kBodyDepth = 0.82f;  // against its width
inline constexpr float kFistHeight = 0.445f;

enum class Sleeve { Short, Puffed, Long };

// A point on the torso, or so far above it.
Vector3 OnTorso(float yaw, float height, float above = 0);

// With the neck.
Wear Torso(int color);
// A layer over the torso, all round or from one yaw to another in steps of 30 degrees.
Wear Band(float low, float high, int color, float from = 0, float to = 360, float above = 0.005f);
Wear Collar(int color);
Wear Buttons(const std::vector<float>& heights, int color, float yaw = 0);
Wear Arms(Sleeve sleeve, int color, int cuff);

Wear Trousers(int color, bool areShort = false);
// Below a skirt.
Wear BareLegs(int underwear);
// Also the tails of a coat. A point on it, and a layer over its front.
Wear Skirt(float hem, int color, int border);
Vector3 OnSkirt(float yaw, float height, float above = 0);
Wear Apron(float hem, int color, float halfAngle);
// With socks, or the shafts of boots, up to a height.
Wear Shoes(int color, int shaft, float height);

}  // namespace standins::people
