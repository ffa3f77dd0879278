/*
 * Composes pictures from simple shapes, painted back to front so that later ones cover earlier
 * ones. Positions count from the middle of the picture, with y going up. The town is built as a
 * picture that can still be painted on: one function turns it into an image at once, the other
 * lays a drawing over it first.
 */
#include "tools/asset-packer/stand-ins/pictures/Backdrops.h"

#include "tools/asset-packer/stand-ins/craft/Palette.h"
#include "tools/asset-packer/stand-ins/pictures/Drawing.h"
#include "tools/painting/Picture.h"

namespace standins::pictures {
namespace {

using namespace painting;

Shape Everywhere() { return Box({}, {1000, 1000}); }

Picture TownView() {
  Picture view(160, 100);
  // The water's top and sides lie 3 points inside the sand's, which leaves a shore. The lower
  // edges of both fall below the picture.
  view.Paint(Everywhere(), Paint(kWater), Paint(kWhite))
      .Paint(Circle({54, 32}, 9), Paint(kYellow))
      .Paint(Box({-42, 33}, {34, 9}, 4.5f) | Circle({-44, 38}, 7), Paint(kWhite))
      .Paint(Circle({-55, -50}, 68) | Circle({50, -70}, 82), Paint(kGreen))
      .Paint(Circle({0, -300}, 298), Paint(kMeadow))
      .Paint(Box({18, -42}, {150, 40}, 20), Paint(kSand))
      .Paint(Box({18, -44}, {144, 38}, 19), Paint(kWater));
  constexpr std::pair<Vector2, int> kHouses[] = {{{-40, -8}, kRed}, {{-6, -3}, kBlue}, {{30, -7}, kOrange}};
  for (auto& [at, roof] : kHouses) {
    // The last box lands in the lake: for the house at (-40, -8) it lies at (-18, -38).
    view.Paint(Box(at, {18, 14}), Paint(kWall))
        .Paint(Move(Polygon({{-12, 6}, {0, 17}, {12, 6}}, 1), at), Paint(roof))
        .Paint(Box(at - Vector2(0, 3), {5, 8}), Paint(kDarkWood))
        .Paint(Box(at + Vector2(22, -30), {5, 6}, 2), Paint(kGlow));
  }
  for (float x : {-66.0f, 57.0f, 71.0f}) {
    view.Paint(Box({x, -13}, {3, 10}), Paint(kBark)).Paint(Circle({x, -3}, 8), Paint(Mix(kLeaf, kStem, 0.4f)));
  }
  return view;
}

}  // namespace

engine::Image PaintBlankProfile() {
  return Picture(64, 64)
      .Paint(Everywhere(), Paint(kCream), Paint(kSand))
      .Paint(Circle({0, 7}, 13) | Circle({0, -33}, 25), Paint(Mix(kRope, kStone, 0.5f)))
      .ToImage();
}

engine::Image PaintRays(int color) {
  // The star reaches past the corners, which are about 91 points from the middle, so the rays run
  // to the frame.
  return Picture(128, 128)
      .Paint(Everywhere(), Paint(Mix(color, kWhite, 0.3f)), Paint(color))
      .Paint(Star({}, 220, 12, 12), Paint(kWhite, 0.25f))
      .PaintSoft(Circle({}, 10), Paint(kWhite, 0.7f), 50)
      .ToImage();
}

engine::Image PaintTownView() { return TownView().ToImage(); }

engine::Image PaintMoment(const Drawing& pride) {
  Picture view = TownView();
  pride.PaintOn(view, {0, 6}, 0.9f);
  return view.ToImage();
}

}  // namespace standins::pictures
