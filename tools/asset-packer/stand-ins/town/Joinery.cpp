/*
 * Makes the small parts of the town, such as windows, roofs, barrels and fences, and joins some of
 * them into whole houses. Build is the centre: it raises the walls, asks WindowsOf for the windows
 * of one side at a time, and sets the result of RoofOf on top. Pieces for a wall are made around z
 * = 0 looking along z, and the caller moves and turns them into place. Calls like Turned and
 * Marked change the piece that was added just before them, so their place in a chain matters. No
 * state is kept between calls.
 */
#include "tools/asset-packer/stand-ins/town/Joinery.h"

#include <algorithm>
#include <cmath>

namespace standins::town {
namespace {

constexpr int kPane = 0xFFE9A8;
constexpr float kOverhang = 0.26f, kCourses = 4, kFloorHeight = 1.65f;

// Returns the colour of a row of tiles. The rows alternate between two shades, and grow paler towards the ridge.
int CourseColor(int color, float course) {
  // Course 0 is darkened by 0.08 and not made paler. Course 3 keeps the base colour and is mixed
  // with 0.12 of white.
  return Lighter(std::fmod(course, 2.0f) == 0 ? Darker(color, 0.08f) : color, 0.04f * course);
}

// The windows of the wall that looks along z. A door takes the place of those in the middle of the ground floor.
Clay WindowsOf(const Cottage& cottage, float width, float distance, bool hasDoor) {
  Clay wall;
  // A wall 3.4 wide gets two windows in a row, and one narrower than 1.6 still gets one.
  float count = std::max(std::floor(width / 1.6f), 1.0f);
  // A row needs 0.8 of wall above its foot. A height of 1.8 has room for the row at 0.75 only, and
  // 3.5 also for the one at 2.4. Walls up to about 1.55 high stay without windows.
  for (float y = 0.75f; y + 0.8f < cottage.size.y; y += kFloorHeight) {
    for (float i = 0; i < count; i++) {
      // Spreads the windows evenly around the middle: two on a width of 3.4 stand at -0.85 and
      // 0.85.
      float x = (i - (count - 1) / 2) * width / count;
      // Only the lowest row starts below 1. A window in the middle would sit behind the door and
      // is left out. The others are pushed outwards, on a width of 3.4 from 0.85 to 1.11. A
      // window's sill reaches 0.42 to either side, so it then clears the doorway.
      if (hasDoor && y < 1) {
        if (std::fabs(x) < 0.1f) continue;
        x = std::copysign(std::max(std::fabs(x), width / 4 + 0.26f), x);
      }
      wall.Add(Window(cottage.roof), {x, y, distance});
    }
  }
  return wall;
}

Clay RoofOf(const Cottage& cottage) {
  Vector3 size(cottage.size.x, cottage.roofHeight, cottage.size.z);
  if (cottage.top == Cottage::Top::Hip) return HipRoof(size, cottage.roof);
  bool isTurned = cottage.top == Cottage::Top::Eaves;
  // GableRoof always puts the ridge along z. Width and depth are swapped here and the finished
  // roof is turned by 90 degrees, so that it still fits the walls.
  if (isTurned) std::swap(size.x, size.z);
  Clay roof = GableRoof(size, cottage.wall, cottage.roof);
  if (size.y > 1.1f) roof.Add(Around(Clay().Add(Porthole(0.24f, kBeam), {0, size.y * 0.36f, size.z / 2}), 2));
  return Clay().Add(roof, {}, 1, isTurned ? 90 : 0);
}

}  // namespace

Clay Rod(const Vector3& from, const Vector3& to, float radius, int color, int sides) {
  return Stick(from, to, radius, radius, color, sides);
}

Clay Around(const Clay& piece, int count, float firstYaw) {
  Clay all;
  // A count of 3 with a first yaw of 40 gives 40, 160 and 280 degrees. The piece turns about the
  // origin, not its own middle, so a piece set off from the axis travels around it. A count of 0
  // gives an empty shape.
  for (int i = 0; i < count; i++) all.Add(piece, {}, 1, firstYaw + 360.0f * i / count);
  return all;
}

Clay Window(int shutters) {
  Clay clay;
  clay.Box({0.5f, 0.62f, 0.08f}, {}, kPane, 0).Marked(1);
  clay.Box({0.05f, 0.62f, 0.12f}, {}, kWhite, 0).Box({0.5f, 0.05f, 0.11f}, {0, 0.3f, 0}, kWhite, 0);
  for (float side : kSides) clay.Box({0.16f, 0.66f, 0.14f}, {side * 0.32f, 0, 0}, shutters, 0);
  return clay.Box({0.84f, 0.08f, 0.24f}, {0, -0.08f, 0}, kWhite, 0);
}

Clay Porthole(float radius, int frame) {
  Clay clay;
  // A cylinder stands upright, and the turn by 90 degrees lays it along z. The frame ends at z =
  // 0.06 and the pane at 0.09, so the glass stands out from the frame.
  clay.Cylinder(radius + 0.07f, 0.16f, {0, 0, -0.1f}, frame, 8).Turned({90, 0, 0});
  return clay.Cylinder(radius, 0.09f, {}, kPane, 8).Turned({90, 0, 0}).Marked(1);
}

Clay Doorway() {
  return Clay()
      .Box({1, 1.6f, 0.2f}, {}, kWhite, 0)
      .Box({0.76f, 1.46f, 0.22f}, {}, kInk, 0)
      .Box({1.2f, 0.13f, 0.5f}, {0, 0, 0.2f}, kStone, 0);
}

Clay DoorLeaf(int color) {
  Clay leaf;
  // kHinge.x is negative, so the leaf is 0.8 wide and its left edge is on the hinges. It lies in
  // front of the dark opening and covers it by 0.02 at either side.
  leaf.Box({-2 * kHinge.x, 1.36f, 0.06f}, {0, 0.14f, kHinge.z}, color, 0);
  leaf.Box({0.36f, 0.32f, 0.09f}, {0, 1, kHinge.z}, kPane, 0).Marked(1);
  return leaf.Ball({0.11f, 0.11f, 0.11f}, {0.27f, 0.68f, kHinge.z + 0.05f}, kGold, 1);
}

Clay Door(int color) { return Doorway().Add(DoorLeaf(color)); }

Clay Awning(float width, int color) {
  Clay clay;
  // The number of stripes is always odd, so both outer ones have the given colour. A width of 2
  // gives five stripes of 0.4.
  int stripes = static_cast<int>(width / 0.8f) * 2 + 1;
  float step = width / stripes;
  for (int i = 0; i < stripes; i++) {
    float x = (i - (stripes - 1) / 2.0f) * step;
    int stripe = i % 2 ? kWhite : color;
    clay.Box({step, 0.06f, 0.9f}, {x, 0, 0.4f}, stripe, 0).Turned({20, 0, 0});
    clay.Box({step, 0.16f, 0.05f}, {x, -0.26f, 0.83f}, stripe, 0);
  }
  return clay;
}

Clay GableRoof(const Vector3& size, int wall, int color) {
  // The slope goes on past the walls at the same angle. For a width of 3.4 and a height of 1.5,
  // reach is 1.96 and drop 1.73, so the eaves hang 0.23 below the top of the walls. The width must
  // not be 0, as it is a divisor.
  float reach = size.x / 2 + kOverhang, drop = reach * size.y / (size.x / 2), length = size.z + 2 * kOverhang;
  float slope = std::hypot(reach, drop), angle = std::atan2(drop, reach) * engine::kDegrees;
  Clay half;
  for (float course = 0; course < kCourses; course++) {
    // Courses are laid from the eaves up: the middle of course 0 is 0.875 of the way down from the
    // ridge, that of course 3 is 0.125. The tilt is 5 degrees flatter than the slope, which lifts
    // the lower edge of a course over the one below.
    float down = 1 - (course + 0.5f) / kCourses;
    half.Box({slope / kCourses + 0.06f, 0.13f, length + 0.02f * course}, {reach * down, size.y - drop * down, 0},
             CourseColor(color, course), 0)
        .Turned({0, 0, 5 - angle});
  }
  return Around(half, 2)
      .Roof(size, {}, wall)
      .Box({0.3f, 0.2f, length + 0.14f}, {0, size.y - 0.02f, 0}, Lighter(color, 0.45f));
}

Clay HipRoof(const Vector3& size, int color) {
  // The slopes run in by 0.8 of the shorter half, so they never meet and a flat top remains. For
  // walls of 3 by 3, x is 1.76 and run 1.41. The last box covers what is left open.
  float x = size.x / 2 + kOverhang, z = size.z / 2 + kOverhang, run = std::min(x, z) * 0.8f;
  Clay roof;
  roof.Box({2 * x, 0.1f, 2 * z}, {0, -0.1f, 0}, Lighter(color, 0.6f), 0);
  for (float course = 0; course < kCourses; course++) {
    float low = course / kCourses, high = (course + 1) / kCourses;
    // Makes one course of one side. All four sides move in by the same run, so neighbouring faces
    // meet at the corners.
    auto face = [&](float along, float out) {
      Vector3 foot(along - run * low, size.y * low, out - run * low);
      Vector3 head(along - run * high, size.y * high, out - run * high);
      return Clay().Face({foot, head, {-head.x, head.y, head.z}, {-foot.x, foot.y, foot.z}},
                         CourseColor(color, course));
    };
    roof.Add(Around(face(x, z), 2)).Add(Around(face(z, x), 2, 90));
  }
  return roof.Box({2 * (x - run) + 0.12f, 0.12f, 2 * (z - run) + 0.12f}, {0, size.y - 0.04f, 0}, Lighter(color, 0.45f));
}

Clay ConeRoof(float radius, float height, int color, int sides) {
  Clay roof;
  for (float course = 0; course < 3; course++) {
    // A course starts 0.04 wider than the one below it ends, which gives each row a small lip.
    roof.Cone(radius * (1 - course / 3) + 0.04f, radius * (2 - course) / 3, height / 3, {0, height * course / 3, 0},
              CourseColor(color, course), sides);
  }
  return roof;
}

Clay Build(const Cottage& cottage) {
  const Vector3& size = cottage.size;
  Clay clay;
  clay.Box({size.x + 0.1f, 0.3f, size.z + 0.1f}, {}, kStone, 0)
      .Box(size, {}, cottage.wall, 0)
      .Above(Lighter(cottage.wall));
  for (float x : kSides) {
    for (float z : kSides) clay.Box({0.16f, size.y - 0.02f, 0.16f}, {x * size.x / 2, 0, z * size.z / 2}, kBeam, 0);
  }
  // At 1.9 the beam lies between the two rows of windows, whose feet are at 0.75 and 2.4.
  if (size.y > 3) clay.Box({size.x + 0.08f, 0.14f, size.z + 0.08f}, {0, 1.9f, 0}, kBeam, 0);
  // These are the sides, so the wall is as wide as the house is deep, and stands half the house's
  // width from the middle.
  clay.Add(Around(WindowsOf(cottage, size.z, size.x / 2, false), 2, 90));
  if (!cottage.isCrosswise) {
    // Front and back are made separately, because the door changes the windows of the front only.
    clay.Add(WindowsOf(cottage, size.x, size.z / 2, cottage.hasDoor))
        .Add(WindowsOf(cottage, size.x, size.z / 2, false), {}, 1, 180);
  }
  if (cottage.hasDoor) clay.Add(Doorway(), {0, 0, size.z / 2});
  return clay.Add(RoofOf(cottage), {0, size.y, 0});
}

Clay Chimney(float height) {
  return Clay()
      .Box({0.46f, height, 0.46f}, {}, kBrick, 0)
      .Box({0.6f, 0.16f, 0.6f}, {0, height, 0}, kStone)
      .Box({0.3f, 0.19f, 0.3f}, {0, height, 0}, kInk, 0);
}

Clay Pennant(int color) {
  Clay clay;
  clay.Cylinder(0.03f, 0.9f, {}, kWhite, 4).Ball({0.12f, 0.12f, 0.12f}, {0, 0.87f, 0}, kGold, 1);
  // The turn by -90 degrees lays the triangle on its side, with its base at the mast and its tip
  // pointing along x.
  return clay.Roof({0.34f, 0.6f, 0.04f}, {0, 0.68f, 0}, color).Turned({0, 0, -90});
}

// The two cones meet with their wide ends at 0.3, and the hoop from 0.265 to 0.335 hides the seam.
Clay Barrel() {
  return Clay()
      .Cone(0.22f, 0.28f, 0.3f, {}, kWood, 8)
      .Cone(0.28f, 0.22f, 0.3f, {0, 0.3f, 0}, kWood, 8)
      .Cylinder(0.29f, 0.07f, {0, 0.265f, 0}, kSlate, 8);
}

Clay Sack(int color) {
  return Clay()
      .Ball({0.56f, 0.6f, 0.5f}, {0, -0.04f, 0}, kRope, 1)
      .Cone(0.1f, 0.2f, 0.16f, {0, 0.44f, 0}, kRope, 6)
      .Cone(0.17f, 0, 0.1f, {0, 0.6f, 0}, color, 6);
}

Clay Bale() { return Clay().Box({0.66f, 0.38f, 0.44f}, {}, kStraw, 0.06f).Box({0.08f, 0.39f, 0.46f}, {}, kBeam, 0); }

Clay Parcel(const Vector3& size, int paper, int band, float bandWidth) {
  Clay clay;
  // The second band is 0.005 higher than the first, so their tops do not share a plane where they
  // cross.
  clay.Box(size, {}, paper)
      .Box({bandWidth, size.y + 0.02f, size.z + 0.03f}, {}, band, 0)
      .Box({size.x + 0.03f, size.y + 0.025f, bandWidth}, {}, band, 0);
  Clay loop = Clay().Ball({0.1f + bandWidth, 0.3f, 0.14f}, {0, size.y, 0}, band, 1).Turned({55, 0, 0});
  return clay.Add(Around(loop, 2, 45));
}

Clay LogPile(float length) {
  Clay pile;
  for (Vector3 at : {Vector3(-0.17f, 0.16f, 0), Vector3(0.17f, 0.16f, 0), Vector3(0, 0.44f, 0)}) {
    // The pale core is 0.02 longer than the bark at each end, so the cut wood shows.
    Vector3 half(0, 0, length / 2), core(0, 0, length / 2 + 0.02f);
    pile.Add(Rod(at - half, at + half, 0.17f, kBark, 6)).Add(Rod(at - core, at + core, 0.12f, kSand, 5));
  }
  return pile;
}

Clay Blossom(int color) {
  return Clay().Cone(0.03f, 0.13f, 0.08f, {}, color, 5).Cone(0.05f, 0, 0.05f, {0, 0.08f, 0}, kGold, 4);
}

Clay Shrub(int blossoms) {
  Clay clay;
  clay.Ball({0.74f, 0.62f, 0.66f}, {0, -0.06f, 0}, kLeaf, 1).Above(kYoungLeaf);
  return clay.Add(Around(Clay().AddTurned(Blossom(blossoms), {0, 0.4f, 0.18f}, {35, 0, 0}), 3));
}

Clay PaperLantern(int color) {
  Clay clay;
  // Both halves need their own mark, because Marked reaches only the cone before it.
  clay.Cone(0.11f, 0.2f, 0.16f, {0, 0.03f, 0}, color, 6)
      .Marked(1)
      .Cone(0.2f, 0.11f, 0.16f, {0, 0.19f, 0}, color, 6)
      .Marked(1);
  return clay.Cylinder(0.08f, 0.4f, {}, kDarkWood, 4);
}

Clay Railing(const Vector3& from, const Vector3& to, int color, float height) {
  Vector3 way = to - from;
  // A length of 1.7 is rounded to two gaps, which makes three posts 0.85 apart. At least one gap
  // is kept, so the division below is never by 0.
  float length = std::hypot(way.x, way.z), gaps = std::max(std::round(length / 0.95f), 1.0f);
  Clay clay;
  for (float i = 0; i <= gaps; i++) clay.Box({0.15f, height, 0.15f}, {0, 0, length * i / gaps}, color, 0);
  for (float part : {0.3f, 0.66f})
    clay.Box({0.07f, 0.1f, length}, {0, height * part, length / 2}, Darker(color, 0.06f), 0);
  // The fence is built along z and then turned towards its end. A difference in height between the
  // two places is ignored.
  return Clay().Add(clay, from, 1, std::atan2(way.x, way.z) * engine::kDegrees);
}

Clay FiveStar(float radius, int color) {
  Clay star;
  // The rays are turned about z, the axis along which they are flattened, so the star is equally
  // thin all round.
  for (float roll = 0; roll < 360; roll += 72)
    star.Cone(radius * 0.46f, 0, radius, {}, color, 4)
        .Above(Lighter(color))
        .Stretched({1, 1, 0.7f})
        .Turned({0, 0, roll});
  return star;
}

}  // namespace standins::town
