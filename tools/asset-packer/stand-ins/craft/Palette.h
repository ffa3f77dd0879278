#pragma once

#include "engine/math/Color.h"

#include <string_view>

// The colours of all stand-ins, as 0xRRGGBB. They are soft and warm, and never quite black or quite white. Mix() makes
// the shades in between.
namespace standins {

// Materials.
inline constexpr int kWood = 0xC08A58, kDarkWood = 0x8A5F3A, kBark = 0x9B6E49, kStone = 0xC0B9AC, kMetal = 0xB9C4CC,
                     kGold = 0xF6C445, kGlass = 0xC6E6F1, kRope = 0xD9BC8A, kPaper = 0xFFF8E8, kWall = 0xFBF0D8,
                     kBrick = 0xC9785E, kStraw = 0xEBC56A;
// The land.
inline constexpr int kLeaf = 0x78BE54, kYoungLeaf = 0xA5DB78, kStem = 0x7D8F3F, kMeadow = 0xA8D27A, kSoil = 0x9A6B47,
                     kSand = 0xF0E0B4, kWater = 0x7FCBE8;
// Paints and dyes.
inline constexpr int kWhite = 0xFFFAF0, kCream = 0xFFF3D8, kRed = 0xD9705A, kOrange = 0xF2A23C, kYellow = 0xFFE07A,
                     kGreen = 0x8FC47A, kBlue = 0x7DA9D9, kViolet = 0xB08AD0, kPink = 0xF7A8B8, kGray = 0x8C939B,
                     kInk = 0x3A2F2A;
inline constexpr int kSkin = 0xF8D3B4, kGlow = 0xFFE08A;

// Returns a colour between two others: `from` if `part` is 0, `to` if it is 1.
int Mix(int from, int to, float part);
// Returns a soft colour that is always the same for this name.
int ColorOf(std::string_view name);
// Returns the colour for use in painted pictures.
engine::Color Paint(int color, float alpha = 1);

}  // namespace standins
