/*
 * Checks how splines are measured, walked along and drawn. The iterator tests walk a straight
 * spline whose offsets equal x, so that expected places can be worked out by hand. Others use
 * bent, collapsed or empty splines to test the measuring of the curve and the cases without any
 * length. A spline has to be built after its points are set, since Build prepares what positions
 * and iterators rely on.
 */
#include "engine/render/renderers/Gizmos.h"
#include "engine/scene/Scene.h"
#include "game/foundation/curves/BezierSplineComponent.h"
#include "game/foundation/curves/BezierSplinePartialTest.h"
#include "game/foundation/curves/SplineIterator.h"
#include "game/foundation/curves/UniSpline.h"

#include <gtest/gtest.h>

namespace {

using engine::Vector3;
using Wrap = BaseSpline::SplineWrapMode;

// Returns a straight spline along x, with segments of length 1, 2 and 3.
std::shared_ptr<BezierSpline> Straight(Wrap mode) {
  auto spline = std::make_shared<BezierSpline>();
  spline->WrapMode = mode;
  float x = 0;
  spline->Points.push_back({x, 0});
  for (float length : {1.0f, 2.0f, 3.0f}) {
    // Control points at even thirds give each segment a constant speed, so the offset along the
    // spline equals x. The segments meet at 1 and 3, and the whole is 6 long.
    for (int third = 1; third <= 3; third++) spline->Points.push_back({x + length * static_cast<float>(third) / 3, 0});
    x += length;
  }
  spline->Build();
  return spline;
}

TEST(SplineIterator, WalksAsItsWrapModeSays) {
  struct {
    Wrap mode;
    bool reverse;
    std::vector<float> walks;
    float x;
  } cases[] = {
      {Wrap::Once, false, {2.5f}, 2.5f},
      {Wrap::Once, false, {3}, 3},
      {Wrap::Once, false, {99, 1}, 6},
      {Wrap::Once, false, {5, -4.5f}, 0.5f},
      {Wrap::Once, false, {1, -9}, 0},
      {Wrap::Once, true, {1.5f}, 4.5f},
      {Wrap::Once, true, {0}, 6},
      {Wrap::Repeat, false, {15}, 3},
      {Wrap::Repeat, false, {-1.5f}, 4.5f},
      {Wrap::Loop, true, {7}, 5},
      {Wrap::PingPong, false, {8}, 6},
      {Wrap::PingPong, false, {8, 1.5f}, 4.5f},
      {Wrap::PingPong, false, {8, 9, 2}, 2},
  };
  for (auto& c : cases) {
    auto spline = Straight(c.mode);
    auto iterator = c.reverse ? spline->GetReverseIterator() : spline->GetIterator();
    // Walks add up from 0, or from 6 in reverse. Repeat takes 15 to 15 - 2 * 6 = 3, and Loop takes
    // 6 - 7 = -1 to 5. PingPong stops at the end it hits and drops the rest: 8 ends at 6, 9 more
    // at 0, and 2 more at 2.
    for (float walk : c.walks) iterator.Iterate(walk);
    EXPECT_NEAR(iterator.GetPosition().x, c.x, 1e-4f) << static_cast<int>(c.mode) << " " << c.walks[0];
    // Picks out the two Once rows that run past an end: {99, 1} with 1 + 99 and {1, -9} with 9 +
    // 1. The sum fits these rows, so check it when adding another.
    EXPECT_EQ(iterator.IsOnceOut(), c.mode == Wrap::Once && std::abs(c.walks.back()) + c.walks[0] >= 10);
  }
}

TEST(SplineIterator, StaysWithinItsSegments) {
  auto iterator = Straight(Wrap::Repeat)->GetPartialIterator(3, 1);
  EXPECT_NEAR(iterator.GetOffset(), 1, 1e-5f);
  // The iterator keeps to the part from 1 to 6. Here 1 + 5.5 = 6.5 is 0.5 too far and wraps to
  // 1.5. The percentage refers to the whole spline: 1.5 / 6 = 0.25.
  iterator.Iterate(5.5f);
  EXPECT_NEAR(iterator.GetOffset(), 1.5f, 1e-4f);
  EXPECT_NEAR(iterator.GetOffsetPercent(), 0.25f, 1e-4f);
  iterator.Reset();
  EXPECT_NEAR(iterator.GetOffset(), 1, 1e-5f);
}

TEST(SplineIterator, StandsStillWhereThereIsNoWay) {
  auto spline = std::make_shared<BezierSpline>();
  spline->WrapMode = Wrap::Repeat;
  // Equal points make a spline of length zero, which gives wrapping nothing to divide by; the one
  // further down has no points at all. Iterate must return in both cases.
  spline->Points.assign(7, Vector3(2, 2, 2));
  spline->Build();
  auto iterator = spline->GetIterator();
  iterator.Iterate(1);
  EXPECT_EQ(iterator.GetPosition(), Vector3(2, 2, 2));
  auto nowhere = std::make_shared<BezierSpline>();
  nowhere->GetIterator().Iterate(1);
}

TEST(SplineIterator, TellsPlacesInTheWorldOfItsObject) {
  auto* object = engine::SceneObject::New();
  object->SetPosition({0, 5, 0});
  object->SetAngles({0, 90, 0});
  auto iterator = Straight(Wrap::Once)->GetReverseIterator();
  iterator.SetTransform(object);
  iterator.SetOffset(2);
  // The offset counts from the spline's start even in reverse, and the turn takes x = 2 to z = -2.
  // Tangent and percentage follow the walk: -x becomes +z, and (6 - 2) / 6 is 2/3.
  EXPECT_LT(Distance(iterator.GetPosition(), {0, 5, -2}), 1e-4f);
  EXPECT_LT(Distance(iterator.GetTangent(), {0, 0, 1}), 1e-4f);
  EXPECT_NEAR(iterator.GetOffsetPercent(), 2 / 3.0f, 1e-4f);
  object->DestroyNow();
}

TEST(SplineUtil, WrapsPositions) {
  struct {
    Wrap mode;
    float position, wrapped;
  } cases[] = {{Wrap::Once, -1, 0},    {Wrap::Once, 9, 4},      {Wrap::Repeat, -1, 3},
               {Wrap::Repeat, 9, 1},   {Wrap::Loop, 4, 0},      {Wrap::PingPong, 5, 3},
               {Wrap::PingPong, 9, 1}, {Wrap::PingPong, -1, 1}, {Wrap::PingPong, 2, 2}};
  // Unlike the iterator, PingPong folds the excess back here: with a length of 4, position 5
  // becomes 8 - 5 = 3.
  for (auto& c : cases) EXPECT_FLOAT_EQ(SplineUtil::WrapPosition(c.mode, c.position, 4), c.wrapped) << c.position;
}

TEST(BezierSpline, SwimsEvenlyWhenMeasured) {
  for (auto type : {BaseSpline::SplineReparamType::Simple, BaseSpline::SplineReparamType::RungeKutta}) {
    BezierSpline spline;
    spline.ReparamType = type;
    spline.SetStepCount(1);  // too low, so the count stays 8
    EXPECT_EQ(spline.StepCount(), 8);
    spline.SetStepCount(64);
    // Bunched control points make the raw curve uneven: its parameter 0.5 lies near x = 0.86.
    // GetPosition takes a distance, so 3 must give x = 3.
    spline.Points = {{0, 0}, {0.1f, 0}, {0.2f, 0}, {6, 0}};
    spline.Build();
    for (float x : {1.0f, 3.0f, 5.0f}) EXPECT_NEAR(spline.GetPosition(0, x).x, x, 0.02f);
    EXPECT_LT(Distance(spline.GetTangent(0, 3), Vector3::Right()), 1e-4f);
    EXPECT_LT(Distance(spline.GetNormal(0, 3), Vector3::Up()), 1e-4f);
  }
}

TEST(UniSpline, GoesThroughItsPoints) {
  for (auto type : {BaseSpline::UniSplineType::CatmullRom, BaseSpline::UniSplineType::Hermite,
                    BaseSpline::UniSplineType::KochanekBartels}) {
    UniSpline spline;
    spline.Type = type;
    spline.Points = {{0, 0}, {2, 1}, {4, 0}, {5, 5}};
    spline.Tangents = {{1, 0}, {1, 0}, {1, 0}, {0, 1}};
    spline.Build();
    ASSERT_EQ(spline.GetSegmentCount(), 3);
    for (int i = 0; i < 3; i++) {
      // The end of one segment is the start of the next, so no type may leave a gap at a point.
      EXPECT_LT(Distance(spline.GetDrawPosition(i, 0), spline.Points[i]), 1e-5f);
      EXPECT_LT(Distance(spline.GetDrawPosition(i, 1), spline.Points[i + 1]), 1e-5f);
    }
  }
}

TEST(BezierSplineComponent, IsDrawnForEditorsAndCarriesThingsAlong) {
  engine::Scenes::Reset();
  auto* path = engine::SceneObject::New()->AddComponent<BezierSplineComponent>();
  path->object->SetPosition({0, 1, 0});
  path->DrawGizmos(engine::Color::White());
  EXPECT_TRUE(engine::Gizmos::TakeLines().empty());
  path->Spline()->Points = {{0, 0}, {1, 0}, {2, 0}, {3, 0}};
  path->Spline()->Build();
  path->DrawGizmos(engine::Color::White());
  auto lines = engine::Gizmos::TakeLines();
  ASSERT_EQ(lines.size(), 16u);
  EXPECT_LT(Distance(lines.back().to, {3, 1, 0}), 1e-4f);

  auto* boat = engine::SceneObject::New();
  // Inactive, so that the component does not start before its path and speed are set.
  boat->SetActive(false);
  auto* walk = boat->AddComponent<BezierSplinePartialTest>();
  walk->m_spline = path;
  walk->m_speed = 2;
  boat->SetActive(true);
  engine::Scenes::Run(1);
  EXPECT_NEAR(boat->Position().x, 2, 0.05f);
  EXPECT_NEAR(boat->Angles().y, 90, 0.01f);
  engine::Scenes::Reset();
}

}  // namespace
