#pragma once

#include "tools/asset-packer/stand-ins/craft/Figure.h"
#include "tools/asset-packer/stand-ins/craft/Words.h"

#include <string>
#include <string_view>

// What the game looks for on the town's models besides their shapes: places, colliders and small effects.
namespace standins::town {

inline bool Says(std::string_view name, std::string_view word) { return name.find(word) != name.npos; }

// An empty object that marks a spot.
Figure Spot(std::string name, const Vector3& at, float yaw = 0);
// The highest point of a shape.
Vector3 Summit(const Clay& shape);

// "SRT", the ground below a thing, stays where it is; "DRT", the thing itself, hops when it is touched.
Figure Standing(std::string_view name, Clay ground, Clay body);
// A slab that fills a footprint but for a narrow seam.
Clay Slab(Cells area, int color);
// What nobody walks through.
Figure Obstacle(const Vector3& size, const Vector3& at = {});
// The component that leads paths around a thing of that size. So many rows of its front are left to walk on.
std::string Footprint(Cells area, int freeRows = 0);
// Gives the figure a lamp that shines by night, and the glow around it. It is for the figure's owner to light them.
void AddLamps(Figure& figure, const std::vector<Vector3>& places, float range);
// Lets the figure itself take touches, and notice who walks into it.
void MakeTouchable(Figure& figure, const Vector3& size);

// A part with a shape of the material "Prop" fades while the player is within that size of its place.
void MakeSeeThrough(Figure& part, const Vector3& size, const Vector3& at = {});

// All effects are switched off until the game wants them.
Figure Smoke(std::string name, const Vector3& at, int color);
Figure Glitter(std::string name, const Vector3& at, float radius, int color, float rate);
Figure Burst(std::string name, const Vector3& at, int color);
// What shows on a field or a tree that was strewn with lucky powder.
Figure PowderEffects(float height, float radius);

// What stands in the town until the model has been loaded into it.
Figure MakeHolder(std::string name, float width);

}  // namespace standins::town
