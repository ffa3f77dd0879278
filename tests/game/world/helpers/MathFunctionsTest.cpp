/*
 * Checks the arithmetic behind the grid world: cells, directions, angles, footprints, paths and
 * easing curves. Most tests run a table of cases through several related functions, so that the
 * variants for flat and for spatial positions have to agree. Where a function has a special answer
 * for equal points, an unknown direction or a missing path, that answer is fixed here as well. The
 * tests share no state and can run in any order.
 */
#include "game/world/helpers/MathFunctions.h"

#include "engine/math/Curve.h"
#include "game/foundation/curves/Curves.h"
#include "schema/design/Building.h"
#include "schema/wire/Common.h"

#include <gtest/gtest.h>

namespace {

using namespace engine;
using namespace MathFunctions;

// The two diagonals are built from their numbers.
constexpr auto South = Direction::South, East = Direction::East, North = Direction::North, West = Direction::West,
               Undefined = Direction::Undefined, SouthWest = Direction(9), SouthEast = Direction(3);

TEST(Grid, GivesBorderPlacesToEvenCells) {
  struct {
    Vector2 place;
    // A place exactly between two cells goes to the even one: 0.5 becomes 0, 1.5 and 2.5 both
    // become 2, and -2.5 becomes -2. Slightly beyond the border the nearest cell wins, so 0.51
    // becomes 1.
    GridPos cell;
  } cases[] = {{{0.5f, -0.5f}, {0, 0}},  {{1.5f, 2.5f}, {2, 2}},     {{-1.5f, 0.49f}, {-2, 0}},
               {{3.5f, -2.5f}, {4, -2}}, {{0.51f, -0.51f}, {1, -1}}, {{-0.49f, 1e6f}, {0, 1000000}}};
  for (auto& c : cases) {
    EXPECT_EQ(GetGridPosByLogicPos(c.place), c.cell) << c.place.x;
    // The height 9 must not matter; z takes the part of the flat y.
    EXPECT_EQ(GetGridPosByPhysicPos({c.place.x, 9, c.place.y}), c.cell);
  }
  EXPECT_EQ(GetWorldPhysicPosByGridPos({3, -4}, 2), Vector3(3, 2, -4));
  // Counting starts at the corner (-128, -128), so negative positions are valid input.
  EXPECT_EQ(GetSectionNumByPhysicPos({-128, 0, -128}), 0);
  EXPECT_EQ(GetSectionNumByLogicPos({0, 127.9f}), 14);
}

TEST(Grid, MeasuresCells) {
  EXPECT_EQ(GridPos(0, 0).Distance({3, 4}), 5);
  GridPos cell(2, 1);
  // A quarter turn leads from x towards y, so (2, 1) becomes (-1, 2). The result has to be whole
  // cells again in spite of the inexact angle.
  cell.Rotate(kPi / 2);
  EXPECT_EQ(cell, GridPos(-1, 2));
  // The order is xMin, xMax, yMin, yMax, and both ends belong to the rectangle. From 0 to 2 there
  // are therefore 3 cells, and from 0 to 0 there is one.
  GridRect rect{0, 2, 0, 0};
  EXPECT_EQ(rect.sizeX(), 3);
  EXPECT_EQ(rect.sizeY(), 1);
  // Column 2 belongs to both rectangles. The next one starts at 3, right beside the first, and
  // shares no cell with it.
  EXPECT_TRUE(rect.IsIntersect({2, 5, 0, 0}));
  EXPECT_FALSE(rect.IsIntersect({3, 5, 0, 0}));
  // Overlapping is not enough here, because the columns 3 to 5 lie outside.
  EXPECT_FALSE(rect.IsInRect({2, 5, 0, 0}));
  EXPECT_TRUE(rect.IsInRectPos({1.5f, 0}));
}

TEST(Directions, GoRoundClockwise) {
  struct {
    // The last column shows (1, 2) after the turn: West makes (y, -x) of it, North (-x, -y) and
    // East (-y, x). A diagonal has an angle and an offset but no next direction, and it leaves the
    // vector as it is. Unknown numbers such as 5 behave like Undefined.
    Direction direction, next;
    float angle;
    GridPos offset;
    Vector2 turned;
  } cases[] = {
      {South, West, 0, {0, 1}, {1, 2}},
      {West, North, 90, {1, 0}, {2, -1}},
      {North, East, 180, {0, -1}, {-1, -2}},
      {East, South, 270, {-1, 0}, {-2, 1}},
      {SouthWest, Undefined, 45, {1, 1}, {1, 2}},
      {Undefined, Undefined, 0, {0, 0}, {1, 2}},
      {Direction(5), Undefined, 0, {0, 0}, {1, 2}},
  };
  for (auto& c : cases) {
    EXPECT_EQ(GetNextDirection(c.direction), c.next) << c.angle;
    EXPECT_EQ(GetAngleFromDirection(c.direction), c.angle);
    EXPECT_EQ(GetGridOffsetFromDirection(c.direction), c.offset) << c.angle;
    EXPECT_EQ(RotateOffset(c.direction, Vector2{1, 2}), c.turned) << c.angle;
    EXPECT_EQ(RotateOffset(c.direction, Vector3(1, 5, 2)), Vector3(c.turned.x, 5, c.turned.y));
    // The pivot offset is turned first and then subtracted. For West, (10, 10) less (2, -1) is (8,
    // 11).
    EXPECT_EQ(GetPivotPos({10, 10}, c.direction, {1, 2}), (Vector2{10, 10} - c.turned));
  }
}

TEST(Directions, ComeFromAngles) {
  struct {
    // Each direction covers 45 degrees around its own angle, and a border belongs to the direction
    // before it: 22.5 is still South and 337.5 still SouthEast. Angles outside the circle are not
    // wrapped, so 400 gives South although 40 would give SouthWest.
    float angle;
    Direction direction;
  } cases[] = {{0, South},          {22.5f, South}, {22.6f, SouthWest}, {90, West},   {180, North},    {270, East},
               {337.5f, SouthEast}, {338, South},   {-10, South},       {400, South}, {NAN, Undefined}};
  for (auto& c : cases) EXPECT_EQ(GetDirectionFromAngle(c.angle), c.direction) << c.angle;
}

TEST(Angles, FaceTheTarget) {
  struct {
    // Angles start at the positive y axis and grow towards positive x, so (1, 0) is at 90. They
    // stay positive: (-1, 1) is 315, not -45.
    Vector2 way;
    float angle;
  } cases[] = {{{0, 1}, 0}, {{1, 1}, 45}, {{1, 0}, 90}, {{0, -1}, 180}, {{-1, 0}, 270}, {{-1, 1}, 315}};
  for (auto& c : cases) {
    EXPECT_NEAR(GetTargetAngle(Vector2{5, 5}, Vector2{5, 5} + c.way), c.angle, 1e-4);
    // The second argument is a way to go, not a target point as in GetTargetAngle.
    EXPECT_NEAR(GetWorldAngleByLogicPos({5, 5}, c.way), c.angle, 1e-4);
    EXPECT_NEAR(GetWorldAngleByPhysicPos({5, 9, 5}, {c.way.x, 7, c.way.y}), c.angle, 1e-4);
    EXPECT_NEAR(GetAngle({c.way.x, 0, c.way.y}), c.angle, 1e-4);
    EXPECT_NEAR(GetTargetAngle2D({5, 5}, Vector2{5, 5} + c.way, {0, 1}), c.angle, 1e-4);
  }
  // If both points are the same, each function returns a fixed value of its own.
  EXPECT_EQ(GetTargetAngle(Vector2{1, 1}, {1, 1}), 0);
  EXPECT_EQ(GetWorldAngleByLogicPos({1, 1}, {}), 180);
  EXPECT_EQ(GetAngle({}), 180);
  // The last argument is the direction that counts as 0. Measured from (0, -1), the opposite way
  // is at 180.
  EXPECT_EQ(GetTargetAngle2D({}, {0, 1}, {0, -1}), 180);
  EXPECT_EQ(GetTargetAngle2D({}, {0, -1}, {0, -1}), 0);
  // The heights 2 and 9 are dropped and the rest is brought to length 1. If nothing but the height
  // differs, no direction is left and the result is zero.
  EXPECT_EQ(GetFrontDirByPhysicPos({1, 2, 3}, {1, 9, 5}), Vector3(0, 0, 1));
  EXPECT_EQ(GetFrontDirByPhysicPos({1, 2, 3}, {1, 9, 3}), Vector3());
}

TEST(Footprint, TurnsWithTheThing) {
  struct {
    // East and West swap the two sides. An even side cannot be centred on a cell: facing South,
    // the first cell is 10 for width 2 but 8 for width 4, as 9.5 and 8.5 go to their even
    // neighbours. The pivot is turned along and subtracted: (1, 0) facing East becomes (0, 1) and
    // moves the rows 9 to 11 down to 8 to 10.
    std::int16_t width, height;
    Direction direction;
    Vector2 pivot;
    GridRect cells;
  } cases[] = {
      {2, 3, South, {}, {10, 11, 9, 11}},      {2, 3, East, {}, {9, 11, 10, 11}},
      {2, 3, North, {}, {9, 10, 9, 11}},       {2, 3, West, {}, {9, 11, 9, 10}},
      {1, 1, West, {}, {10, 10, 10, 10}},      {1, 1, SouthWest, {}, {10, 10, 10, 10}},
      {4, 6, South, {}, {8, 11, 8, 13}},       {8, 8, Undefined, {}, {6, 13, 6, 13}},
      {3, 3, South, {1, -1}, {8, 10, 10, 12}}, {3, 1, East, {1, 0}, {10, 10, 8, 10}},
  };
  for (auto& c : cases) {
    Kivra::GrSize size;
    size.SetWidth(c.width), size.SetHeight(c.height);
    GridRect cells = GetGridRectBySize({10, 10}, c.direction, size, c.pivot);
    EXPECT_EQ(cells, c.cells) << c.width << "x" << c.height << " to " << static_cast<int>(c.direction) << ": "
                              << cells.xMin << ".." << cells.xMax << ", " << cells.yMin << ".." << cells.yMax;
    Kivra::Vector2f pivot;
    pivot.SetX(c.pivot.x), pivot.SetY(c.pivot.y);
    // The overload for the schema's own vector has to give the same cells.
    EXPECT_EQ(GetGridRectBySize({10, 10}, c.direction, size, pivot), cells);
  }
}

TEST(Footprint, ChildrenTurnWithTheirParent) {
  struct {
    Direction parent;
    // East and West turn the other way here than in RotateOffset, where East makes (-2, 1) of (1,
    // 2). The way back also reverses the sign, so it yields (-1, -2) even for South, where nothing
    // is turned.
    GridPos there, back;
  } cases[] = {
      {South, {1, 2}, {-1, -2}}, {East, {2, -1}, {2, -1}}, {North, {-1, -2}, {1, 2}}, {West, {-2, 1}, {-2, 1}}};
  for (auto& c : cases) {
    EXPECT_EQ(CalcChildPosByDirection({1, 2}, c.parent), c.there);
    EXPECT_EQ(ReverdeChildPosByDirection({1, 2}, c.parent), c.back);
  }
}

TEST(Dragging, JumpsOnlyWellBeyondTheBorder) {
  for (int cell : {0, 10, -7, 100}) {
    GridPos current(cell, cell);
    auto point = [&](float way) { return Vector3(cell + way, 3, static_cast<float>(cell)); };
    // The border between two cells is at 0.5, but a dragged thing stays put until it is clearly
    // past it, which keeps it from flickering between both. The limit lies between 0.52 and 0.53,
    // and it has to hold for negative and for larger cells too.
    EXPECT_EQ(GetDragGridPos(current, point(0.52f)), current) << cell;
    EXPECT_EQ(GetDragGridPos(current, point(-0.52f)), current) << cell;
    EXPECT_EQ(GetDragGridPos(current, point(0.53f)), GridPos(cell + 1, cell));
  }
}

TEST(Lines, HaveANearestPoint) {
  // The line goes on beyond its two points: the nearest place to (12, 5) is at 12 although the
  // second point is at 10. The factor counts in lengths between the points, hence 1.2.
  EXPECT_EQ(GetNearestPoint(Vector2{0, 0}, {10, 0}, {12, 5}), (Vector2{12, 0}));
  // Two equal points make no line, and the result is that point.
  EXPECT_EQ(GetNearestPoint(Vector3(1, 1, 1), Vector3(1, 1, 1), Vector3(5, 5, 5)), Vector3(1, 1, 1));
  EXPECT_EQ(GetNearestPointFactor(Vector2{0, 0}, {10, 0}, {12, 5}), 1.2f);
  EXPECT_EQ(GetNearestPointFactor(Vector3(0, 0, 0), Vector3(0, 0, 4), Vector3(5, 5, 1)), 0.25f);
}

TEST(Bits, HaveANumber) {
  for (int i = 0; i < 32; ++i) EXPECT_EQ(LogBase2(1u << i), i);
  // The highest set bit counts: 0b1010 has bits 1 and 3.
  EXPECT_EQ(LogBase2(0b1010), 3);
}

void ExpectNear(const Vector3& a, const Vector3& b, const char* what) {
  EXPECT_LT(Distance(a, b), 1e-4f) << what << ": " << a.x << "," << a.y << "," << a.z;
}

TEST(Paths, RunThroughTheirPoints) {
  // Most calls below pass a count of 4, so the far fifth point must not influence them.
  Points points{{0, 0, 5}, {2, 0, 0}, {2, 2, 0}, {0, 2, 1}, {9, 9, 9}};
  ExpectNear(CalculateSimpleWaypoint(points, 4, -0.5f, true), {0, 1, 3}, "between the last and the first");
  // With looping, 4 steps lead once round. 9.5 is therefore the same as 1.5, half way between
  // points 1 and 2.
  ExpectNear(CalculateSimpleWaypoint(points, 4, 9.5f, true), {2, 1, 0}, "twice round");
  ExpectNear(CalculateSimpleWaypoint(points, 4, -4, true), points[0], "backwards once round");
  ExpectNear(CalculateSimpleWaypoint(points, 4, 7, false), points[3], "the end");
  ExpectNear(CalculateSimpleWaypoint(points, 1, 7, true), points[0], "one point");
  EXPECT_EQ(CalculateSimpleWaypoint({}, 0, 1, true), Vector3());

  ExpectNear(CalculateCatmullRomSpline(points, 4, 0.25f), points[1], "the second point");
  // The weights half way are -1, 9, 9 and -1 sixteenths, so x is (18 + 18) / 16 = 2.25 and the
  // curve swings out beyond its points.
  ExpectNear(CalculateCatmullRomSpline(points, 4, 0.375f), {2.25f, 1, -0.375f}, "half way between two");
  ExpectNear(CalculateCatmullRomSpline(points, 4, 1), points[3], "the last point");
  // This curve does not pass through its points. It starts at a mean with the weights 1, 4 and 1.
  ExpectNear(CalculateBSpline(points, 5, 0), (points[0] + points[1] * 4 + points[2]) / 6, "near the second point");
  ExpectNear(CalculateBSpline(points, 3, 0.5f), points[0], "too few points");

  ExpectNear(CalculateBezier(points, 4, 0), points[0], "the start");
  // The height z stays at the 5 of the first point along the whole curve, even at the end, where
  // the last point has 1. The cubic version below does blend it, to 0.75.
  ExpectNear(CalculateBezier(points, 4, 0.5f), {1.5f, 1, 5}, "the middle");
  ExpectNear(CalculateBezier(points, 4, 1), {0, 2, 5}, "the end");
  ExpectNear(GetPointOnBezierCurve(points[0], points[1], points[2], points[3], 0.5f), {1.5f, 1, 0.75f}, "cubic");
  ExpectNear(GetPointOnBezierCurve(points[0], points[1], points[2], 2), points[2], "quadratic, beyond its end");
}

TEST(Easing, StartsAndEndsWhereItShould) {
  for (int type = 1; type <= 31; ++type) {
    // The tolerance leaves room for the exponential curves: 2 to the power of -10, taken of the
    // distance 8, is about 0.008.
    EXPECT_NEAR(TweenCurve(EaseType(type), 2, 10, 0), 2, 0.01) << type;
    EXPECT_NEAR(TweenCurve(EaseType(type), 2, 10, 1), 10, 0.01) << type;
    EXPECT_NEAR(TweenCurve(EaseType(type), 10, 2, 1), 2, 0.01) << type;
  }
  EXPECT_EQ(TweenCurve(EaseType::easeOutElastic, 1, 3.3f, 1), 3.3f);
  // These types give back the progress itself, not a value between 5 and 6.
  for (auto type : {EaseType::notUsed, EaseType::easeSpring, EaseType::punch, EaseType::animationCurve}) {
    EXPECT_EQ(TweenCurve(type, 5, 6, 0.25f), 0.25f);
  }
}

// The eased values at a quarter and at three quarters of the way from 0 to 1.
TEST(Easing, HasItsShapes) {
  struct {
    EaseType type;
    // Back and elastic curves leave the range from 0 to 1 on purpose, so results must not be
    // clamped.
    double quarter, threeQuarters;
  } cases[] = {
      {EaseType::linear, 0.25, 0.75},
      {EaseType::clamp, 0.25, 0.75},
      {EaseType::easeInQuad, 0.0625, 0.5625},
      {EaseType::easeOutQuad, 0.4375, 0.9375},
      {EaseType::easeInOutQuad, 0.125, 0.875},
      {EaseType::easeInCubic, 0.015625, 0.421875},
      {EaseType::easeOutQuart, 0.683594, 0.996094},
      {EaseType::easeInOutQuint, 0.015625, 0.984375},
      {EaseType::easeInSine, 0.0761205, 0.617317},
      {EaseType::easeInOutSine, 0.146447, 0.853553},
      {EaseType::easeInExpo, 0.00552427, 0.176777},
      {EaseType::easeInOutExpo, 0.015625, 0.984375},
      {EaseType::easeOutCirc, 0.661438, 0.968246},
      {EaseType::easeInOutCirc, 0.0669873, 0.933013},
      {EaseType::easeOutBounce, 0.472656, 0.972656},
      {EaseType::easeInBounce, 0.0273438, 0.527344},
      {EaseType::easeInOutBounce, 0.117188, 0.882813},
      {EaseType::easeInBack, -0.0641366, 0.182590},
      {EaseType::easeOutBack, 0.817410, 1.064137},
      {EaseType::easeInOutBack, -0.0996818, 1.099682},
      {EaseType::easeInElastic, -0.00552427, 0.0883883},
      {EaseType::easeOutElastic, 0.911612, 1.005524},
      {EaseType::easeInOutElastic, -0.0078125, 1.0078125},
  };
  for (auto& c : cases) {
    EXPECT_NEAR(TweenCurve(c.type, 0, 1, 0.25f), c.quarter, 1e-4) << static_cast<int>(c.type);
    EXPECT_NEAR(TweenCurve(c.type, 0, 1, 0.75f), c.threeQuarters, 1e-4) << static_cast<int>(c.type);
  }
  EXPECT_NEAR(TweenCurve(EaseType::easeInQuad, 0.3f, 1, 0.5f), 0.475, 1e-6);
  // The second argument is the distance, not the end: the eased share at a quarter is 0.125, and 1
  // + 2 * 0.125 is 1.25.
  EXPECT_FLOAT_EQ(easeInOutQuadOpt(1, 2, 0.25f), 1.25f);
  // Angles take the short way round. From 350 to 10 that is 20 degrees forward, so half way is 360
  // rather than 180.
  EXPECT_FLOAT_EQ(clerp(350, 10, 0.5f), 360);
  EXPECT_FLOAT_EQ(clerp(10, 350, 0.5f), 0);
  EXPECT_FLOAT_EQ(spring(0, 10, 2), 10);
  // An overshoot of 0 leaves the plain cubic curve: 1 - 0.75^3 = 0.578125.
  EXPECT_FLOAT_EQ(easeOutBack(0, 1, 0.25f, 0), 0.578125f);
  Curve curve = Curve::Linear({{0, 0}, {1, 2}});
  // The curve gives 0.5 at a quarter, and 10 is again a distance: 1 + 10 * 0.5 = 6.
  EXPECT_FLOAT_EQ(tweenOnCurve(curve, 1, 10, 0.25f), 6);
  EXPECT_EQ(tweenOnCurveVector(curve, {1, 0, 0}, {0, 10, 0}, 0.5f), Vector3(1, 10, 0));
}

}  // namespace
