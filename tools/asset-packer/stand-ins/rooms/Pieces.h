#pragma once

#include "tools/asset-packer/stand-ins/craft/Clay.h"

// The shapes of what stands and hangs in rooms. What stands has the middle of its cells at 0; what hangs has its back
// there, and its lower edge.
namespace standins::rooms::pieces {

// The clips of sitting and lying are made for these.
inline constexpr float kSeatHeight = 0.3f, kMattressHeight = 0.42f;

// As wide, high and deep as told.
Clay Bed(const Vector3& size);
Clay Table(const Vector3& size);
Clay Chair(const Vector3& size);
Clay Stove(const Vector3& size);
Clay Bookshelf(const Vector3& size);
Clay Wardrobe(const Vector3& size);
Clay Lamp(const Vector3& size);
Clay Teapot(const Vector3& size);
Clay Rug(const Vector3& size);
Clay Piano(const Vector3& size);
Clay Chest(const Vector3& size);
Clay Screen(const Vector3& size);
Clay Painting(const Vector3& size);
Clay Clock(const Vector3& size);
Clay Window(const Vector3& size);

Clay RolledRug();
// Its board faces along z, just behind the middle.
Clay Easel();
Clay PottedPlant();
// Three boards, kShelfGap apart, the lowest at kLowestShelf.
inline constexpr float kLowestShelf = 0.16f, kShelfGap = 0.58f;
Clay Shelves(float width, int color);
Clay Carpet(Vector2 size, int color);

}  // namespace standins::rooms::pieces
