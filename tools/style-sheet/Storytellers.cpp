/*
 * Draws the parts from which two talking characters are put together, for the atlas UI/Download:
 * two bodies, pairs of arms for each pose, eyes and mouths for each mood, and small effects.
 * PaintEdged gives the parts their common ink outline. Poses and faces are tables, and the name in
 * a row becomes the end of the sprite's name after Pose, Face or Mouth. Since the parts are laid
 * over each other, a change of the shoulders or the head in Body has to be matched in PaintArm and
 * AddFaces.
 */
#include "tools/style-sheet/Sheet.h"

// Everything is drawn at half the size at which it is shown, and fits the places in UI/Story/Figure.
namespace style::storytellers {
namespace {

constexpr Color kInk = Hex(0x4A3320), kSkin = Hex(0xFFDDBB), kShirt = Hex(0xFFF6E3), kWhite = Hex(0xFFFFFF);

void PaintEdged(Picture& picture, const Shape& shape, const Color& color) {
  // The ink is painted below the colour, so only the 1.3 points by which it is larger remain as a
  // line.
  picture.Paint(Grow(shape, 1.3f), kInk).Paint(shape, color);
}

Picture Body(bool isFerryman) {
  Color hair = Hex(isFerryman ? 0xD9D9DE : 0xC9632E), clothes = Hex(isFerryman ? 0x3F78B5 : 0x6DBB3E);
  // The trunk reaches down to y = -130, but the picture ends at -105. It is therefore cut off at
  // the bottom and shows no outline there.
  Shape head = Box({0, 42}, {76, 70}, 33), trunk = Box({0, -62}, {68, 136}, 24);
  Picture picture(130, 210);
  // This hair has to come before the trunk and the head, because it hangs behind both. The fringe
  // is painted later, over the head.
  if (!isFerryman) PaintEdged(picture, Circle({0, 48}, 44) | Mirror(Path({{38, 36}, {48, 12}, {44, -4}}, 17), 0), hair);
  PaintEdged(picture, trunk, kShirt);
  // Cutting the clothes out of the trunk lets the parts be drawn too large: the lower box is 80
  // wide, and the trunk trims it to 68. The bib and the two straps are joined first, so no ink
  // line runs between them.
  PaintEdged(picture,
             trunk & (Box({0, -85}, {80, 80}) | Box({0, -36}, {40, 30}, 5) | Mirror(Line({16, -24}, {22, 6}, 7), 0)),
             clothes);
  picture.Paint(Mirror(Circle({14, -28}, 2.6f), 0), Hex(0xFFD24F));
  PaintEdged(picture, head | Mirror(Circle({38, 40}, 6), 0), kSkin);
  picture.PaintSoft(Mirror(Circle({25, 32}, 3), 0), Hex(0xFFA88F), 5);
  picture.Paint(Circle({0, 36}, 2.4f), Hex(0xEDB38C));
  if (isFerryman) {
    PaintEdged(picture, Mirror(Box({35, 55}, {10, 20}, 5), 0), hair);
    PaintEdged(picture, Box({0, 82}, {80, 28}, 13), clothes);
    PaintEdged(picture, Box({0, 70}, {88, 8}, 4), Hex(0x26325E));
    picture.Paint(Star({0, 84}, 8, 5, 3.8f, 0.5f), Hex(0xFFD24F));
  } else {
    // The hair follows the head 3 points outside it, and the two circles cut it into a parted
    // fringe.
    PaintEdged(picture, Grow(head, 3) & (Circle({-20, 92}, 31) | Circle({26, 94}, 31)), hair);
    PaintEdged(picture, Star({30, 78}, 11, 6, 5.5f, 1.5f), kWhite);
    picture.Paint(Circle({30, 78}, 3.5f), Hex(0xFFD24F));
  }
  return picture;
}

// The joints of the right arm. The left arm is drawn as its mirror image.
struct Arm {
  Vector2 elbow, hand;
};
// All joints are given for the right side, where x is positive. The hand of kCrossed lies at x =
// -8, past the middle, so the mirrored left hand ends at 8 and the forearms cross.
constexpr Arm kHanging{{44, -48}, {46, -74}}, kOnHip{{58, -42}, {38, -62}}, kRaised{{58, -12}, {66, 18}},
    kCrossed{{42, -50}, {-8, -44}}, kDrooping{{34, -54}, {14, -78}};
constexpr struct {
  const char* name;
  Arm left, right;
} kPoses[] = {{"Base", kHanging, kHanging}, {"Angry", kCrossed, kCrossed},  {"HandUp", kHanging, kRaised},
              {"Cheer", kRaised, kRaised},  {"Sigh", kDrooping, kDrooping}, {"Boast", kOnHip, kOnHip}};

void PaintArm(Picture& picture, const Arm& arm, float side) {
  auto turned = [side](Vector2 point) { return Vector2(point.x * side, point.y); };
  // The forearm comes first so that the sleeve covers its end at the elbow. The shoulder is fixed
  // at x = 32, just inside the trunk's half width of 34.
  PaintEdged(picture, Line(turned(arm.elbow), turned(arm.hand), 12) | Circle(turned(arm.hand), 8.5f), kSkin);
  PaintEdged(picture, Line(turned({32, -20}), turned(arm.elbow), 17), kShirt);
}

void AddFaces(Sheet& sheet) {
  Shape open = Box({15, -1}, {7, 11}, 3.5f), shut = Path({{10, -3}, {13, 1}, {17, 1}, {20, -3}}, 2.4f);
  // The two numbers are the heights of the brow near the nose and at the temple. For Upset, 6 and
  // 11 make it slope down towards the nose.
  auto brow = [](float inner, float outer) { return Line({10, inner}, {21, outer}, 2); };
  const struct {
    const char* name;
    Shape eye, mouth;
  } faces[] = {
      {"None", open | brow(10, 10), Path({{-6, 2}, {-2, -1}, {2, -1}, {6, 2}}, 2)},
      {"Alarm", Ring(Circle({15, -1}, 6), 1.6f) | Circle({15, -1}, 3) | brow(13, 12), Box({}, {9, 12}, 4.5f)},
      {"Embarrass", open | brow(12, 8), Path({{-8, -1}, {-4, 2}, {0, -1}, {4, 2}, {8, -1}}, 2)},
      {"Smile", shut | brow(10, 9), Circle({0, 3}, 9) & Box({0, -4}, {20, 14})},
      {"Upset", open | brow(6, 11), Path({{-6, -2}, {-2, 1}, {2, 1}, {6, -2}}, 2)},
      {"Boast", Path({{10, 0}, {15, -2}, {20, 0}}, 2.4f) | brow(8, 12), Path({{-6, 0}, {2, -1}, {8, 4}}, 2)},
  };
  for (auto& face : faces) {
    // The table holds only the eye on the right; Mirror adds the other one.
    sheet.Add(std::string("Face") + face.name, Picture(70, 45).Paint(Mirror(face.eye, 0), kInk));
    sheet.Add(std::string("Mouth") + face.name,
              Picture(32, 22).Paint(face.mouth, kInk).Paint(Grow(face.mouth, -1.6f), Hex(0xE2695A)));
  }
}

void AddEffects(Sheet& sheet) {
  Picture strokes(38, 38), drop(18, 24), puff(30, 24);
  PaintEdged(strokes, Line({-12, 2}, {-9, 14}, 4) | Line({-2, -2}, {10, 10}, 4) | Line({2, -12}, {14, -9}, 4),
             Hex(0xFFD24F));
  PaintEdged(drop, Circle({0, -4}, 6) | Polygon({{-5, -1}, {5, -1}, {0, 9}}), Hex(0x9ADCF5));
  PaintEdged(puff, Circle({5, 1}, 7) | Circle({1, -4}, 5.5f) | Line({-11, 5}, {2, 0}, 4), kWhite);
  sheet.Add("Emphasize", std::move(strokes));
  sheet.Add("Sweat", std::move(drop));
  sheet.Add("Sigh", std::move(puff));
}

}  // namespace

// The two characters who talk while the game is downloaded. Each has a body of its own. Arms, eyes and mouths are the
// same for both, and are laid over the bodies.
static const Atlas storytellersAtlas("UI/Download", 1200, [](Sheet& sheet) {
  sheet.Add("BodyL", Body(true));
  sheet.Add("BodyR", Body(false));
  for (auto& pose : kPoses) {
    // The arms need a wider picture than the 130 points of the body: a raised hand is centred at x
    // = 66 and reaches to about 76.
    Picture arms(180, 180);
    PaintArm(arms, pose.left, -1);
    // The right arm is painted second and lies over the left one where they cross.
    PaintArm(arms, pose.right, 1);
    sheet.Add(std::string("Pose") + pose.name, std::move(arms));
  }
  AddFaces(sheet);
  AddEffects(sheet);
});

}  // namespace style::storytellers
