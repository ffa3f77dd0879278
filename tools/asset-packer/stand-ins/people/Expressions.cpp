/*
 * Paints the atlas of eyes and mouths for a face. PaintFace chooses a style by name, then paints
 * each expression into a small picture of its own, which PutCell copies to its place. EyePainter
 * paints one eye at a time and mirrors it with `side`, while PaintMouth needs only the mouth's
 * number. Shapes are functions from a point to a distance that is negative inside, and they are
 * combined with &, | and - before being filled. What is painted later covers what came before.
 */
#include "tools/asset-packer/stand-ins/craft/Words.h"
#include "tools/asset-packer/stand-ins/people/Head.h"
#include "tools/asset-packer/stand-ins/people/Wear.h"
#include "tools/painting/Picture.h"

#include <algorithm>
#include <cmath>

namespace standins::people {
namespace {

using namespace painting;

// The eyes and the mouths in the order of their cells, by which FacialExpr.json refers to them. A face's own atlas has
// the first eight of each.
enum class Eyes {
  Open,
  Closed,
  Happy,
  Sad,
  Angry,
  Wide,
  Hearts,
  Wink,
  Drowsy,
  Squeezed,
  Dizzy,
  Up,
  Stars,
  Crying,
  Shy,
  Doubting,
  Count
};
// Count has to stay last in both enums, since PaintFace takes it as the number of expressions.
// Rest is painted by the default case of PaintMouth.
enum class Mouth { Rest, Smile, Glad, Laugh, Frown, Round, Flat, Tongue, Kiss, Wavy, Shout, Smirk, Count };

constexpr int kLine = 0x33241F, kThroat = 0x8E3B3B, kTongue = 0xF08A8A, kBlush = 0xF4827A, kHeart = 0xEE5570;

struct Style {
  std::string_view word;
  Vector2 eye;  // radii
  int iris;
  float brow, slant;  // thickness, and how much lower the eyebrow is at the nose
  bool hasLashes, hasFreckles;
  Mouth atRest;
};
constexpr Style kStyles[] = {{"Bold", {8.5f, 10}, 0x4F86B5, 3.6f, 0.3f, false, false, Mouth::Smirk},
                             {"Soft", {9, 11.5f}, 0x5E9E6A, 1.6f, -1.8f, true, false, Mouth::Rest},
                             {"Merry", {7.5f, 10}, 0xC98436, 2.2f, -1.2f, false, true, Mouth::Smile},
                             {"", {8, 11.5f}, 0x8A5A3A, 2.2f, -1, false, false, Mouth::Rest}};

Shape Oval(Vector2 middle, Vector2 radii) {
  return [=](Vector2 point) {
    Vector2 off = point - middle;
    // Measures in units of the radii and scales back by the smaller one, so the result is exact on
    // the edge but only roughly a distance elsewhere. With radii 8 and 11.5, a point 23 above the
    // middle gives 8, although the edge is 11.5 away.
    return (std::hypot(off.x / radii.x, off.y / radii.y) - 1) * std::min(radii.x, radii.y);
  };
}

// A bent line, whose middle lies higher than its ends by `bulge`.
Shape Arc(Vector2 from, Vector2 to, float bulge, float thickness) {
  std::vector<Vector2> points;
  // The step of 0.125 has no rounding error, so the loop reaches exactly 1 and the line gets its
  // end. The factor 4 * part * (1 - part) is 0 at both ends and 1 in the middle.
  for (float part = 0; part <= 1; part += 0.125f) {
    points.push_back(from + (to - from) * part + Vector2(0, bulge * 4 * part * (1 - part)));
  }
  return Path(points, thickness);
}

Shape Below(Vector2 point, float slope = 0) {
  // Negative below the line through `point`, so combining a shape with it by & keeps the lower
  // part.
  return [=](Vector2 at) { return at.y - point.y - (at.x - point.x) * slope; };
}

Shape Heart(Vector2 at) {
  // Two circles, one mirrored from the other, over a triangle whose tip lies 11 below `at`.
  return Mirror(Circle(at + Vector2(5, 3.5f), 6.2f), at.x) |
         Polygon({at + Vector2(-9.6f, -0.5f), at + Vector2(9.6f, -0.5f), at + Vector2(0, -11)});
}

Shape Spiral(Vector2 at) {
  std::vector<Vector2> points;
  // The angle is in radians and ends at 12.5, almost two full turns, where the radius is 10.
  for (float turn = 0; turn < 13; turn += 0.5f)
    points.push_back(at + Vector2(std::cos(turn), std::sin(turn)) * (turn * 0.8f));
  return Path(points, 2.2f);
}

// Paints one eye with its brow and its cheek.
class EyePainter {
 public:
  EyePainter(Picture& picture, const Style& style, float side)
      : picture_(picture), style_(style), side_(side), at_(side * 24, -10) {}

  void Show(Eyes eyes) {
    Cheek(eyes == Eyes::Shy || eyes == Eyes::Hearts);
    // The commas run their calls from left to right, which sets the layers: when crying, the
    // closed lid is drawn over the start of the stream.
    switch (eyes) {
      case Eyes::Closed:
        return Brow(-1), Shut(-4);
      case Eyes::Happy:
        return Brow(1), Shut(7);
      case Eyes::Sad:
        return Brow(0, -3.5f), Lidded(7, -0.35f), Tear();
      case Eyes::Angry:
        return Brow(-3, 4.5f), Lidded(6, 0.5f);
      case Eyes::Wide:
        return Brow(3), Staring({}, 4);
      case Eyes::Hearts:
        return Brow(2), Fill(Heart(at_), kHeart), Fill(Circle(at_ + Vector2(-5, 5), 2), kWhite);
      case Eyes::Wink:
        // The eye with side 1 stays open under a raised brow, and the other is squeezed under a
        // lowered one.
        return Brow(side_), side_ > 0 ? Open() : Squeezed();
      case Eyes::Drowsy:
        return Brow(-3), Lidded(1, 0);
      case Eyes::Squeezed:
        return Brow(0, -1.5f), Squeezed();
      case Eyes::Dizzy:
        return Brow(1, -2.5f), Fill(Spiral(at_), kLine);
      case Eyes::Up:
        return Brow(2 + side_), Staring({2.5f, 4.5f}, 5.8f);
      case Eyes::Stars:
        return Brow(2), Open(), Fill(Star(at_, 9.5f, 4, 3.8f), kYellow);
      case Eyes::Crying:
        return Brow(-1, -3.5f), Fill(Line(Out(2, -3), Out(3, -16), 7), kWater), Shut(2);
      case Eyes::Shy:
        return Brow(-1, -2.5f), Lidded(5, -0.15f);
      case Eyes::Doubting:
        // One brow goes up by 3 and the other down by 3, with opposite slants, for an uneven look.
        return Brow(side_ * 3, -side_ * 2), side_ > 0 ? Open() : Lidded(4, 0);
      default:
        return Brow(0), Open();
    }
  }

 private:
  // Returns the point that lies `out` away from the nose and `up` above the eye's middle.
  Vector2 Out(float out, float up) const { return at_ + Vector2(side_ * out, up); }
  void Fill(const Shape& shape, int color) { picture_.Paint(shape, Paint(color)); }

  void Cheek(bool isFlushed) {
    picture_.PaintSoft(Oval(Out(11, -14), {isFlushed ? 8.0f : 5.5f, 2.5f}), Paint(kBlush, isFlushed ? 0.85f : 0.45f),
                       4);
    if (!style_.hasFreckles) return;
    for (Vector2 at : {Out(6, -15), Out(11, -13), Out(12, -17.5f)}) Fill(Circle(at, 1.1f), kBark);
  }
  void Brow(float lift, float slant = 0) {
    slant += style_.slant;
    // The slant lowers the end at the nose and raises the outer end by the same amount. Angry in
    // the Bold style has a lift of -3 and a slant of 4.5 + 0.3, so the ends lie at 9.2 and 18.8.
    Fill(Arc(Out(-7, 17 + lift - slant), Out(7, 17 + lift + slant), 1.5f, style_.brow), Mix(kLine, kBark, 0.3f));
  }
  // `within` cuts every layer of the eye alike. The default line at 99 is so high that it cuts
  // nothing off.
  void Open(const Shape& within = Below({0, 99})) {
    Vector2 size = style_.eye;
    Fill(Oval(at_, size) & within, kLine);
    // The oval cut out of the iris is moved up by 3, so the colour remains as a crescent at the
    // bottom and the dark oval beneath shows through as the pupil.
    Fill((Oval(at_, size - Vector2(1.6f, 1.6f)) - Oval(Out(0, 3), size * 0.8f)) & within, style_.iris);
    // The two lights aren't mirrored with `side`, so the light falls on both eyes from the same
    // direction.
    Fill((Circle(at_ + Vector2(-2.6f, size.y * 0.4f), 3.1f) | Circle(at_ + Vector2(3.2f, -3.5f), 1.4f)) & within,
         kWhite);
    if (!style_.hasLashes) return;
    Fill((Line(Out(6, 7), Out(12, 9.5f), 2.2f) | Line(Out(8, 3), Out(13, 4), 2)) & within, kLine);
  }
  void Lidded(float height, float slope) {
    // Below works in the picture's own x, so the slope needs the sign of the side to match the lid
    // line, which Out mirrors by itself.
    Open(Below(Out(0, height), slope * side_));
    Fill(Line(Out(-9, height - 9 * slope), Out(9, height + 9 * slope), 2.6f), kLine);
  }
  void Staring(Vector2 gaze, float pupil) {
    Fill(Oval(at_, {11, 12.5f}), kLine);
    Fill(Oval(at_, {9.4f, 10.9f}), kWhite);
    // The gaze isn't mirrored either, so that both eyes look the same way.
    Fill(Circle(at_ + gaze, pupil), kLine);
  }
  void Shut(float bulge) { Fill(Arc(Out(-9, -2), Out(9, -2), bulge, 3.2f), kLine); }
  void Squeezed() { Fill(Path({Out(8, 7), Out(-7, 0), Out(8, -6)}, 3.2f), kLine); }
  void Tear() { Fill(Oval(Out(8, -10), {2.8f, 4}), kWater); }

  Picture& picture_;
  const Style& style_;
  float side_;
  Vector2 at_;
};

void PaintMouth(Picture& picture, Mouth mouth) {
  auto line = [&](const Shape& shape) { picture.Paint(shape, Paint(Mix(kLine, kThroat, 0.5f))); };
  auto open = [&](const Shape& shape, float tongue) {
    // The outline is the shape grown by 1.4 and has to come first, because the throat then covers
    // all but its rim. The tongue is a circle of radius 9 with its top at `tongue`, cut to the
    // mouth.
    line(Grow(shape, 1.4f));
    picture.Paint(shape, Paint(kThroat)).Paint(shape & Circle({0, tongue - 9}, 9), Paint(kTongue));
  };
  switch (mouth) {
    case Mouth::Smile:
      return line(Arc({-16, 10}, {16, 10}, -10, 3.4f));
    case Mouth::Glad:
      // Only the lower half of the oval remains, with a straight upper edge at 8. Shout does the
      // opposite and keeps the upper half.
      return open(Oval({0, 8}, {12, 15}) & Below({0, 8}), 1);
    case Mouth::Laugh:
      return open(Oval({0, 10}, {17, 21}) & Below({0, 10}), -1);
    case Mouth::Frown:
      return line(Arc({-10, 0}, {10, 0}, 6, 3.4f));
    case Mouth::Round:
      return open(Oval({0, 3}, {6, 7.5f}), 1);
    case Mouth::Flat:
      return line(Line({-8, 4}, {8, 4}, 3.4f));
    case Mouth::Tongue:
      picture.Paint(Oval({3, 0}, {7, 10}) & Below({0, 4}), Paint(kTongue));
      return line(Arc({-13, 8}, {13, 8}, -5, 3.4f));
    case Mouth::Kiss:
      return line(Path({{-3, 11}, {4, 8}, {-1, 4}, {4, 0}, {-3, -3}}, 3));
    case Mouth::Wavy:
      return line(Path({{-14, 2}, {-8, 6}, {-3, 1}, {3, 6}, {8, 1}, {14, 5}}, 3));
    case Mouth::Shout:
      return open(Oval({0, -6}, {13, 16}) - Below({0, -6}), -1);
    case Mouth::Smirk:
      return line(Arc({-9, 4}, {11, 8}, -4, 3.4f));
    default:
      return line(Arc({-11, 9}, {11, 9}, -6.5f, 3.4f));
  }
}

// Copies a picture into a cell of the atlas. `left` is where the columns of such cells begin.
void PutCell(engine::Image& atlas, const Picture& picture, int left, int number) {
  engine::Image cell = picture.ToImage();
  // Cells fill a column from top to bottom before the next one begins: with 4 rows, number 5 goes
  // to column 1, row 1. `left` is in points and must be converted to pixels, and the cell has to
  // fit inside the atlas.
  int rows = atlas.Height / cell.Height;
  int x = left * Picture::kPixelsPerPoint + number / rows * cell.Width, y = number % rows * cell.Height;
  for (int row = 0; row < cell.Height; row++) {
    std::copy_n(&cell.Pixels[row * cell.Width * 4], cell.Width * 4, &atlas.Pixels[((y + row) * atlas.Width + x) * 4]);
  }
}

}  // namespace

engine::Image PaintFace(std::string_view name, const FaceAtlas& atlas) {
  const Style& style = EntryFor(name, kStyles);
  int side = atlas.side * Picture::kPixelsPerPoint;
  engine::Image image{side, side, std::vector<std::uint8_t>(side * side * 4)};
  // The whole columns left of the mouths, times the whole rows. A small atlas gets just the first
  // expressions, and cells without one keep their zero bytes.
  int eyeCells = atlas.mouthsLeft / FaceAtlas::kEyeWidth * (atlas.side / FaceAtlas::kEyeHeight);
  for (int i = 0; i < std::min(eyeCells, static_cast<int>(Eyes::Count)); i++) {
    Picture picture(FaceAtlas::kEyeWidth, FaceAtlas::kEyeHeight);
    for (float eye : {-1.0f, 1.0f}) EyePainter(picture, style, eye).Show(static_cast<Eyes>(i));
    PutCell(image, picture, 0, i);
  }
  for (int i = 0; i < std::min(atlas.side / FaceAtlas::kMouthHeight, static_cast<int>(Mouth::Count)); i++) {
    Picture picture(FaceAtlas::kMouthWidth, FaceAtlas::kMouthHeight);
    // The first cell shows the style's own resting mouth, so Bold has its smirk there as well as
    // in the cell of Smirk.
    PaintMouth(picture, i == 0 ? style.atRest : static_cast<Mouth>(i));
    PutCell(image, picture, atlas.mouthsLeft, i);
  }
  return image;
}

}  // namespace standins::people
