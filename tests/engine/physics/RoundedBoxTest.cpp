/*
 * Checks that rounded boxes, which cover boxes, spheres and capsules, are hit by rays and swept
 * spheres and overlap each other where geometry says they should. Two tables hold cases worked out
 * by hand, one for Cast() and one for both forms of Overlaps(). A random test then plays the two
 * operations off against each other, so that an error in one shows up as a disagreement with the
 * other. Every case builds its own shapes, and the random generator has a fixed seed, so a failure
 * can be repeated from the printed index or name.
 */
#include "engine/physics/RoundedBox.h"

#include "engine/math/Matrix.h"

#include <gtest/gtest.h>

#include <random>

using namespace engine;

namespace {

// The size is the full edge length, not half of it: a box of size 2 at the origin ends at 1, so a
// ray coming down from y = 39 travels 38.
RoundedBox Box(const Vector3& center, const Vector3& size, const Vector3& angles = {}) {
  return RoundedBox::FromLocal(Matrix::FromParts(center, Quaternion::FromAngles(angles), Vector3::One()), {}, size);
}

// Compares by distance, since the expected values are rounded. It prints only the value that was
// found; the expected one is in the table under the same name.
void ExpectNear(const Vector3& a, const Vector3& b, const char* what) {
  EXPECT_LT(Distance(a, b), 1e-3f) << what << ": " << a.x << " " << a.y << " " << a.z;
}

TEST(Shape, IsMetByRaysAndSpheres) {
  // Serves the box turned by 45 degrees: 1 / root is 1.414, half the diagonal of a square with
  // side 2, and root itself is a part of the slanted face's unit normal. At z = 0.1 that face lies
  // at x = 0.1 - 1.414 = -1.314, so a ray from x = -5 travels 3.686.
  float root = std::sqrt(0.5f);
  // A radius of 0 casts a plain ray. For a swept sphere, distance is how far its centre moves,
  // while point lies on the shape. In the grazing case the centre passes the edge at x = 1 by 0.3;
  // with radius 0.5 it stops 0.4 before the edge, at z = -1.4, after 3.6. The next case passes the
  // corner by (0.3, 0.45), which is 0.54 and too far. Starting inside a shape or already touching
  // it counts as no hit.
  struct {
    const char* what;
    RoundedBox shape;
    Vector3 from, direction;
    float radius, reach;
    bool hit;
    float distance;
    Vector3 point, normal;
  } cases[] = {
      {"down on a box", Box({0, 0, 0}, {2, 2, 2}), {0.5f, 39, 0}, {0, -1, 0}, 0, 40, true, 38, {0.5f, 1, 0}, {0, 1, 0}},
      {"too far away", Box({0, 0, 0}, {2, 2, 2}), {0, 39, 0}, {0, -1, 0}, 0, 37.9f, false, 0, {}, {}},
      {"past it", Box({0, 0, 0}, {2, 2, 2}), {1.1f, 39, 0}, {0, -1, 0}, 0, 40, false, 0, {}, {}},
      {"behind", Box({0, 0, 0}, {2, 2, 2}), {0, 3, 0}, {0, 1, 0}, 0, 40, false, 0, {}, {}},
      {"from inside", Box({0, 0, 0}, {2, 2, 2}), {0, 0.5f, 0}, {0, -1, 0}, 0, 40, false, 0, {}, {}},
      {"a turned box",
       Box({0, 0, 0}, {2, 2, 2}, {0, 45, 0}),
       {-5, 0, 0.1f},
       {1, 0, 0},
       0,
       9,
       true,
       5.1f - 1 / root,
       {0.1f - 1 / root, 0, 0.1f},
       {-root, 0, root}},
      {"a flat box is a floor", Box({0, 0, 0}, {9, 0, 9}), {0, 5, 0}, {0, -1, 0}, 0, 9, true, 5, {0, 0, 0}, {0, 1, 0}},
      {"a sphere", RoundedBox::Sphere({0, 0, 5}, 1), {0, 0, 0}, {0, 0, 1}, 0, 9, true, 4, {0, 0, 4}, {0, 0, -1}},
      {"beside a sphere", RoundedBox::Sphere({0, 0, 5}, 1), {1.01f, 0, 0}, {0, 0, 1}, 0, 9, false, 0, {}, {}},
      {"a capsule's side",
       RoundedBox::Capsule({0, 0, 0}, {0, 2, 0}, 0.5f),
       {5, 1, 0},
       {-1, 0, 0},
       0,
       9,
       true,
       4.5f,
       {0.5f, 1, 0},
       {1, 0, 0}},
      {"a capsule's cap",
       RoundedBox::Capsule({0, 0, 0}, {0, 2, 0}, 0.5f),
       {0, 9, 0},
       {0, -1, 0},
       0,
       9,
       true,
       6.5f,
       {0, 2.5f, 0},
       {0, 1, 0}},
      {"a sphere rolls onto a box",
       Box({0, 0, 0}, {2, 2, 2}),
       {0, 0, -5},
       {0, 0, 1},
       0.4f,
       9,
       true,
       3.6f,
       {0, 0, -1},
       {0, 0, -1}},
      {"a sphere grazes an edge",
       Box({0, 0, 0}, {2, 2, 2}),
       {1.3f, 0, -5},
       {0, 0, 1},
       0.5f,
       9,
       true,
       3.6f,
       {1, 0, -1},
       {0.6f, 0, -0.8f}},
      {"a sphere misses an edge", Box({0, 0, 0}, {2, 2, 2}), {1.3f, 1.45f, -5}, {0, 0, 1}, 0.5f, 9, false, 0, {}, {}},
      {"a sphere that touches already", Box({0, 0, 0}, {2, 2, 2}), {0, 0, -1.3f}, {0, 0, 1}, 0.4f, 9, false, 0, {}, {}},
  };
  for (auto& c : cases) {
    RoundedBox::Touch touch;
    ASSERT_EQ(c.shape.Cast({c.from, c.direction}, c.radius, c.reach, touch), c.hit) << c.what;
    // On a miss only the return value matters; the zeros in the table are fillers and are not
    // compared.
    if (!c.hit) continue;
    EXPECT_NEAR(touch.distance, c.distance, 1e-3f) << c.what;
    ExpectNear(touch.point, c.point, c.what);
    ExpectNear(touch.normal, c.normal, c.what);
  }
}

TEST(Shape, OverlapsAndTellsTheWayOut) {
  // The normal points the way a must move to leave b, and depth is how far, so swapping the shapes
  // turns the normal round, as the two cases of ball and floor show. Where several ways lead out,
  // the shortest is expected: the boxes side by side overlap by 0.5 in x but by 1.8 in y. The
  // crossed edges each reach 0.707 towards the other, and with centres 1.3 apart 0.114 remains.
  struct {
    const char* what;
    RoundedBox a, b;
    bool overlaps;
    Vector3 normal;
    float depth;
  } cases[] = {
      {"boxes side by side", Box({0, 0, 0}, {2, 2, 2}), Box({1.5f, 0.2f, 0}, {2, 2, 2}), true, {-1, 0, 0}, 0.5f},
      {"boxes apart", Box({0, 0, 0}, {2, 2, 2}), Box({2.1f, 0, 0}, {2, 2, 2}), false, {}, 0},
      {"only their bounds meet", Box({0, 0, 0}, {2, 2, 2}), Box({2, 2, 0}, {2, 2, 2}, {0, 0, 45}), false, {}, 0},
      {"edges crossed",
       Box({0, 0, 0}, {9, 1, 1}, {45, 0, 0}),
       Box({0, 1.3f, 0}, {1, 1, 9}, {0, 0, 45}),
       true,
       {0, -1, 0},
       std::sqrt(2.0f) - 1.3f},
      {"a ball on the floor", RoundedBox::Sphere({0, 0.9f, 0}, 1), Box({0, -1, 0}, {9, 2, 9}), true, {0, 1, 0}, 0.1f},
      {"the floor under a ball",
       Box({0, -1, 0}, {9, 2, 9}),
       RoundedBox::Sphere({0, 0.9f, 0}, 1),
       true,
       {0, -1, 0},
       0.1f},
      {"a ball in the floor", RoundedBox::Sphere({0, -0.5f, 0}, 1), Box({0, -1, 0}, {9, 2, 9}), true, {0, 1, 0}, 1.5f},
      {"a ball off a corner", RoundedBox::Sphere({1.6f, 1.6f, 1.6f}, 1), Box({0, 0, 0}, {2, 2, 2}), false, {}, 0},
      {"capsules crossed",
       RoundedBox::Capsule({-2, 0, 0}, {2, 0, 0}, 0.5f),
       RoundedBox::Capsule({0, 0.8f, -2}, {0, 0.8f, 2}, 0.5f),
       true,
       {0, -1, 0},
       0.2f},
      {"a capsule stands in a box",
       RoundedBox::Capsule({0, 0.5f, 0}, {0, 3, 0}, 0.5f),
       Box({0.9f, 1, 0}, {2, 2, 2}),
       true,
       {-1, 0, 0},
       0.6f},
  };
  for (auto& c : cases) {
    RoundedBox::Push push;
    ASSERT_EQ(c.a.Overlaps(c.b), c.overlaps) << c.what;
    // The form that also fills in a push must give the same verdict as the plain one.
    ASSERT_EQ(c.a.Overlaps(c.b, push), c.overlaps) << c.what;
    if (!c.overlaps) continue;
    ExpectNear(push.normal, c.normal, c.what);
    EXPECT_NEAR(push.depth, c.depth, 1e-3f) << c.what;
  }
}

// For shapes of any kind: where a sweep stops, the sphere just touches the shape; a little further on it overlaps the
// shape; and once pushed out, shapes no longer overlap.
TEST(Shape, AgreesWithItself) {
  std::mt19937 random(7);
  std::uniform_real_distribution<float> unit(-1, 1);
  auto vector = [&](float scale) { return Vector3{unit(random), unit(random), unit(random)} * scale; };
  int hits = 0, pushes = 0;
  for (int i = 0; i < 20000; i++) {
    // The random size is used whole for boxes; spheres and capsules take only its x as radius,
    // with 0.1 added so that it cannot vanish.
    Vector3 size{std::abs(unit(random)) * 3, std::abs(unit(random)) * 3, std::abs(unit(random)) * 3};
    RoundedBox shape = i % 3 == 0   ? Box(vector(2), size, vector(180))
                       : i % 3 == 1 ? RoundedBox::Sphere(vector(2), size.x + 0.1f)
                                    : RoundedBox::Capsule(vector(2), vector(2), size.x + 0.1f);
    Vector3 from = vector(8);
    Ray ray(from, vector(3) - from);
    float radius = 0.05f + std::abs(unit(random));
    RoundedBox::Touch touch;
    if (shape.Cast(ray, radius, 30, touch)) {
      hits++;
      // The margin of 0.002 on either side absorbs rounding: slightly before the stop a slightly
      // smaller sphere must be free, and at the stop a slightly larger one must overlap.
      ASSERT_FALSE(shape.Overlaps(RoundedBox::Sphere(ray.At(touch.distance - 0.002f), radius - 0.002f))) << i;
      ASSERT_TRUE(shape.Overlaps(RoundedBox::Sphere(ray.At(touch.distance), radius + 0.002f))) << i;
      ASSERT_NEAR(touch.normal.Length(), 1, 1e-3f) << i;
    } else {
      // After a miss, no sphere along the way may overlap the shape, unless the sphere overlapped
      // it at the start, which Cast() reports as a miss too. Twenty samples, 1.5 apart, stand for
      // the whole path.
      for (float t = 0; t < 30; t += 1.5f) {
        ASSERT_FALSE(shape.Overlaps(RoundedBox::Sphere(ray.At(t), radius - 0.002f)) &&
                     !shape.Overlaps(RoundedBox::Sphere(ray.origin, radius)))
            << i;
      }
    }
    RoundedBox other = Box(vector(2), {1, 2, 0.5f}, vector(180));
    RoundedBox::Push push;
    if (shape.Overlaps(other, push)) {
      pushes++;
      RoundedBox moved = shape;
      // A push of exactly the depth would leave the shapes touching, where rounding decides; 0.01
      // more makes the answer clear.
      moved.center += push.normal * (push.depth + 0.01f);
      ASSERT_FALSE(moved.Overlaps(other)) << i;
    }
  }
  // Guards against a test that passes because hardly any shapes met.
  EXPECT_GT(hits, 1000);
  EXPECT_GT(pushes, 1000);
}

}  // namespace
