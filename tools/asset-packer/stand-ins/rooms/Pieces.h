#pragma once

#include "tools/asset-packer/stand-ins/craft/Clay.h"

// The shapes of things that stand and hang in rooms. A standing thing has the middle of its cells at 0; a hanging one
// has its back and its lower edge there.
namespace standins::rooms::pieces {

// The clips of sitting and lying are made for these heights.
inline constexpr float kSeatHeight = 0.3f, kMattressHeight = 0.42f;

// `size` is the width, the height and the depth.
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
// The easel's board faces along z, just behind the middle.
Clay Easel();
Clay PottedPlant();
// Shelves with three boards, kShelfGap apart. The lowest board is at kLowestShelf.
inline constexpr float kLowestShelf = 0.16f, kShelfGap = 0.58f;
Clay Shelves(float width, int color);
Clay Carpet(Vector2 size, int color);

}  // namespace standins::rooms::pieces
