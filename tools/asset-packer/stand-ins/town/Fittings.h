#pragma once

#include "tools/asset-packer/stand-ins/craft/Figure.h"
#include "tools/asset-packer/stand-ins/craft/Words.h"

#include <string>
#include <string_view>

// The parts besides their shapes that the game looks for on the town's models: places, colliders and small effects.
namespace standins::town {

inline bool Says(std::string_view name, std::string_view word) { return name.find(word) != name.npos; }

// An empty object that marks a spot.
Figure Spot(std::string name, const Vector3& at, float yaw = 0);
// The highest point of a shape.
Vector3 Summit(const Clay& shape);

// A figure with two parts: "SRT", the ground below a thing, stays where it is; "DRT", the thing itself, hops when it is
// touched.
Figure Standing(std::string_view name, Clay ground, Clay body);
// A slab that fills a footprint but for a narrow seam.
Clay Slab(Cells area, int color);
// A collider that nobody can walk through.
Figure Obstacle(const Vector3& size, const Vector3& at = {});
// Returns the component that leads paths around a thing of that size. People can still walk on `freeRows` rows at its
// front.
std::string Footprint(Cells area, int freeRows = 0);
// Gives the figure lamps that shine by night, and the glow around them. The game has to light them through VFXLight and
// VFXGlow.
void AddLamps(Figure& figure, const std::vector<Vector3>& places, float range);
// Lets the figure itself take touches, and notice people who walk into it.
void MakeTouchable(Figure& figure, const Vector3& size);

// Lets a part with the material "Prop" fade while the player is inside a box of that size.
void MakeSeeThrough(Figure& part, const Vector3& size, const Vector3& at = {});

// Effects. All of them are inactive until the game wants them.
Figure Smoke(std::string name, const Vector3& at, int color);
Figure Glitter(std::string name, const Vector3& at, float radius, int color, float rate);
Figure Burst(std::string name, const Vector3& at, int color);
// The effects on a field or a tree that was strewn with stardust.
Figure PowderEffects(float height, float radius);

// Makes the object into which the game loads a thing's model. Until then it shows a flat disc.
Figure MakeHolder(std::string name, float width);

}  // namespace standins::town
