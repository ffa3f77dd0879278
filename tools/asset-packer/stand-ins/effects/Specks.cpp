/*
 * Paints the particle pictures and gives each a name, under which sprays find its material. Each
 * function draws one cell around its middle, and a table ties it to a name. That table is indexed
 * by the value of Speck, so both must keep the same order. AddSpecks hands the table to a Sheet,
 * and MaterialOf builds names that have to match the files which the Sheet adds.
 */
#include "tools/asset-packer/stand-ins/effects/Specks.h"

#include "tools/asset-packer/stand-ins/effects/Sheet.h"
#include "tools/painting/Picture.h"

#include <fmt/format.h>

#include <algorithm>

namespace standins::effects {
namespace {

using namespace painting;

constexpr Color kLight{1, 1, 1, 1}, kShade{0.8f, 0.8f, 0.82f, 1};

// Radius and soft edge add up to 9 + 21 = 30, the farthest that a picture may reach.
void Dot(Picture& cell) { cell.PaintSoft(Circle({}, 9), kLight, 21); }

void Puff(Picture& cell) {
  Shape cloud =
      Circle({-12, -5}, 14) | Circle({12, -6}, 14) | Circle({-3, 10}, 15) | Circle({12, 8}, 11) | Circle({0, -12}, 13);
  cell.PaintSoft(cloud, kLight, 3).Paint(cloud, kLight, {0.94f, 0.93f, 0.92f, 1});
}

void Sparkle(Picture& cell) {
  cell.PaintSoft(Circle({}, 3), kLight.WithAlpha(0.7f), 22).Paint(Star({}, 27, 4, 6.5f, 1.2f), kLight);
}

void FiveRays(Picture& cell) {
  // The shaded star is larger and painted first, so that it remains visible as a rim around the
  // light one.
  cell.Paint(Star({0, -1}, 24, 5, 11.5f, 4.5f), kShade).Paint(Star({0, -1}, 22, 5, 10.5f, 2), kLight);
}

void SpecksHeart(Picture& cell) {
  Shape heart = Mirror(Circle({11.5f, 9}, 14), 0) | Polygon({{-19, 2}, {19, 2}, {0, -20}}, 4);
  cell.Paint(heart, kLight, kShade).Paint(Line({-17, 10}, {-13, 15}, 5), kLight);
}

void Hoop(Picture& cell) { cell.PaintSoft(Ring(Circle({}, 26), 1.6f), kLight, 2.5f); }

void Streak(Picture& cell) { cell.PaintSoft(Line({0, -6}, {0, 6}, 20), kLight, 14); }

void Leaf(Picture& cell) {
  // Two circles of radius 31, 17 to either side, overlap in a lens that is 31 - 17 = 14 wide on
  // each side of the vein.
  cell.Paint((Circle({-17, 2}, 31) & Circle({17, 2}, 31)) | Line({0, -27}, {0, -20}, 3), kLight, kShade);
  cell.Paint(Line({0, -22}, {0, 16}, 2), {0.68f, 0.72f, 0.66f, 1});
}

void Petal(Picture& cell) {
  // The overlap alone would reach up to about y = 32, beyond the limit of 30. The notch cuts off
  // that tip.
  Shape petal = (Circle({-11, 4}, 30) & Circle({11, 4}, 30)) - Polygon({{0, 17}, {14, 38}, {-14, 38}});
  cell.Paint(petal, kLight, {0.95f, 0.82f, 0.86f, 1});
}

void Scrap(Picture& cell) { cell.Paint(Box({}, {26, 46}, 4), kLight); }

void Chip(Picture& cell) {
  cell.Paint(Polygon({{-22, -8}, {-12, 19}, {12, 22}, {24, -2}, {5, -22}}, 2), kShade);
  cell.Paint(Polygon({{-21, -7}, {-12, 19}, {12, 22}, {7, 0}}, 1), kLight);
}

void Flake(Picture& cell) {
  Shape arm = Line({0, -24}, {0, 24}, 8);
  // Each arm runs through the middle, so three of them make six points.
  cell.PaintSoft(Circle({}, 10), kLight.WithAlpha(0.7f), 19).Paint(arm | Turn(arm, 60) | Turn(arm, 120), kLight);
}

void Bubble(Picture& cell) {
  cell.Paint(Circle({}, 25), kLight.WithAlpha(0.25f));
  cell.Paint(Ring(Circle({}, 25), 5) | Line({-13, 7}, {-7, 13}, 6), kLight);
}

void Rays(Picture& cell) {
  cell.PaintSoft(Circle({}, 4), kLight, 24);
  Shape wedge = Polygon({{0, 0}, {-5, 31}, {5, 31}});
  for (int ray = 0; ray < 10; ray++) {
    Shape turned = Turn(wedge, static_cast<float>(ray) * 36);
    // A shape is a function of a point, and the larger of two values keeps what lies inside both.
    // The wedge is thus cut off at 16, and the soft edge of 14 takes it to 30. Multiplying the
    // wedge's value by 14 keeps its sides sharp, as the softness is used up 14 times faster there.
    cell.PaintSoft([turned](Vector2 p) { return std::max(p.Length() - 16, turned(p) * 14); }, kLight.WithAlpha(0.7f),
                   14);
  }
}

void Bang(Picture& cell) {
  cell.Paint(Star({}, 28, 9, 16, 1), {0.95f, 0.66f, 0.5f, 1}).Paint(Star({}, 21, 9, 12, 1), kLight);
}

void Drop(Picture& cell) {
  cell.Paint(Circle({0, -9}, 18) | Polygon({{-13, 1}, {13, 1}, {0, 25}}, 2), kLight, kShade);
  cell.Paint(Line({-9, -12}, {-8, -4}, 5), kLight);
}

// The pictures, in the order of Speck.
constexpr Sheet::Cell kSpecks[] = {{"Dot", Dot},           {"Puff", Puff},   {"Sparkle", Sparkle}, {"Star", FiveRays},
                                   {"Heart", SpecksHeart}, {"Ring", Hoop},   {"Streak", Streak},   {"Leaf", Leaf},
                                   {"Petal", Petal},       {"Scrap", Scrap}, {"Chip", Chip},       {"Flake", Flake},
                                   {"Bubble", Bubble},     {"Rays", Rays},   {"Bang", Bang},       {"Drop", Drop}};
// A picture must stay within 30 pixels of its cell's middle, so that it does not touch its neighbours.
constexpr Sheet kSheet{"Specks", 64, 0xFFFFFF, kSpecks};
constexpr const char* kOnScreen = "OnScreen";

}  // namespace

std::string MaterialOf(Speck speck, bool isOnScreen) {
  // Speck::Star on a screen gives "Specks/StarOnScreen", the path that AddMaterials uses, without
  // ".mat".
  return fmt::format("{}/{}{}", kSheet.Folder, kSpecks[static_cast<int>(speck)].name, isOnScreen ? kOnScreen : "");
}

void AddSpecks(Filler& filler) {
  kSheet.AddPicture(filler);
  kSheet.AddMaterials(filler, "Custom/Particles/Alpha");
  // The ending keeps these materials apart from those above, which have the same cell names and
  // folder.
  kSheet.AddMaterials(filler, "Custom/GUI/Particles/Alpha", kOnScreen);
}

}  // namespace standins::effects
