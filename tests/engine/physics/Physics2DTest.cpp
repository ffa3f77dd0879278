/*
 * Checks touches, casts, collisions and falling in the 2D world, which looks along z and ignores
 * depth. The fixture puts its objects under a root that is scaled to a hundredth, so places and
 * sizes are given in hundreds while queries and results are in world units. Collisions come to a
 * Watcher when the clock is turned by hand and a frame is run.
 */
#include "engine/physics/Physics2D.h"

#include "engine/physics/BoxCollider2D.h"
#include "engine/physics/CircleCollider2D.h"
#include "engine/physics/Physics.h"
#include "engine/physics/RigidBody2D.h"
#include "engine/platform/time/Clock.h"
#include "engine/scene/Declare.h"
#include "engine/scene/Scene.h"

#include <gtest/gtest.h>

using namespace engine;

namespace {

class Watcher : public Component {
 public:
  // Keeps the latest collider met, and stays null until the first collision.
  void OnCollisionEnter2D(Collider2D* other) { met = other; }
  Collider2D* met = nullptr;
};
// Registers the handler under the name by which it is called.
const Declares<Watcher> declaredWatcher("TestWatcher", [](auto& type) {
  type.Operation("OnCollisionEnter2D", &Watcher::OnCollisionEnter2D);
});

class Screen : public testing::Test {
 protected:
  Screen() {
    Clock::TurnByHand();
    // An interface is drawn large and shown small, here 100 to 1.
    root = SceneObject::New("Interface");
    root->SetLocalScale(Vector3::One() * 0.01f);
  }
  ~Screen() override { Scenes::Reset(); }

  template <class T>
  T* Put(const char* name, const Vector3& position) {
    SceneObject* object = SceneObject::New(name, root);
    object->SetLocalPosition(position);
    return object->AddComponent<T>();
  }

  SceneObject* root;
};

TEST_F(Screen, IsTouchedWhereverItsDepth) {
  auto* button = Put<BoxCollider2D>("Button", {100, 0, -500});
  button->SetSize({80, 40});
  button->SetOffset({0, 20});
  // In the world the button reaches from 0.6 to 1.4 in x and, being moved up by its offset, from 0
  // to 0.4 in y.
  EXPECT_EQ(Physics2D::OverlapPoint({1, 0.3f}), button);
  EXPECT_EQ(Physics2D::OverlapPoint({1, -0.01f}), nullptr);
  EXPECT_EQ(Physics2D::OverlapPoint({1.41f, 0.3f}), nullptr);
  EXPECT_EQ(Physics2D::OverlapPoint({1, 0.3f}, 1 << 5), nullptr);
  EXPECT_FALSE(Physics::Raycast({{1, 0.3f, -50}, {0, 0, 1}})) << "the worlds don't mix";
  button->object->SetLocalAngles({0, 0, 90});
  // The turn also swings the offset to the left, so the button now reaches from 0.6 to 1 in x and
  // from -0.4 to 0.4 in y.
  EXPECT_EQ(Physics2D::OverlapPoint({0.7f, 0.3f}), button);
  auto* icon = Put<CircleCollider2D>("Icon", {80, 30, 0});
  icon->SetRadius(10);
  // A circle of radius 0 asks for everything at one point, here the icon and the button below it.
  EXPECT_EQ(Physics2D::OverlapCircle({0.8f, 0.3f}, 0).size(), 2u);
}

TEST_F(Screen, StopsCircles) {
  auto* bar = Put<BoxCollider2D>("Bar", {0, 500, 90});
  bar->SetSize({300, 100});
  RayHit2D hit = Physics2D::CircleCast({0, 0}, 0.5f, {0, 1}, 16);
  EXPECT_TRUE(hit && hit.collider == bar);
  // The bar begins at y = 4.5, and the circle's centre stops its radius of 0.5 earlier.
  EXPECT_NEAR(hit.distance, 4, 1e-4f);
  EXPECT_NEAR(hit.point.y, 4.5f, 1e-4f);
  EXPECT_EQ(hit.normal, Vector2(0, -1));
  EXPECT_FALSE(Physics2D::CircleCast({0, 0}, 0.5f, {0, 1}, 3.9f));
  // The bar ends at x = 1.5. The circle reaches back to 1.4 and touches it, but a ray at 1.9
  // passes by.
  EXPECT_TRUE(Physics2D::CircleCast({1.9f, 0}, 0.5f, {0, 1}, 16)) << "grazes its edge";
  EXPECT_FALSE(Physics2D::Raycast({1.9f, 0}, {0, 1}, 16));
}

// Seen from its edge, the card has almost no width.
TEST_F(Screen, TellsOfACardThatIsTurnedOver) {
  auto* finger = Put<CircleCollider2D>("Finger", {});
  finger->SetRadius(50);
  finger->object->AddComponent<RigidBody2D>()->isKinematic = true;
  auto* watcher = finger->object->AddComponent<Watcher>();
  auto* other = Put<CircleCollider2D>("Other", {0, 5000, 0});
  auto* card = Put<BoxCollider2D>("Card", {300, 0, 0});
  card->SetSize({600, 100});
  for (int angle : {90, 89, 0}) {
    // This is checked before each turn, so it covers the frames at 90 and 89 degrees. At 89 the
    // card is about 0.1 wide around x = 3, far from the finger. At 0 it reaches from 0 to 6 and
    // covers the finger.
    EXPECT_EQ(watcher->met, nullptr);
    other->object->SetLocalPosition({0, 5000.0f + static_cast<float>(angle), 0});
    card->object->SetLocalAngles({0, static_cast<float>(angle), 0});
    Clock::Turn(Scenes::kFixedStep + 1e-6);
    Scenes::RunFrame();
  }
  EXPECT_EQ(watcher->met, card);
}

TEST_F(Screen, ThrowsThingsInTheAir) {
  auto* coin = Put<CircleCollider2D>("Coin", {0, 0, 7});
  auto* body = coin->object->AddComponent<RigidBody2D>();
  body->mass = 2;
  body->AddImpulse({2, 10});
  EXPECT_EQ(body->Velocity(), Vector2(1, 5));
  Scenes::Run(0.5);
  Vector3 place = coin->object->Position();
  EXPECT_NEAR(place.x, 0.5f, 0.03f);
  // Thrown up at 5, it has risen 2.5 after half a second, less the 9.81 * 0.5 * 0.5 / 2 of the
  // fall. Its depth does not change.
  EXPECT_NEAR(place.y, 2.5f - 9.81f / 8, 0.1f);
  EXPECT_NEAR(place.z, 0.07f, 1e-5f);
}

}  // namespace
