/*
 * Tests that a bone on a spring trails behind its moving parent, comes to rest, and does not swing
 * once automatic updates are off.
 */
#include "engine/animation/SpringBones.h"

#include "engine/scene/Scene.h"
#include "engine/scene/SceneObject.h"
#include "tests/support/EngineTest.h"

namespace engine {
namespace {

using SpringBonesTest = EngineTest;

TEST_F(SpringBonesTest, ABraidLagsBehindItsHeadWithinItsLimitAndComesToRest) {
  auto* springs = SceneObject::New("Head")->AddComponent<SpringManager>();
  SceneObject* braid = SceneObject::New("Braid", springs->object);
  braid->AddComponent<SpringBone>();
  auto swing = [&] { return Angle(braid->LocalRotation(), Quaternion()); };
  Scenes::Run(0.1);

  springs->object->SetPosition({50, 0, 0});
  // A frame without time. The jump of 50 would swing the braid much further, so the 60 degrees are
  // its limit.
  Scenes::Run(0);
  EXPECT_LT(braid->PointToWorld({0, -1, 0}).x, 50);
  EXPECT_NEAR(swing(), 60, 0.1);
  Scenes::Run(3);
  EXPECT_LT(swing(), 0.5);

  springs->automaticUpdates = false;
  springs->object->SetPosition({});
  Scenes::Run(0);
  EXPECT_EQ(swing(), 0);
}

}  // namespace
}  // namespace engine
