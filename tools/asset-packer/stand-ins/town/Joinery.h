#pragma once

#include "tools/asset-packer/stand-ins/craft/Clay.h"

// The pieces that the town's buildings and gardens are put together from.
namespace standins::town {

inline constexpr int kBeam = 0x9C6B45, kPaving = 0xE2D3B5, kSlate = 0x6F7F8C, kTeal = 0x6DBFB4, kBerry = 0xE2574C,
                     kCopper = 0xDE8F55;
inline constexpr float kSides[] = {-1, 1};

// The way from the middle of a doorway to the foot of the door's hinges.
inline constexpr Vector3 kHinge{-0.4f, 0, 0.13f};

inline int Lighter(int color, float part = 0.3f) { return Mix(color, kWhite, part); }
inline int Darker(int color, float part = 0.2f) { return Mix(color, kInk, part); }

// A round stick between two places.
Clay Rod(const Vector3& from, const Vector3& to, float radius, int color, int sides = 5);
// Returns `count` copies of a piece, spread evenly around the vertical axis. The first is turned by `firstYaw`.
Clay Around(const Clay& piece, int count, float firstYaw = 0);

// These hang on a wall at z = 0.
Clay Window(int shutters);
Clay Porthole(float radius, int frame);
Clay Doorway();
Clay DoorLeaf(int color);
Clay Door(int color);  // the doorway with its leaf
Clay Awning(float width, int color);

// Roofs lie on walls of this width and depth, and reach over them. The gable looks along z.
Clay GableRoof(const Vector3& size, int wall, int color);
Clay HipRoof(const Vector3& size, int color);
Clay ConeRoof(float radius, float height, int color, int sides = 10);

struct Cottage {
  enum class Top { Gable, Eaves, Hip };  // what its roof shows to the street
  Vector3 size;                          // of the walls; above a height of 3.2 they have two rows of windows
  int wall = kWall, roof = kRed;
  Top top = Top::Gable;
  float roofHeight = 1.4f;
  bool hasDoor = true;       // a doorway, without its leaf
  bool isCrosswise = false;  // it runs through a larger house, and only its ends have windows
};
// Makes a house. It has windows on every side, because a town is seen from all sides.
Clay Build(const Cottage& cottage);

Clay Chimney(float height);
Clay Pennant(int color);
Clay Barrel();
Clay Sack(int color);
Clay Bale();
// A parcel with a bow on top.
Clay Parcel(const Vector3& size, int paper, int band, float bandWidth);
Clay LogPile(float length);
Clay Blossom(int color);
Clay Shrub(int blossoms);
Clay PaperLantern(int color);
// A fence of posts and two rails, with a post at either end.
Clay Railing(const Vector3& from, const Vector3& to, int color, float height = 0.62f);
Clay FiveStar(float radius, int color);

}  // namespace standins::town
