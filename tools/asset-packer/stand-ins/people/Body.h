#pragma once

#include "tools/asset-packer/stand-ins/people/Curves.h"
#include "tools/asset-packer/stand-ins/people/Wear.h"

// Pieces of clothes on the human skeleton. Each piece moves with its bones; sleeves and legs end in balls, so that no
// gap opens at a joint.
namespace standins::people {

inline constexpr float kBodyDepth = 0.82f;  // in relation to the body's width
inline constexpr float kFistHeight = 0.445f;

enum class Sleeve { Short, Puffed, Long };

// Returns a point on the torso, or `above` it.
Vector3 OnTorso(float yaw, float height, float above = 0);

// The torso with the neck.
Wear Torso(int color);
// A layer over the torso, from one yaw to another, in faces 30 degrees wide.
Wear Band(float low, float high, int color, float from = 0, float to = 360, float above = 0.005f);
Wear Collar(int color);
Wear Buttons(const std::vector<float>& heights, int color, float yaw = 0);
Wear Arms(Sleeve sleeve, int color, int cuff);

Wear Trousers(int color, bool areShort = false);
// The legs below a skirt.
Wear BareLegs(int underwear);
// A skirt, or the tails of a coat. OnSkirt returns a point on it, and Apron is a layer over its front.
Wear Skirt(float hem, int color, int border);
Vector3 OnSkirt(float yaw, float height, float above = 0);
Wear Apron(float hem, int color, float halfAngle);
// Shoes with socks or boot shafts, which reach up to `height`.
Wear Shoes(int color, int shaft, float height);

}  // namespace standins::people
