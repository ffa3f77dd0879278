/*
 * Draws faces from a table that pairs each state with a function and a colour. The disc and the
 * cheeks are painted first, and the function then adds eyes, mouth and extras over them. The small
 * helpers return shapes that can be joined, so features of one colour go into a single layer.
 */
#include "tools/asset-packer/stand-ins/pictures/Emotions.h"

#include "tools/asset-packer/stand-ins/craft/Palette.h"
#include "tools/asset-packer/stand-ins/pictures/Signs.h"

#include <algorithm>

namespace standins::pictures {
namespace {

using namespace painting;

// Only the left eye is given; mirroring adds the right one. The other eyes and the brows work
// likewise.
Shape OpenEyes() { return Mirror(Line({-9, 5}, {-9, 2}, 5), 0); }
Shape GladEyes() { return Mirror(Arc({-9, 2}, 4.5f, -80, 80, 2.6f), 0); }
Shape ShutEyes(float y) { return Mirror(Arc({-9, y}, 4.5f, 110, 250, 2.6f), 0); }
Shape Smiling() { return Arc({0, -3}, 10, 125, 235, 2.6f); }
Shape Frowning() { return Arc({0, -20}, 9, -45, 45, 2.6f); }
void Grin(Drawing& d, float size) {
  // The box ends at y = -6, the middle of the circle, and so leaves its lower half. The tongue is
  // cut to the mouth in the same way.
  Shape mouth = Circle({0, -6}, size) & Box({0, -21}, {40, 30});
  d.Mark(mouth, kInk).Mark(mouth & Circle({0, -9 - size}, size * 0.7f), kRed);
}
Shape Hand(Vector2 at, float lean) {
  Shape hand = Box({}, {12, 12}, 5) | Line({-4, -1}, {-9, 3}, 4);
  for (float x : {-4.0f, 0.0f, 4.0f}) hand = hand | Line({x, 2}, {x * 1.3f, 10}, 3.6f);
  // The hand is built around the origin and turned before it is moved; the other way round, it
  // would swing away from its place.
  return Move(Turn(hand, lean), at);
}

void Smile(Drawing& d) { d.Mark(OpenEyes() | Smiling(), kInk); }
void Greet(Drawing& d) {
  Smile(d);
  d.Body(Hand({21, -17}, 15), kSkin);
}
void Laugh(Drawing& d) {
  Grin(d, 13);
  d.Mark(Mirror(Path({{-13, 9}, {-6, 5}, {-13, 1}}, 2.6f), 0), kInk);
}
void Joy(Drawing& d) {
  Grin(d, 9);
  d.Mark(GladEyes(), kInk).Body(Star({22, 21}, 8, 4, 3) | Star({-23, 20}, 6, 4, 2.4f), kWhite);
}
void Sad(Drawing& d) {
  d.Mark(OpenEyes() | Frowning() | Mirror(Line({-15, 9}, {-6, 13}, 2), 0), kInk).Add(FindSign("Drop"), {14, -9}, 0.3f);
}
// Differs from the sad face in the brows, whose inner ends are low here and high there.
void Angry(Drawing& d) { d.Mark(OpenEyes() | Frowning() | Mirror(Line({-15, 13}, {-4, 7}, 3), 0), kInk); }
void Love(Drawing& d) { d.Mark(Smiling(), kInk).Mark(Mirror(HeartShape({-10, 4}, 16), 0), 0xEE4E6E); }
void Applaud(Drawing& d) {
  // Eyes and mouth move up by 5 to make room for the hands.
  d.Mark(Move(GladEyes() | Smiling(), {0, 5}), kInk).Body(Hand({-8, -22}, 25), kSkin).Body(Hand({8, -22}, -25), kSkin);
}
void Question(Drawing& d) {
  d.Mark(OpenEyes() | Line({-5, -12}, {5, -10}, 2.6f), kInk).Add(FindSign("Question"), {17, 17}, 0.48f);
}
void Bow(Drawing& d) {
  // The hair is the face's own disc without a lower circle, so it must keep the position and
  // radius of the disc in DrawEmotion.
  d.Mark(ShutEyes(-6) | Arc({0, -13}, 6, 135, 225, 2.4f), kInk).Mark(Circle({0, -1}, 25) - Circle({0, -22}, 28), kBark);
}
void Boring(Drawing& d) {
  d.Mark(ShutEyes(5) | Circle({0, -12}, 4.5f), kInk).Body(Path({{16, 27}, {27, 27}, {16, 16}, {27, 16}}, 3.4f), kBlue);
}
void Tease(Drawing& d) {
  // The tongue is cut flat at y = -10, and the mouth's line, painted later at -9, hides the cut.
  d.Body(Box({2, -13}, {10, 14}, 5) & Box({0, -19}, {30, 18}), kRed)
      .Mark(Line({-9, 5}, {-9, 2}, 5) | Path({{13, 7}, {6, 3.5f}, {13, 0}}, 2.6f) | Line({-9, -9}, {10, -9}, 2.6f),
            kInk);
}

struct Emotion {
  std::string_view state;
  void (*draw)(Drawing& face);
  int color = kGold;
};
// The first entry also serves unknown states, so it has to stay the smile.
constexpr Emotion kEmotions[] = {
    {"Smile", Smile},       {"Greet", Greet}, {"Laugh", Laugh},       {"Joy", Joy},           {"Sad", Sad},
    {"Angry", Angry, kRed}, {"Love", Love},   {"Applaud", Applaud},   {"Question", Question}, {"Bow", Bow},
    {"Boring", Boring},     {"Tease", Tease}, {"Pretty", Joy, kPink},
};

}  // namespace

Drawing DrawEmotion(std::string_view state) {
  auto found = std::ranges::find(kEmotions, state, &Emotion::state);
  const Emotion& emotion = found == std::end(kEmotions) ? kEmotions[0] : *found;
  Drawing face;
  face.Body(Circle({0, -1}, 25), emotion.color).Mark(Mirror(Circle({-17, -6}, 4), 0), Mix(emotion.color, kPink, 0.7f));
  emotion.draw(face);
  return face;
}

}  // namespace standins::pictures
