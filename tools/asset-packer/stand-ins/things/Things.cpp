/*
 * Models small goods, crops, tools and tokens, and finds the right model for an item's name.
 * FindThing looks for the words of kThings in the name and calls the maker of the best match with
 * that entry's two colours. MakeThing does the same but falls back on a parcel, so its callers
 * always get something to show. All makers share one signature and add to the Clay they are given,
 * which lets some of them build on others. Sizes are roughly one unit, and callers scale them.
 */
#include "tools/asset-packer/stand-ins/things/Things.h"

#include <cmath>
#include <iterator>
#include <utility>
#include <vector>

namespace standins {
namespace {

using Make = void (*)(Clay& clay, int color, int other);

// Adds an upright plate. Its outline goes round clockwise as seen from the front, and has no dents.
void Slab(Clay& clay, const std::vector<Vector2>& outline, float thickness, int color) {
  // The same corners twice, half the thickness in front of the middle and half behind it.
  std::vector<Vector3> front, back;
  for (Vector2 corner : outline) {
    front.emplace_back(corner.x, corner.y, thickness / 2);
    back.emplace_back(corner.x, corner.y, -thickness / 2);
  }
  for (std::size_t i = 0; i < outline.size(); i++) {
    // The remainder joins the last corner to the first, which closes the rim.
    std::size_t next = (i + 1) % outline.size();
    clay.Face({front[i], back[i], back[next], front[next]}, color);
  }
  // The back takes its corners in reverse order, so that it looks backwards; in the same order it
  // would face the front.
  clay.Face(front, color).Face({back.rbegin(), back.rend()}, color);
}

// -- plants

void Root(Clay& clay, int color, int) {
  // A cone takes its lower radius first, so a 0 there makes the tip point down. The ball on top is
  // 0.52 wide, twice the cone's upper radius, and rounds it off without a step.
  clay.Cone(0, 0.26f, 0.72f, {0, 0, 0}, color)
      .Above(Mix(color, 0xFFFFFF, 0.15f))
      .Ball({0.52f, 0.24f, 0.52f}, {0, 0.6f, 0}, color);
  // Each leaf is tilted in a Clay of its own and then turned about the vertical axis while it is
  // added, so the three lean outwards in different directions.
  for (float yaw : {0.0f, 120.0f, 240.0f}) {
    clay.Add(Clay().Cone(0.05f, 0, 0.4f, {0, 0, 0}, kLeaf, 5).Turned({28, 0, 0}), {0, 0.78f, 0}, 1, yaw);
  }
}
void Fruit(Clay& clay, int color, int leaf) {
  clay.Ball({0.86f, 0.8f, 0.86f}, {}, color, 3).Above(Mix(color, 0xFFFFFF, 0.18f));
  clay.Cylinder(0.035f, 0.2f, {0, 0.74f, 0}, kDarkWood, 6)
      .Ball({0.3f, 0.06f, 0.16f}, {0.16f, 0.84f, 0}, leaf)
      .Turned({0, 0, 15});
}
void Tomato(Clay& clay, int color, int leaf) {
  clay.Ball({0.92f, 0.68f, 0.92f}, {}, color, 3).Above(Mix(color, 0xFFFFFF, 0.12f));
  // Five leaflets, 72 degrees apart. A tilt of 98 degrees is a little more than level, so their
  // tips droop over the fruit.
  for (float yaw = 0; yaw < 360; yaw += 72) {
    clay.Add(Clay().Cone(0.07f, 0, 0.32f, {}, leaf, 4).Turned({98, 0, 0}), {0, 0.69f, 0}, 1, yaw);
  }
  clay.Cylinder(0.04f, 0.16f, {0, 0.66f, 0}, leaf, 6);
}
void Peach(Clay& clay, int color, int leaf) {
  // Two overlapping balls leave the groove down the middle. Together they are 0.66 + 0.24 = 0.9
  // wide.
  for (float side : {-1.0f, 1.0f}) {
    clay.Ball({0.66f, 0.8f, 0.8f}, {0.12f * side, 0, 0}, color, 3).Above(Mix(color, kRed, 0.6f));
    clay.Ball({0.36f, 0.07f, 0.18f}, {0.17f * side, 0.8f, 0}, leaf, 1).Turned({0, 0, 20 * side});
  }
}
void Beet(Clay& clay, int color, int) {
  clay.Cone(0, 0.16f, 0.24f, {}, color, 8)
      .Ball({0.6f, 0.52f, 0.6f}, {0, 0.14f, 0}, color)
      .Above(Mix(color, 0xFFFFFF, 0.15f));
  for (float roll : {-32.0f, 0.0f, 32.0f}) {
    clay.Ball({0.22f, 0.48f, 0.08f}, {0, 0.58f, 0}, color, 1).Above(kLeaf).Turned({0, 0, roll});
  }
}
void Lemon(Clay& clay, int color, int leaf) {
  clay.Ball({0.9f, 0.64f, 0.64f}, {}, color, 3).Above(Mix(color, 0xFFFFFF, 0.25f));
  // The sign of the turn follows the side, so both tips point outwards. They reach 0.54 from the
  // middle, while the fruit itself ends at 0.45.
  for (float side : {-1.0f, 1.0f}) {
    clay.Cone(0.17f, 0.04f, 0.18f, {0.36f * side, 0.32f, 0}, color, 8).Turned({0, 0, -90 * side});
  }
  clay.Ball({0.4f, 0.08f, 0.2f}, {0.3f, 0.58f, 0}, leaf).Turned({0, 0, 15});
}
void Cherries(Clay& clay, int color, int leaf) {
  // The stems lean inwards by 22 degrees. Over a length of 0.62 this is about 0.23 of the distance
  // of 0.25, so they nearly meet under the leaf.
  for (float side : {-1.0f, 1.0f}) {
    clay.Ball({0.44f, 0.44f, 0.44f}, {0.25f * side, 0, 0}, color, 3);
    clay.Cylinder(0.025f, 0.62f, {0.25f * side, 0.36f, 0}, kStem, 6).Turned({0, 0, 22 * side});
  }
  clay.Ball({0.4f, 0.07f, 0.2f}, {0.1f, 0.9f, 0}, leaf);
}
void Strawberry(Clay& clay, int color, int) {
  clay.Cone(0.1f, 0.36f, 0.55f, {}, color).Ball({0.74f, 0.36f, 0.74f}, {0, 0.4f, 0}, color);
  // The same five turns carry leaves and seeds; the additional 20 degrees keep the seeds from
  // standing right below the leaves.
  for (float yaw = 0; yaw < 360; yaw += 72) {
    clay.Add(Clay().Ball({0.14f, 0.05f, 0.34f}, {0, 0, 0.16f}, kLeaf), {0, 0.74f, 0}, 1, yaw);
    clay.Add(Clay().Ball({0.06f, 0.08f, 0.04f}, {0, 0, 0.33f}, 0xFFE08A, 1), {0, 0.36f, 0}, 1, yaw + 20);
  }
}
// Models one ear of seven grains and adds it three times, fanned out. The stalk begins 0.28 below
// the ear's origin and the ears are set at height 0.28, so the middle one stands on the ground.
// All three cross there, where the red band covers the crossing.
void Ear(Clay& clay, int color, int) {
  Clay ear;
  ear.Cylinder(0.025f, 0.7f, {0, -0.28f, 0}, Mix(color, kStem, 0.25f), 5)
      .Ball({0.09f, 0.2f, 0.09f}, {0, 0.54f, 0}, color, 1);
  for (float y : {0.24f, 0.35f, 0.46f}) {
    for (float side : {-1.0f, 1.0f}) ear.Ball({0.1f, 0.19f, 0.1f}, {0, y, 0}, color, 1).Turned({0, 0, 32 * side});
  }
  for (float roll : {-27.0f, 0.0f, 27.0f}) clay.AddTurned(ear, {0, 0.28f, 0}, {0, 0, roll});
  clay.Cylinder(0.07f, 0.08f, {0, 0.24f, 0}, kRed, 8);
}
// Stacks seven rings, each as high as the step to the next. A ring has six sides of 60 degrees, so
// turning each by 30 more sets its corners over the middle of the sides below. The loop needs one
// radius for each ring.
void Cob(Clay& clay, int color, int) {
  constexpr float kRadii[] = {0.15f, 0.18f, 0.19f, 0.19f, 0.18f, 0.16f, 0.12f};
  for (int row = 0; row < 7; row++) {
    clay.Cone(kRadii[row], kRadii[row] - 0.025f, 0.125f, {0, 0.12f + 0.125f * static_cast<float>(row), 0},
              Mix(color, kOrange, 0.4f), 6)
        .Above(color)
        .Turned({0, 30.0f * static_cast<float>(row), 0});
  }
  for (float side : {-1.0f, 1.0f}) {
    clay.Ball({0.2f, 0.72f, 0.36f}, {0.04f * side, 0, 0}, kLeaf).Above(kYoungLeaf).Turned({0, 0, -24 * side});
  }
}
// Each ball is long enough to show on both sides, so five of them within half a turn make ten
// ribs.
void Pumpkin(Clay& clay, int color, int) {
  for (float yaw = 0; yaw < 180; yaw += 36) {
    clay.Add(Clay().Ball({0.46f, 0.7f, 1}, {}, color, 3).Above(Mix(color, 0xFFD27A, 0.3f)), {}, 1, yaw);
  }
  clay.Cone(0.09f, 0.05f, 0.24f, {0, 0.62f, 0}, kStem, 6).Turned({0, 0, 14});
}
// Five stalks, each leaning by 12 degrees. The blossoms are moved forward by 0.2 of their height,
// about the tangent of that angle, to stay on the stalk: at height 0.5 that is 0.1. If the angle
// changes, this factor must too. The blossoms grow paler towards the top.
void Flowers(Clay& clay, int color, int) {
  for (float yaw : {0.0f, 72.0f, 144.0f, 216.0f, 288.0f}) {
    Clay flower;
    flower.Cylinder(0.025f, 0.6f, {}, kStem, 5).Turned({12, 0, 0});
    for (int row = 0; row < 4; row++) {
      float y = 0.5f + 0.11f * static_cast<float>(row);
      flower.Ball({0.16f, 0.13f, 0.16f}, {0, y, y * 0.2f}, Mix(color, 0xFFFFFF, 0.07f * static_cast<float>(row)), 1);
    }
    clay.Add(flower, {}, 1, yaw);
  }
}
// Four balls round the middle and a fifth above close into one loose bunch.
void Tuft(Clay& clay, int color, int) {
  clay.Cylinder(0.04f, 0.34f, {}, kStem, 6);
  for (float yaw = 0; yaw < 360; yaw += 90)
    clay.Add(Clay().Ball({0.42f, 0.4f, 0.42f}, {0, 0, 0.17f}, color), {0, 0.32f, 0}, 1, yaw);
  clay.Ball({0.4f, 0.36f, 0.4f}, {0, 0.55f, 0}, color).Ball({0.3f, 0.08f, 0.7f}, {0, 0.28f, 0}, kLeaf);
}
void Rose(Clay& clay, int color, int) {
  clay.Cylinder(0.03f, 0.6f, {}, kStem, 6).Ball({0.3f, 0.05f, 0.14f}, {0.14f, 0.26f, 0}, kLeaf).Turned({0, 0, 25});
  clay.Cone(0.12f, 0.26f, 0.22f, {0, 0.55f, 0}, color, 8)
      .Ball({0.46f, 0.26f, 0.46f}, {0, 0.64f, 0}, Mix(color, 0xFFFFFF, 0.15f));
  clay.Ball({0.22f, 0.14f, 0.22f}, {0, 0.83f, 0}, Mix(color, 0, 0.15f));
}
// The blade and its stem must have the same turn, or the stem would leave the leaf.
void Leaf(Clay& clay, int color, int) {
  clay.Ball({0.42f, 0.9f, 0.08f}, {0, 0.08f, 0}, color, 3).Above(Mix(color, 0xFFFFFF, 0.25f)).Turned({0, 0, -20});
  clay.Cylinder(0.025f, 0.9f, {0, 0, 0.03f}, kStem, 5).Turned({0, 0, -20});
}
// Two halves with three bumps each. The bumps lie 0.23 in front at mid-height but 0.18 at 0.14,
// which follows the round shell. The dark ball between the halves is flat but taller and deeper
// than they are, so it stands out as a seam.
void Nut(Clay& clay, int color, int) {
  for (float side : {-1.0f, 1.0f}) {
    clay.Ball({0.56f, 0.8f, 0.68f}, {0.13f * side, 0.02f, 0}, color);
    for (float y : {0.14f, 0.34f, 0.52f}) {
      clay.Ball({0.26f, 0.16f, 0.3f}, {0.19f * side, y, 0.23f - std::fabs(y - 0.34f) / 4}, Mix(color, kCream, 0.15f),
                1);
    }
  }
  clay.Ball({0.1f, 0.9f, 0.76f}, {0, -0.02f, 0}, Mix(color, 0, 0.35f));
}
// Three coarse balls of different size and shade, used for stone and truffle alike.
void Lump(Clay& clay, int color, int) {
  clay.Ball({0.7f, 0.56f, 0.6f}, {-0.08f, 0, 0}, color, 1)
      .Ball({0.46f, 0.4f, 0.46f}, {0.26f, 0.02f, 0.1f}, Mix(color, 0, 0.15f), 1);
  clay.Ball({0.4f, 0.36f, 0.4f}, {0.08f, 0.34f, 0}, Mix(color, 0xFFFFFF, 0.12f), 1);
}

// -- goods, tools and tickets

void Jar(Clay& clay, int color, int lid) {
  clay.Cylinder(0.32f, 0.62f, {}, color)
      .Above(Mix(color, 0xFFFFFF, 0.25f))
      .Cylinder(0.27f, 0.1f, {0, 0.62f, 0}, kGlass);
  // The lid begins 0.02 below the end of the glass. The label reaches to 0.33, just beyond the
  // jar's radius of 0.32, so it shows at the front.
  clay.Cylinder(0.33f, 0.14f, {0, 0.7f, 0}, lid).Box({0.34f, 0.26f, 0.04f}, {0, 0.18f, 0.31f}, kPaper, 0.02f);
}
void Bottle(Clay& clay, int color, int lid) {
  clay.Cylinder(0.25f, 0.56f, {}, color)
      .Above(Mix(color, 0xFFFFFF, 0.3f))
      .Cone(0.25f, 0.11f, 0.2f, {0, 0.56f, 0}, color);
  clay.Cylinder(0.12f, 0.14f, {0, 0.75f, 0}, kGlass).Cylinder(0.14f, 0.08f, {0, 0.87f, 0}, lid);
}
void Sack(Clay& clay, int color, int sign) {
  clay.Ball({0.8f, 0.78f, 0.7f}, {}, color)
      .Above(Mix(color, 0xFFFFFF, 0.2f))
      .Cone(0.14f, 0.26f, 0.18f, {0, 0.72f, 0}, color);
  clay.Cylinder(0.16f, 0.06f, {0, 0.7f, 0}, 0xC4574B).Ball({0.34f, 0.34f, 0.08f}, {0, 0.22f, 0.33f}, sign);
}
// An open sack of feed, with the face of the animal that eats it.
void Feed(Clay& clay, int face, int nose) {
  // The first colour is for the animal's face; the second is for nose and ears and also tints the
  // heap of feed.
  clay.Cone(0.42f, 0.36f, 0.66f, {}, kRope).Above(kSand).Cylinder(0.41f, 0.1f, {0, 0.62f, 0}, kRope);
  clay.Cone(0.35f, 0.05f, 0.2f, {0, 0.72f, 0}, Mix(kStraw, nose, 0.4f), 8)
      .Ball({0.46f, 0.42f, 0.16f}, {0, 0.1f, 0.37f}, face);
  clay.Ball({0.22f, 0.14f, 0.1f}, {0, 0.17f, 0.44f}, nose, 1);
  for (float side : {-1.0f, 1.0f}) {
    clay.Ball({0.06f, 0.06f, 0.04f}, {0.09f * side, 0.34f, 0.44f}, kInk, 1)
        .Ball({0.14f, 0.13f, 0.08f}, {0.17f * side, 0.44f, 0.36f}, nose, 1);
  }
}
// Here the first colour is that of the contents, and the second that of the whole jug. The
// handle's upright bar ends at 0.67, level with the upper of the two short ones.
void Jug(Clay& clay, int color, int band) {
  clay.Ball({0.7f, 0.62f, 0.7f}, {}, band)
      .Cone(0.22f, 0.29f, 0.26f, {0, 0.5f, 0}, band)
      .Disc(0.24f, {0, 0.73f, 0}, color);
  clay.Cone(0.2f, 0, 0.24f, {0, 0.76f, 0}, color, 8)
      .Cone(0.1f, 0.03f, 0.2f, {0.2f, 0.64f, 0}, band, 6)
      .Turned({0, 0, -55});
  for (float y : {0.26f, 0.6f}) clay.Box({0.3f, 0.07f, 0.09f}, {-0.36f, y, 0}, band, 0);
  clay.Box({0.07f, 0.41f, 0.09f}, {-0.5f, 0.26f, 0}, band, 0.02f);
}
void Loaf(Clay& clay, int color, int) {
  clay.Ball({1, 0.5f, 0.56f}, {}, color, 3).Above(Mix(color, 0xFFE2A8, 0.2f));
  // The outer cuts are a little smaller, because the loaf gets narrower towards its ends.
  for (float x : {-0.22f, 0.0f, 0.22f}) {
    float size = x == 0 ? 1 : 0.93f;
    clay.Ball({0.2f, 0.45f * size, 0.56f * size}, {x, 0.09f, 0}, kCream);
  }
}
void Pie(Clay& clay, int color, int filling) {
  clay.Cone(0.36f, 0.48f, 0.2f, {}, kMetal)
      .Cylinder(0.46f, 0.08f, {0, 0.2f, 0}, color)
      .Disc(0.38f, {0, 0.26f, 0}, filling);
  // Each pass lays one strip in either direction. The crossing strips are 0.01 higher, so that no
  // two upper faces share a height.
  for (float at : {-0.2f, 0.0f, 0.2f}) {
    clay.Box({0.08f, 0.05f, 0.8f}, {at, 0.28f, 0}, color, 0.02f)
        .Box({0.8f, 0.05f, 0.08f}, {0, 0.29f, at}, color, 0.02f);
  }
}
void Cake(Clay& clay, int color, int cream) {
  // Each layer begins where the one below ends: 0.04, 0.24, 0.3 and 0.46. If one gets thicker, all
  // above it must move up.
  clay.Disc(0.5f, {}, kPaper).Cylinder(0.4f, 0.2f, {0, 0.04f, 0}, color).Cylinder(0.41f, 0.06f, {0, 0.24f, 0}, cream);
  clay.Cylinder(0.4f, 0.16f, {0, 0.3f, 0}, color).Cylinder(0.42f, 0.08f, {0, 0.46f, 0}, cream);
  // A small carrot lies on top, so this maker does not suit other kinds of cake.
  clay.Add(Clay().Cone(0, 0.2f, 0.6f, {}, 0xF08A3C).Turned({90, 0, 0}), {0, 0.62f, -0.1f}, 0.5f);
}
void Wedge(Clay& clay, int color, int) {
  // A cylinder with three sides is the wedge. The darker spots on its front are the holes.
  clay.Cylinder(0.5f, 0.44f, {}, color, 3).Above(Mix(color, 0xFFFFFF, 0.3f));
  for (float x : {-0.14f, 0.12f})
    clay.Ball({0.14f, 0.14f, 0.06f}, {x, 0.12f + x / 2, 0.23f}, Mix(color, 0xB06A10, 0.35f));
}
// The second box is larger by 0.01 on the upper, lower, front and back sides, so it lies round the
// block like a wrapper.
void Block(Clay& clay, int color, int other) {
  clay.Box({0.9f, 0.4f, 0.5f}, {}, color, 0.07f)
      .Above(Mix(color, 0xFFFFFF, 0.2f))
      .Box({0.3f, 0.42f, 0.52f}, {-0.3f, -0.01f, 0}, other, 0.07f);
}
// The boards are turned by -12, 0 and 12 degrees and grow paler upwards, which keeps them apart to
// the eye.
void Planks(Clay& clay, int color, int) {
  for (int i = 0; i < 3; i++) {
    float y = 0.15f * static_cast<float>(i);
    clay.Box({1, 0.13f, 0.3f}, {0, y, 0.08f * static_cast<float>(i % 2)},
             Mix(color, 0xFFFFFF, 0.1f * static_cast<float>(i)))
        .Turned({0, 12.0f * static_cast<float>(i - 1), 0});
  }
}
void Bricks(Clay& clay, int color, int) {
  for (float x : {-0.26f, 0.26f}) clay.Box({0.48f, 0.26f, 0.34f}, {x, 0, 0}, color);
  // The upper brick lies over the joint of the lower two.
  clay.Box({0.48f, 0.26f, 0.34f}, {0, 0.27f, 0}, Mix(color, 0xFFFFFF, 0.15f));
}
void Nails(Clay& clay, int color, int) {
  // One number places a nail and turns it: -30 gives x = -0.27, z = -0.15 and a yaw of -60
  // degrees.
  for (float angle : {-30.0f, 5.0f, 38.0f}) {
    Clay nail;
    nail.Cone(0, 0.05f, 0.16f, {}, color, 8)
        .Cylinder(0.05f, 0.6f, {0, 0.16f, 0}, color, 8)
        .Cylinder(0.14f, 0.06f, {0, 0.74f, 0}, Mix(color, 0, 0.2f), 10);
    clay.Add(nail, {angle / 110, 0, angle / 200}, 1, angle * 2);
  }
}
// Four layers, alternately wide and light or narrow and dark, look like windings. The stack ends
// at 0.39 + 0.14 = 0.53, where a dark disc stands for the hole.
void Coil(Clay& clay, int color, int) {
  for (int i = 0; i < 4; i++) {
    clay.Cylinder(0.44f - 0.03f * static_cast<float>(i % 2), 0.14f, {0, 0.13f * static_cast<float>(i), 0},
                  Mix(color, 0, 0.12f * static_cast<float>(i % 2)), 16);
  }
  clay.Cylinder(0.2f, 0.02f, {0, 0.53f, 0}, Mix(color, 0, 0.45f));
}
void Pane(Clay& clay, int color, int frame) {
  clay.Box({0.84f, 0.84f, 0.06f}, {0, 0.04f, 0}, color).Above(0xFFFFFF);
  // Each number serves an upright and a level bar. The level ones are raised by 0.42, so they lie
  // at 0, 0.42 and 0.84.
  for (float at : {-0.42f, 0.0f, 0.42f}) {
    clay.Box({0.07f, 0.9f, 0.1f}, {at, 0, 0}, frame, 0.02f).Box({0.9f, 0.07f, 0.1f}, {0, 0.42f + at, 0}, frame, 0.02f);
  }
}
void Bucket(Clay& clay, int color, int) {
  clay.Cone(0.3f, 0.4f, 0.6f, {}, kMetal).Above(0xE3EBEF).Disc(0.36f, {0, 0.58f, 0}, color);
  clay.Cylinder(0.04f, 0.7f, {0.12f, 0.5f, 0}, kWood, 8)
      .Turned({0, 0, -30})
      .Box({0.12f, 0.22f, 0.1f}, {0.42f, 0.98f, 0}, color)
      .Turned({0, 0, -30});
}
void Cloth(Clay& clay, int color, int stripe) {
  for (int i = 0; i < 3; i++) {
    clay.Box({0.9f, 0.15f, 0.6f}, {0, 0.15f * static_cast<float>(i), 0}, i == 1 ? stripe : color, 0.07f);
  }
}
// Five points, each a cone with four sides, turn about the same middle at height 0.5. The ball,
// also centred there, fills the gaps between them.
void Star(Clay& clay, int color, int) {
  for (int i = 0; i < 5; i++) {
    float angle = 72.0f * static_cast<float>(i);
    clay.Cone(0.2f, 0, 0.5f, {0, 0.5f, 0}, color, 4)
        .Above(Mix(color, 0xFFFFFF, 0.45f))
        .Turned({0, 0, angle})
        .Marked(0.5f);
  }
  clay.Ball({0.44f, 0.44f, 0.34f}, {0, 0.28f, 0}, Mix(color, 0xFFFFFF, 0.2f));
}
// Both cones have six sides and a radius of 0.42 where they meet, so their edges run on without a
// step.
void Gem(Clay& clay, int color, int) {
  clay.Cone(0, 0.42f, 0.5f, {}, color, 6)
      .Above(Mix(color, 0xFFFFFF, 0.3f))
      .Cone(0.42f, 0.24f, 0.18f, {0, 0.5f, 0}, Mix(color, 0xFFFFFF, 0.35f), 6);
}
// The turn by 90 degrees sets the coin on its edge. It then reaches from -0.06 to 0.06 along z,
// and the paler face and the sign begin at its front.
void Coin(Clay& clay, int color, int sign) {
  clay.Cylinder(0.46f, 0.12f, {0, 0.46f, -0.06f}, color, 24)
      .Turned({90, 0, 0})
      .Cylinder(0.36f, 0.02f, {0, 0.46f, 0.06f}, Mix(color, 0xFFFFFF, 0.35f), 24)
      .Turned({90, 0, 0});
  clay.Ball({0.36f, 0.36f, 0.08f}, {0, 0.28f, 0.06f}, sign, 1);
}
void Dust(Clay& clay, int color, int) {
  clay.Cone(0.44f, 0.08f, 0.3f, {}, color).Above(0xFFFFFF);
  // The yaw also gives the height: the grains at 10, 130 and 250 degrees float at about 0.43, 0.61
  // and 0.78.
  for (float yaw : {10.0f, 130.0f, 250.0f})
    clay.Add(Clay().Ball({0.12f, 0.12f, 0.12f}, {0, 0, 0.2f}, Mix(color, 0xFFFFFF, 0.4f), 1), {0, 0.42f + yaw / 700, 0},
             1, yaw);
}
void Card(Clay& clay, int color, int sign) {
  // The card and its paper have the same tilt of 8 degrees, so the coloured border stays even.
  clay.Box({0.94f, 0.6f, 0.06f}, {0, 0.1f, 0}, color).Above(Mix(color, 0xFFFFFF, 0.3f)).Turned({0, 0, 8});
  clay.Box({0.78f, 0.44f, 0.02f}, {0, 0.18f, 0.03f}, kPaper, 0.01f)
      .Turned({0, 0, 8})
      .Ball({0.3f, 0.3f, 0.06f}, {-0.04f, 0.25f, 0.04f}, sign);
}
void Shell(Clay& clay, int color, int) {
  // Six ribs fan out from one point at -60, -36, -12, 12, 36 and 60 degrees. The outer ones are
  // paler, with a share of white of 60 / 150 = 0.4.
  for (float yaw = -60; yaw <= 60; yaw += 24) {
    clay.Cone(0.05f, 0.14f, 0.66f, {0, 0.08f, 0}, Mix(color, 0xFFFFFF, std::fabs(yaw) / 150), 8).Turned({0, 0, yaw});
  }
  clay.Ball({0.3f, 0.2f, 0.2f}, {}, color);
}
// Twenty balls wind inwards through about one and three quarter turns, each 0.93 times the size of
// the one before. Their distance from the middle shrinks with their size, which makes the spiral.
// Half the size is subtracted because a ball is placed by its lowest point. The first, 0.42 wide,
// thus just touches the ground. Small steps along z lift the inner windings to the front.
void Snail(Clay& clay, int color, int) {
  for (int i = 0; i < 20; i++) {
    float size = 0.42f * std::pow(0.93f, static_cast<float>(i)), angle = 0.58f * static_cast<float>(i) - 0.9f;
    clay.Ball({size, size, size * 1.1f},
              {0.8f * size * std::cos(angle), 0.47f + 0.8f * size * std::sin(angle) - size / 2,
               0.012f * static_cast<float>(i)},
              Mix(color, kCream, i % 2 ? 0.5f : 0));
  }
}
void Pearl(Clay& clay, int color, int shell) {
  // The second shell is hinged at the back edge of the first and leans back, which leaves the
  // pearl in view.
  clay.Ball({0.94f, 0.24f, 0.8f}, {}, shell).Ball({0.94f, 0.14f, 0.8f}, {0, 0.4f, -0.34f}, shell).Turned({-60, 0, 0});
  clay.Ball({0.4f, 0.4f, 0.4f}, {0, 0.16f, 0.05f}, color, 3).Above(0xFFFFFF);
}
void Egg(Clay& clay, int color, int) {
  clay.Ball({0.66f, 0.86f, 0.66f}, {0, 0.06f, 0}, color, 3).Above(0xFFFFFF).Cone(0.36f, 0.42f, 0.16f, {}, kRope);
}
void Fillet(Clay& clay, int color, int) {
  Slab(clay, {{0.5f, 0.06f}, {0.44f, 0.36f}, {0.2f, 0.56f}, {-0.14f, 0.5f}, {-0.5f, 0.18f}, {-0.5f, 0.06f}}, 0.2f,
       color);
  clay.Box({1.02f, 0.07f, 0.22f}, {}, kGray, 0.02f);
  // The stripes get shorter away from x = 0.1, to stay under the curved upper edge: 0.28 high at
  // -0.24, but nearly 0.4 at 0.16. They are 0.01 deeper than the slab and so show on both of its
  // faces.
  for (float x : {-0.24f, -0.04f, 0.16f, 0.34f}) {
    clay.Box({0.035f, 0.42f - std::fabs(x - 0.1f) / 2.4f, 0.21f}, {x - 0.04f, 0.09f, 0}, kCream, 0).Turned({0, 0, -14});
  }
}
void FloatOfRod(Clay& clay, int color, int top) {
  clay.Ball({0.4f, 0.5f, 0.4f}, {0, 0.2f, 0}, color)
      .Ball({0.38f, 0.26f, 0.38f}, {0, 0.46f, 0}, top)
      .Cylinder(0.03f, 1, {}, kDarkWood, 6);
}
void Lantern(Clay& clay, int color, int frame) {
  clay.Cylinder(0.3f, 0.08f, {0, 0.06f, 0}, frame)
      .Ball({0.76f, 0.7f, 0.76f}, {0, 0.1f, 0}, color, 3)
      .Above(Mix(color, 0xFFFFFF, 0.35f))
      .Marked(0.9f);
  clay.Cylinder(0.24f, 0.08f, {0, 0.76f, 0}, frame).Cylinder(0.02f, 0.16f, {0, 0.84f, 0}, frame, 6);
}
// Builds on Pumpkin and adds the face at its front. Cylinders with three sides make the triangular
// eyes, and a smaller bright ball lies before the dark mouth.
void CarvedPumpkin(Clay& clay, int color, int) {
  Pumpkin(clay, color, 0);
  for (float side : {-1.0f, 1.0f})
    clay.Cylinder(0.11f, 0.12f, {0.17f * side, 0.44f, 0.36f}, kInk, 3).Turned({-90, 0, 180});
  clay.Ball({0.46f, 0.15f, 0.16f}, {0, 0.16f, 0.41f}, kInk, 1)
      .Ball({0.2f, 0.08f, 0.1f}, {0, 0.19f, 0.47f}, kGlow, 1)
      .Marked(1);
}
// The place of the rim follows from the cone: 0.66 long and turned by 70 degrees from (-0.3, 0.2),
// it ends near (0.32, 0.43). If its length or turn changes, the rim must move along.
void Horn(Clay& clay, int color, int rim) {
  clay.Cone(0.1f, 0.4f, 0.66f, {-0.3f, 0.2f, 0}, color)
      .Turned({0, 0, -70})
      .Cylinder(0.42f, 0.06f, {0.3f, 0.43f, 0}, rim)
      .Turned({0, 0, -70});
  clay.Cylinder(0.05f, 0.3f, {-0.16f, 0, 0}, kDarkWood, 8);
}
// A star at 0.78 of its size, with a stem and two leaves. The star ends at 0.72 and the stem
// begins at 0.64, so they are joined.
void Seed(Clay& clay, int color, int) {
  Clay star;
  Star(star, color, 0);
  clay.Add(star, {0, -0.06f, 0}, 0.78f).Cylinder(0.025f, 0.2f, {0, 0.64f, 0}, kStem, 5);
  for (float side : {-1.0f, 1.0f})
    clay.Ball({0.3f, 0.1f, 0.16f}, {0.14f * side, 0.83f, 0}, kLeaf, 1).Turned({0, 0, 25 * side});
}
// The zigzag has dents, which Slab cannot take, so it is made of two triangles. The second is
// 0.002 thinner, so that the faces do not share a plane where they overlap.
void Bolt(Clay& clay, int color, int) {
  Slab(clay, {{0.3f, 0.42f}, {-0.12f, 1}, {-0.04f, 0.42f}}, 0.14f, color);
  Slab(clay, {{0.04f, 0.6f}, {-0.3f, 0.6f}, {0.12f, 0}}, 0.138f, color);
}
void Stamp(Clay& clay, int color, int handle) {
  clay.Box({0.7f, 0.08f, 0.5f}, {}, color, 0.02f).Box({0.76f, 0.18f, 0.56f}, {0, 0.08f, 0}, handle);
  clay.Cone(0.16f, 0.08f, 0.36f, {0, 0.26f, 0}, handle).Ball({0.42f, 0.38f, 0.42f}, {0, 0.56f, 0}, color);
}
void Hammer(Clay& clay, int color, int) {
  clay.Cylinder(0.055f, 0.8f, {}, kWood, 8).Box({0.56f, 0.24f, 0.24f}, {0, 0.7f, 0}, color);
}
// Leaning by 40 degrees, the rod ends near (0.37, 0.92). The line hangs from 0.9 down to 0.3 close
// to that point, so it must be moved if the rod's length or turn changes.
void Rod(Clay& clay, int color, int) {
  clay.Cone(0.05f, 0.015f, 1.2f, {-0.4f, 0, 0}, color, 8)
      .Turned({0, 0, -40})
      .Cylinder(0.1f, 0.08f, {-0.26f, 0.16f, 0.05f}, kMetal)
      .Turned({90, 0, 0});
  clay.Cylinder(0.008f, 0.6f, {0.36f, 0.3f, 0}, 0xFFFFFF, 4).Ball({0.12f, 0.12f, 0.12f}, {0.36f, 0.22f, 0}, 0xE4503B);
}
void Blade(Clay& clay, int color, int) {
  constexpr int kSteps = 8;
  // Returns a corner of the blade on its inner (-1) or outer (1) edge. The angle runs from -0.75
  // to 3.15 radians. Half the width falls from 0.085 to 0.005, so the blade ends in a tip. At step
  // 0 it begins near (0.19, 0.4), at the upper end of the handle.
  auto at = [](int step, float side) {
    float part = static_cast<float>(step) / kSteps, angle = -0.75f + 3.9f * part,
          radius = 0.32f + side * (0.085f - 0.08f * part * part);
    return Vector2(-0.04f + radius * std::cos(angle), 0.62f + radius * std::sin(angle));
  };
  clay.Cylinder(0.07f, 0.46f, {0.2f, 0, 0}, kWood, 8);
  // The curved blade as a whole would have a dent, so each step is a slab of its own. The corners
  // go inner, outer, next outer, next inner, which is the direction Slab needs.
  for (int i = 0; i < kSteps; i++) Slab(clay, {at(i, -1), at(i, 1), at(i + 1, 1), at(i + 1, -1)}, 0.03f, color);
}
// Turns of 100 degrees let both points droop a little below level.
void Pickaxe(Clay& clay, int color, int) {
  clay.Cylinder(0.05f, 0.9f, {}, kWood, 8)
      .Cone(0.08f, 0, 0.46f, {0, 0.84f, 0}, color, 6)
      .Turned({0, 0, 100})
      .Cone(0.08f, 0, 0.46f, {0, 0.84f, 0}, color, 6)
      .Turned({0, 0, -100});
}
void Basket(Clay& clay, int color, int) {
  clay.Cone(0.34f, 0.46f, 0.4f, {}, color, 14)
      .Above(Mix(color, 0xFFFFFF, 0.2f))
      .Disc(0.4f, {0, 0.38f, 0}, Mix(color, 0, 0.4f));
  // The two rods lean inwards and almost meet above the middle, which makes the handle.
  for (float side : {-1.0f, 1.0f})
    clay.Cylinder(0.035f, 0.5f, {0.4f * side, 0.36f, 0}, color, 6).Turned({0, 0, 42 * side});
}
void Cart(Clay& clay, int color, int) {
  clay.Box({0.9f, 0.32f, 0.56f}, {0, 0.26f, 0}, color).Ball({0.7f, 0.3f, 0.44f}, {0, 0.46f, 0}, 0xF08A3C, 1);
  // The axle is as high as the wheel's radius, 0.24, so the wheels stand on the ground.
  for (float side : {-1.0f, 1.0f})
    clay.Cylinder(0.24f, 0.08f, {0.2f, 0.24f, 0.3f * side}, kDarkWood, 14).Turned({90, 0, 0});
  clay.Cylinder(0.03f, 0.6f, {-0.4f, 0.36f, 0}, kDarkWood, 6).Turned({0, 0, 100});
}
void Logs(Clay& clay, int color, int) {
  // The lower logs lie at the height of their radius, and the third rests in the gap between them.
  // A turn of 90 degrees points a log towards -x, so it starts at 0.45 to be centred. The pale
  // disc covers the end at +x.
  for (Vector3 at : {Vector3(0, 0.16f, 0.17f), Vector3(0, 0.16f, -0.17f), Vector3(0, 0.44f, 0)}) {
    clay.Cylinder(0.16f, 0.9f, at + Vector3(0.45f, 0, 0), color, 10)
        .Turned({0, 0, 90})
        .Cylinder(0.12f, 0.02f, at + Vector3(0.47f, 0, 0), kCream, 10)
        .Turned({0, 0, 90});
  }
}
void Biscuit(Clay& clay, int color, int) {
  clay.Box({0.56f, 0.14f, 0.22f}, {0, 0.2f, 0}, color, 0.06f);
  for (float x : {-0.28f, 0.28f})
    for (float z : {-0.11f, 0.11f}) clay.Ball({0.26f, 0.18f, 0.26f}, {x, 0.18f, z}, color);
}
void Scroll(Clay& clay, int color, int seal) {
  clay.Box({0.66f, 0.8f, 0.04f}, {0, 0.08f, 0}, color);
  for (float y : {0.06f, 0.88f})
    clay.Cylinder(0.07f, 0.82f, {0.41f, y, 0}, Mix(color, 0xB58352, 0.3f), 10).Turned({0, 0, 90});
  for (float y : {0.4f, 0.54f, 0.68f}) clay.Box({0.46f, 0.04f, 0.02f}, {0, y, 0.02f}, 0xB59F7C, 0);
  clay.Ball({0.2f, 0.2f, 0.08f}, {0.18f, 0.16f, 0.02f}, seal);
}
void Honey(Clay& clay, int color, int lid) {
  Jar(clay, color, lid);
  // Placed just in front of the label that Jar sets at the front, so it depends on Jar's measures.
  clay.Ball({0.18f, 0.14f, 0.14f}, {0.05f, 0.24f, 0.33f}, 0x5E4520, 1);
}
void Parcel(Clay& clay, int color, int ribbon) {
  // The ribbon's box is slightly higher and deeper than the parcel and so shows on its top, front
  // and back.
  clay.Box({0.8f, 0.6f, 0.7f}, {}, color)
      .Above(Mix(color, 0xFFFFFF, 0.25f))
      .Box({0.16f, 0.61f, 0.72f}, {}, ribbon, 0.02f);
  clay.Ball({0.26f, 0.12f, 0.16f}, {-0.14f, 0.6f, 0}, ribbon)
      .Turned({0, 0, 20})
      .Ball({0.26f, 0.12f, 0.16f}, {0.14f, 0.6f, 0}, ribbon)
      .Turned({0, 0, -20});
}
void Phone(Clay& clay, int color, int) {
  clay.Box({0.5f, 0.9f, 0.08f}, {}, color, 0.04f)
      .Box({0.4f, 0.7f, 0.02f}, {0, 0.12f, 0.04f}, kGlass, 0.01f)
      .Marked(0.6f);
}

// One entry of the table: a word to look for and how to model what it names.
struct Thing {
  // Compared exactly, with upper and lower case.
  std::string_view word;
  Make make;
  // The maker decides what the two colours are for, such as fruit and leaf, or jar and lid. The
  // second is 0 where the maker does not use it.
  int color, other;
};

// If a name has several of these words, the last one decides: a carrot cake is a cake.
constexpr Thing kThings[] = {
    // fields and trees
    {"Carrot", Root, 0xF08A3C, 0},
    {"Beet", Beet, 0xB8456E, 0},
    {"Wheat", Ear, 0xEFC75E, 0},
    {"Flax", Flowers, 0x8FB8EA, 0},
    {"Corn", Cob, 0xF7D04A, 0},
    {"Strawberry", Strawberry, 0xE8455A, 0},
    {"Cotton", Tuft, 0xFFFFFF, 0},
    {"Pumpkin", Pumpkin, 0xF0902E, 0},
    {"Lavender", Flowers, 0xA98AE0, 0},
    {"Tomato", Tomato, 0xE5533D, kLeaf},
    {"StarSeed", Seed, 0xF6C445, 0},
    {"MoonSeed", Seed, 0xB7C8F0, 0},
    {"GoldenSeed", Seed, 0xE8892B, 0},
    {"Apple", Fruit, 0xE2574C, kLeaf},
    {"Cherry", Cherries, 0xD63A4F, kLeaf},
    {"Lemon", Lemon, 0xF8DC4F, kLeaf},
    {"Peach", Peach, 0xF9B08A, kLeaf},
    {"Walnut", Nut, 0xB98A55, 0},
    // stars of the star fields
    {"Copper", Star, 0xD98C5F, 0},
    {"Silver", Star, 0xC9D3DC, 0},
    {"Gold", Star, kGold, 0},
    {"Glass", Pane, kGlass, kWood},
    {"StarGlass", Star, 0xBFE8F5, 0},
    {"Diamond", Gem, 0xBFE6FF, 0},
    {"Emerald", Gem, 0x4FC08A, 0},
    {"Sapphire", Gem, 0x4F86E0, 0},
    // the gems of the lemur game
    {"Gem_Pebble", Lump, kStone, 0},
    {"Gem_Amber", Gem, kOrange, 0},
    {"Gem_Moonstone", Gem, 0xD5D9F5, 0},
    {"Gem_Starstone", Star, kViolet, 0},
    // animals and water
    {"Egg", Egg, 0xF8E6CF, 0},
    {"Milk", Bottle, 0xFFFFFF, 0x6FB7E8},
    {"Truffle", Lump, 0x6B4B3A, 0},
    {"Clam", Shell, 0xF3B9A8, 0},
    {"SnailShell", Snail, 0xD9A066, 0},
    {"Pearl", Pearl, 0xF5EEF7, 0xC7A9B8},
    {"Fillet", Fillet, 0xF79C84, 0},
    {"FloatCork", FloatOfRod, 0xD1A36C, 0xE4503B},
    {"FloatFeather", FloatOfRod, 0xFFFFFF, 0x5AA9E0},
    {"FloatGlow", FloatOfRod, 0x9CF0B0, 0xFFF07A},
    {"FloatReed", FloatOfRod, 0xB9C86A, 0x7A5A34},
    {"FloatAmber", FloatOfRod, 0xF4B13C, 0x9C4A1E},
    {"FloatFrost", FloatOfRod, 0xCDEBFA, 0x6F8FE8},
    {"FloatNight", FloatOfRod, 0x4A4F9C, 0xFFE68A},
    {"Syrup", Honey, 0x9C4A1E, 0x5E7F4A},
    {"Honey", Honey, 0xF4B13C, 0xB58352},
    {"Feed", Sack, 0xD8BE92, 0x8FBF5A},
    {"HenFeed", Feed, kYellow, kOrange},
    {"CowFeed", Feed, kWhite, kGray},
    {"PigFeed", Feed, kPink, 0xE07F92},
    // building materials
    {"Nail", Nails, kMetal, 0},
    {"Plank", Planks, kWood, 0},
    {"Brick", Bricks, 0xD0694A, 0},
    {"Rope", Coil, kRope, 0},
    {"Paint", Bucket, 0x5AA9E0, 0},
    {"Lumber", Logs, kWood, 0},
    // products of the workshops
    {"Bread", Loaf, 0xD9954A, 0},
    {"CarrotCake", Cake, 0xE8A85C, kCream},
    {"ApplePie", Pie, 0xE3AE62, 0xD9705A},
    {"PumpkinPie", Pie, 0xE3AE62, 0xF0902E},
    {"Butter", Block, 0xFBE07F, 0xFFF8E8},
    {"Cheese", Wedge, 0xF8C94A, 0},
    {"Cream", Jug, kWhite, kBlue},
    {"StrawberryJam", Jar, 0xE8455A, 0xFFFFFF},
    {"CherryJam", Jar, 0xA82440, 0xF2A7A0},
    {"LemonCurd", Jar, 0xF8DC4F, 0x8FBF5A},
    {"Cloth", Cloth, 0xF4F0E6, 0x8FB8EA},
    {"Linen", Cloth, 0xE8DCC0, 0xC9B48A},
    {"Sachet", Sack, 0xC7B2EE, 0xFFFFFF},
    {"Lantern", Lantern, 0xF9C55A, kDarkWood},
    {"PaperLantern", Lantern, 0xF9E2B0, 0xD0694A},
    {"PumpkinLantern", CarvedPumpkin, 0xF0902E, kStem},
    {"WishLantern", Lantern, 0xF4A6C0, kGold},
    // tickets and tokens
    {"Megaphone", Horn, 0xF08A5A, kCream},
    {"Lightning", Bolt, 0xFFD24A, 0},
    {"Rod", Rod, kWood, 0},
    {"Stamp", Stamp, kRed, kWood},
    {"Willow", Leaf, 0x8FC45A, 0},
    {"Coin", Coin, kGold, 0xE09A20},
    {"WishCoin", Coin, 0xF4A6C0, 0xD9607A},
    {"ThemeCoin", Coin, 0x8AD0B0, 0x3F9A78},
    {"WheelCoin", Coin, 0xA8B8F0, 0x5A6FC8},
    {"RouletteCoin", Coin, 0xF2907A, 0xC8503A},
    {"AD_EP", Coin, 0x9ADBFF, 0x3F86C0},
    {"Sickle", Blade, kMetal, 0},
    {"Cart", Cart, kWood, 0},
    {"TowerToken", Coin, 0xC9B8A0, 0x8A6F50},
    {"Biscuit", Biscuit, 0xDDAA66, 0},
    {"PinkRose", Rose, 0xF49AB4, 0},
    {"RedRose", Rose, 0xD63A4F, 0},
    {"Contract", Scroll, kPaper, 0xD0453A},
    {"StarDust", Dust, 0xF6D98A, 0},
    {"BrightDust", Dust, 0xFFF3A0, 0},
    {"BlueDust", Dust, 0x8FB8EA, 0},
    {"Exchange", Card, 0x8AD0B0, 0x3F9A78},
    {"Design", Scroll, 0xD8E8F6, 0x3F86C0},
    {"Ticket", Card, 0x9ADBFF, kGold},
    {"Gacha_Ticket", Coin, 0xF4A6C0, 0xD9607A},
    {"ThemeShop", Card, kViolet, kGold},
    {"Treasure", Parcel, kWood, kGold},
    // tools
    {"Hammer", Hammer, kGray, 0},
    {"Pickaxe", Pickaxe, kMetal, 0},
    {"Basket", Basket, 0xD9AE6E, 0},
    {"Pole", Rod, 0xC9955C, 0},
    {"Phone", Phone, 0x5A6470, 0},
    {"Satchel", Sack, 0xB47B45, kGold},
};

}  // namespace

// Returns an empty Clay if the name holds none of the words, so a caller can tell that nothing was
// found.
Clay FindThing(std::string_view name) {
  const Thing* best = nullptr;
  // Pairs compare by the end first and by the length after that. In "StarGlass" both "Glass" and
  // "StarGlass" end at 9, and the longer word wins, so it becomes a star and not a pane. This also
  // makes the order of the table unimportant.
  std::pair<std::size_t, std::size_t> last;  // where the word ends, and how long it is
  for (const Thing& thing : kThings) {
    // Searches from the back, because a word may occur twice and its last place counts.
    std::size_t at = name.rfind(thing.word);
    if (at == name.npos) continue;
    std::pair place(at + thing.word.size(), thing.word.size());
    // The starting pair is (0, 0), and a word that was found ends at 1 or later, so the first
    // match is always taken.
    if (place > last) last = place, best = &thing;
  }
  Clay clay;
  if (best) best->make(clay, best->color, best->other);
  return clay;
}

// Relies on every maker adding at least one shape, since an empty Clay is taken to mean an unknown
// name. The parcel's colour comes from the name, so a given name keeps its colour.
Clay MakeThing(std::string_view name) {
  Clay clay = FindThing(name);
  if (clay.IsEmpty()) Parcel(clay, ColorOf(name), kCream);
  return clay;
}

}  // namespace standins
