/*
 * Checks rotations, matrices, projections and boxes against results worked out by hand. Angles are
 * in degrees and given as pitch, yaw and roll about x, y and z, where x points right, y up and z
 * forward. Vector results go through ExpectNear, which compares by distance, so that one tolerance
 * covers the three coordinates.
 */
#include "engine/math/Bounds.h"
#include "engine/math/Matrix.h"

#include <gtest/gtest.h>

using namespace engine;

namespace {

void ExpectNear(const Vector3& a, const Vector3& b, const char* what = "", float tolerance = 1e-4f) {
  EXPECT_LT(Distance(a, b), tolerance) << what << ": " << a.x << " " << a.y << " " << a.z << " instead of " << b.x
                                       << " " << b.y << " " << b.z;
}

// The roll is applied to the point first, then the pitch, then the yaw. In the last case the roll
// takes up to left (-1, 0, 0), the pitch about x leaves that alone, and the yaw turns it to
// forward (0, 0, 1).
TEST(Rotation, TurnsByYawThenPitchThenRoll) {
  struct {
    const char* what;
    Vector3 angles, point, result;
  } cases[] = {
      {"yaw 0 faces forward", {0, 0, 0}, {0, 0, 1}, {0, 0, 1}},
      {"yaw 90 faces right", {0, 90, 0}, {0, 0, 1}, {1, 0, 0}},
      {"pitch 90 looks down", {90, 0, 0}, {0, 0, 1}, {0, -1, 0}},
      {"roll 90 turns right to up", {0, 0, 90}, {1, 0, 0}, {0, 1, 0}},
      {"the pitch is about the turned side", {90, 90, 0}, {0, 1, 0}, {1, 0, 0}},
      {"the roll comes first", {90, 0, 90}, {1, 0, 0}, {0, 0, 1}},
      {"all three", {30, 90, 90}, {0, 1, 0}, {0, 0, 1}},
  };
  for (auto& c : cases) ExpectNear(Quaternion::FromAngles(c.angles) * c.point, c.result, c.what);
}

TEST(Rotation, GivesItsAnglesBack) {
  Vector3 cases[] = {{0, 0, 0}, {0, 90, 0}, {10, 20, 30}, {330, 200, 359}, {89, 45, 10}, {271, 315, 180}, {0, 270, 0}};
  for (auto& angles : cases) ExpectNear(Quaternion::FromAngles(angles).Angles(), angles, "angles", 2e-3f);
  // For a look straight down, the roll is returned as part of the yaw.
  ExpectNear(Quaternion::FromAngles({90, 50, 20}).Angles(), {90, 30, 0}, "straight down", 2e-2f);
  for (float yaw = 0; yaw < 360; yaw += 0.37f) {
    float told = Quaternion::FromAngles({0, yaw, 0}).Angles().y;
    // The range is half open: a yaw just below zero that was rounded to 360 would fail here.
    ASSERT_TRUE(told >= 0 && told < 360 && std::abs(told - yaw) < 1e-3f) << yaw << " became " << told;
  }
}

TEST(Rotation, LooksAlongADirection) {
  Vector3 directions[] = {{0, 0, 1}, {0, 0, -1}, {1, 0, 0}, {-3, 0, 0}, {1, 2, 3}, {-1, -5, 2}, {0, 1, 0}, {0, -2, 0}};
  for (auto& direction : directions) {
    Quaternion look = Quaternion::LookRotation(direction);
    ExpectNear(look * Vector3::Forward(), direction.Normalized(), "forward");
    EXPECT_NEAR((look * Vector3::Right()).y, 0, 1e-5f) << "the horizon stays level";
    // For a look straight up or down the head lies level, so y is about 0 and may be slightly
    // negative by rounding.
    EXPECT_GE((look * Vector3::Up()).y, -1e-5f) << "and the head up";
  }
  ExpectNear(Quaternion::LookRotation({0, 0, 1}, {1, 0, 0}) * Vector3::Up(), {1, 0, 0}, "another up");
  EXPECT_EQ(Quaternion::LookRotation({}), Quaternion());
}

TEST(Rotation, GoesTheShorterWay) {
  auto yaw = [](float degrees) { return Quaternion::FromAngles({0, degrees, 0}); };
  struct {
    // From 350 to 30 the shorter way is 40 degrees, so half of it ends at 10. A t of 2 or -1 is
    // held at the ends.
    float from, to, t, result;
  } cases[] = {{0, 90, 0.5f, 45}, {350, 30, 0.5f, 10}, {10, 350, 0.25f, 5},
               {0, 90, 2, 90},    {0, 90, -1, 0},      {0, 0.5f, 0.5f, 0.25f}};
  for (auto& c : cases) EXPECT_NEAR(Slerp(yaw(c.from), yaw(c.to), c.t).Angles().y, c.result, 1e-3f);
  EXPECT_NEAR(Angle(yaw(350), yaw(30)), 40, 1e-3f);
}

TEST(Transformation, ScalesThenTurnsThenMoves) {
  Matrix place = Matrix::FromParts({10, 0, 0}, Quaternion::FromAngles({0, 90, 0}), {1, 2, 3});
  // The scale makes (1, 2, 3), the yaw turns that to (3, 2, -1), and the move adds 10 to x. A
  // direction leaves out the move.
  ExpectNear(place.Point({1, 1, 1}), {13, 2, -1});
  ExpectNear(place.Direction({0, 0, 1}), {3, 0, 0});
  Matrix child = place * Matrix::FromParts({0, 0, 1}, {}, Vector3::One());
  ExpectNear(child.Point({}), {13, 0, 0});
}

TEST(Transformation, CanBeUndone) {
  Matrix places[] = {Matrix::FromParts({3, -4, 5}, Quaternion::FromAngles({20, 130, 250}), {2, 0.5f, -3}),
                     Matrix::Perspective(60, 1.5f, 0.3f, 100)};
  for (auto& place : places) {
    Matrix same = place * place.Inverse();
    for (int i = 0; i < 16; i++) EXPECT_NEAR(same.m[i / 4][i % 4], i % 5 == 0 ? 1 : 0, 1e-4f) << i;
  }
  // The undoing of a placement has a 1 in this corner, so a 0 there tells that the matrix could
  // not be inverted.
  EXPECT_EQ(Matrix::FromParts({1, 2, 3}, {}, {1, 0, 1}).Inverse().m[3][3], 0) << "flattened things can't";
}

TEST(Projection, PutsTheViewIntoTheClipCube) {
  // At 90 degrees the view is as high to each side as it is deep: 100 at depth 100, and 200 wide
  // with the aspect of 2. The flat view is 5 high and 10 wide to each side, and its middle depth
  // is 51.
  Matrix perspective = Matrix::Perspective(90, 2, 1, 100), flat = Matrix::Orthographic(5, 2, 1, 101);
  ExpectNear(perspective.Project({0, 0, 1}), {0, 0, -1});
  ExpectNear(perspective.Project({200, 100, 100}), {1, 1, 1});
  ExpectNear(flat.Project({10, -5, 1}), {1, -1, -1});
  ExpectNear(flat.Project({0, 0, 51}), {0, 0, 0});
}

TEST(Box, GrowsAndMeets) {
  Bounds box{{0, 0, 0}, {1, 1, 1}};
  // The boxes share only the plane x = 1, and that counts as meeting.
  EXPECT_TRUE(box.Intersects({{2, 0, 0}, {1, 1, 1}}));
  EXPECT_FALSE(box.Intersects({{0, 2.1f, 0}, {1, 1, 1}}));
  box.Encapsulate({3, 0, 0});
  EXPECT_EQ(box, Bounds::FromMinMax({-1, -1, -1}, {3, 1, 1}));
  box.Encapsulate(Bounds{{0, -4, 0}, {2, 1, 1}});
  EXPECT_EQ(box, Bounds::FromMinMax({-2, -5, -1}, {3, 1, 1}));
}

}  // namespace
