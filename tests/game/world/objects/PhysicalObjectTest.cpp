/*
 * Moves a PhysicalObject about a small landscape of box colliders and checks where it comes to
 * rest, how it turns and when it does not move at all. A test first sets a height, a target or an
 * angle, then lets Walk play frames and reads the current values back.
 */
#include "engine/physics/BoxCollider.h"
#include "engine/scene/Scene.h"
#include "engine/scene/SceneObject.h"
#include "game/foundation/LayerDef.h"
#include "game/world/objects/PhysicalObject.h"
#include "tests/support/EngineTest.h"

namespace {

using engine::SceneObject;
using engine::Vector3;

// There is land up to x = 10, and water behind it.
class WalkingThing : public engine::EngineTest {
 protected:
  WalkingThing() {
    // The ground's top is at height 0, from -0.5 plus half its thickness, and the water's at -0.1.
    // They meet at x = 10.
    Block({0, -0.5f, 0}, {20, 1, 20}, LayerDef::ground);
    Block({20, -0.6f, 0}, {20, 1, 20}, LayerDef::water);
    thing->isOutdoor = true;
  }

  static void Block(const Vector3& middle, const Vector3& size, int layer) {
    SceneObject* block = SceneObject::New();
    block->SetLayer(layer);
    block->SetPosition(middle);
    block->SetLocalScale(size);
    block->AddComponent<engine::BoxCollider>();
  }

  void Walk(int frames) {
    for (int frame = 0; frame < frames; frame++) {
      engine::Scenes::Run(1 / 60.0);
      thing->Move(4);
      thing->UpdatePhysics(true);
    }
  }

  PhysicalObject* thing = SceneObject::New()->AddComponent<PhysicalObject>();
};

TEST_F(WalkingThing, FallsOntoTheGroundAndRisesOutOfItAtOnce) {
  thing->SetHeight(3);
  Walk(5);
  EXPECT_GT(thing->currentHeight, 2);
  Walk(30);
  EXPECT_NEAR(thing->currentHeight, 0, 1e-4);
  EXPECT_EQ(thing->currentGravity, 0);

  // From below, a single frame must bring it up, whereas the fall above took many.
  thing->SetHeight(-4);
  Walk(1);
  EXPECT_NEAR(thing->currentHeight, 0, 1e-4);
}

TEST_F(WalkingThing, ArrivesOrStopsBeforeWhatIsInItsWay) {
  Block({-5.5f, 1, 0}, {1, 2, 4}, LayerDef::collision);
  struct {
    float target, stop;
    bool arrives;
  } cases[] = {{3, 3, true}, {-8, -4.45f, false}, {14, 10, false}};
  // The obstacle's near face is at x = -5, and the thing halts about 0.55 before it. The target at
  // 14 lies in the water, so it halts at the shore. No distance is left in any case, so only
  // Stopped tells arrival from being held up.
  for (auto& c : cases) {
    thing->SetPosition({});
    thing->UpdateTargetPosition(engine::Vector2{c.target, 0});
    Walk(200);
    EXPECT_NEAR(thing->currentPosition.x, c.stop, 0.1) << c.target;
    EXPECT_EQ(thing->DistanceToStop(), 0) << c.target;
    EXPECT_EQ(thing->Stopped(), c.arrives) << c.target;
  }
}

TEST_F(WalkingThing, TurnsTheShorterWay) {
  thing->SetAngle(350);
  thing->targetAngle = 10;
  for (int frame = 0; frame < 60; frame++) {
    Walk(1);
    // The short way from 350 to 10 passes 360 and covers 20 degrees. Checking each frame catches a
    // turn through 180 that would end at the same angle, and an angle not wrapped at 360.
    ASSERT_TRUE(thing->currentAngle <= 10 || (thing->currentAngle >= 350 && thing->currentAngle < 360));
  }
  EXPECT_NEAR(thing->object->Angles().y, 10, 0.01);
}

TEST_F(WalkingThing, StandsStillWhileThePlayerIsInTheOtherWorld) {
  thing->isOutdoor = false;
  thing->SetPosition({2, 2});
  thing->ForceUpdatePhysics();
  EXPECT_EQ(thing->object->Position(), Vector3());
}

}  // namespace
