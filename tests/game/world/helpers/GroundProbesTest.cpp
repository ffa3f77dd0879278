/*
 * Checks the probes that look for ground under a cell or a position. They are run against real box
 * colliders on two layers, with a plate on a table on the ground. The layer masks, the ignored
 * object and the expected layers passed in decide which of these surfaces counts.
 */
#include "game/world/helpers/MathFunctions.h"

#include "engine/physics/BoxCollider.h"
#include "engine/scene/SceneObject.h"
#include "tests/support/EngineTest.h"

namespace {

using namespace engine;
using namespace MathFunctions;

constexpr int kGround = 1, kTable = 2;
constexpr std::uint32_t kBoth = 1 << kGround | 1 << kTable;

// The ground's surface is at height 0. At cell (3, 4) stands a table up to height 1, with a plate up to 1.5.
struct GroundProbes : EngineTest {
  GroundProbes() {
    // The centre at -5 and the height of 10 put the top at 0. The box ends at 50 along x, so cells
    // at 300 have nothing below them.
    Put("ground", kGround, {0, -5, 0}, {100, 10, 100});
    table = Put("table", kTable, {3, 0.5f, 4}, {1, 1, 1});
    // As a child of the table, the plate is ignored together with it.
    Put("plate", kTable, {3, 1.25f, 4}, {1, 0.5f, 1})->SetParent(table);
  }

  static SceneObject* Put(const char* name, int layer, const Vector3& center, const Vector3& size) {
    auto* object = SceneObject::New(name);
    object->SetLayer(layer);
    object->SetPosition(center);
    object->AddComponent<BoxCollider>()->SetSize(size);
    return object;
  }
  SceneObject* table;
};

TEST_F(GroundProbes, FindTheHighestGround) {
  EXPECT_EQ(GetRayCastPhysicPosByGridPos({3, 4}, kBoth), Vector3(3, 1.5f, 4));
  EXPECT_EQ(GetRayCastPhysicPosByLogicPos({3, 4}, 1 << kGround), Vector3(3, 0, 4));
  // A position probe that hits nothing returns the zero vector, which looks like a real place. The
  // height probes return InvalidHeight instead.
  EXPECT_EQ(GetRayCastPhysicPosByGridPos({300, 4}, kBoth), Vector3());
  EXPECT_EQ(GetRaycastHeightByGridPos({3, 4}, kBoth), 1.5f);
  EXPECT_EQ(GetRaycastHeightByLogicPos({0, 0}, kBoth), 0);
  EXPECT_EQ(GetRaycastHeightByLogicPos({300, 4}, kBoth), InvalidHeight);
  EXPECT_EQ(GetRaycastHeightByPhysicPos({0, 10, 0}, kBoth), InvalidHeight) << "45 above the ground, which is too far";
}

TEST_F(GroundProbes, SeeThroughACarriedThing) {
  EXPECT_NEAR(GetRaycastHeightByLogicPos({3, 4}, kBoth, table), 0, 1e-5);
  EXPECT_NEAR(GetCharacterHeightByLogicPos({3, 4}, 2, characterSize, kBoth, table), 0, 1e-5);
  // The ground is not in this mask, so nothing is left once the table is ignored.
  EXPECT_EQ(GetRaycastHeightByLogicPos({3, 4}, 1 << kTable, table), InvalidHeight);
}

TEST_F(GroundProbes, WantTheNearestGroundOnAnExpectedLayer) {
  EXPECT_EQ(GetRaycastHeightByGridPos({3, 4}, kBoth, 1u << kTable), 1.5f);
  // The plate is hit first and is not on the expected layer. The probe then fails and does not go
  // on to the ground below.
  EXPECT_EQ(GetRaycastHeightByGridPos({3, 4}, kBoth, 1u << kGround), InvalidHeight);
  EXPECT_EQ(GetRaycastHeightByLogicPos({300, 4}, kBoth, kBoth), InvalidHeight);
}

TEST_F(GroundProbes, FindWhatACharacterStandsOn) {
  // The height 1.2 lies inside the plate, between 1 and 1.5, and the character is still placed on
  // its top.
  EXPECT_NEAR(GetCharacterHeightByLogicPos({3, 4}, 1.2f, 1, kBoth), 1.5, 1e-5);
  EXPECT_EQ(GetCharacterHitByLogicPos({3, 4}, 1.5f, kBoth)->Name(), "plate");
  EXPECT_EQ(GetCharacterHitByPhysicPos({0, 0, 0}, kBoth)->Name(), "ground");
  EXPECT_EQ(GetCharacterHitByLogicPos({300, 0}, 0, kBoth), nullptr);
}

}  // namespace
