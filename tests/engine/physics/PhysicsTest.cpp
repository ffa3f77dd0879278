/*
 * Checks 3D queries, trigger and collision messages, and moving bodies. Queries must see changes
 * to places, sizes and layers at once, without a frame in between, while messages come only when
 * frames are run. A Doorman on an object writes down the messages it gets, and the tests take them
 * from it as text. Two long random tests compare the results of the physics with a plain check of
 * every collider, and count their hits so that they cannot pass on empty space.
 */
#include "engine/physics/Physics.h"

#include "engine/physics/BoxCollider.h"
#include "engine/physics/CapsuleCollider.h"
#include "engine/physics/RigidBody.h"
#include "engine/physics/SphereCollider.h"
#include "engine/platform/time/Clock.h"
#include "engine/scene/Declare.h"
#include "engine/scene/Scene.h"

#include <gtest/gtest.h>

#include <random>
#include <set>

using namespace engine;

namespace {

// Records which colliders enter, stay and leave.
class Doorman : public Component {
 public:
  void OnTriggerEnter(Collider* other) { seen += "+" + other->object->Name() + " "; }
  // This is kept apart from the other messages, because it can come again and again while the two
  // touch. Take does not clear it.
  void OnTriggerStay(Collider* other) { lastStay = other->object->Name(); }
  void OnTriggerExit(Collider* other) { seen += "-" + other->object->Name() + " "; }
  void OnCollisionEnter(Collider* other) { seen += "bump " + other->object->Name() + " "; }
  void OnCollisionExit(Collider* other) { seen += "off " + other->object->Name() + " "; }
  // Returns the messages and empties the list, so that each check sees only what came since the
  // last one.
  std::string Take() { return std::exchange(seen, ""); }

  std::string seen, lastStay;
};
// Registers the handlers under the names by which they are called.
const Declares<Doorman> declaredDoorman("TestDoorman", [](auto& type) {
  type.Operation("OnTriggerEnter", &Doorman::OnTriggerEnter);
  type.Operation("OnTriggerStay", &Doorman::OnTriggerStay);
  type.Operation("OnTriggerExit", &Doorman::OnTriggerExit);
  type.Operation("OnCollisionEnter", &Doorman::OnCollisionEnter);
  type.Operation("OnCollisionExit", &Doorman::OnCollisionExit);
});

class Town : public testing::Test {
 protected:
  Town() { Clock::TurnByHand(); }
  // Removes the objects, so that the next test begins with an empty world.
  ~Town() override { Scenes::Reset(); }

  template <class T = BoxCollider>
  static T* Put(const char* name, const Vector3& position, int layer = 0) {
    // Place and layer are set before the collider is added, so it begins where it belongs.
    SceneObject* object = SceneObject::New(name);
    object->SetPosition(position);
    object->SetLayer(layer);
    return object->AddComponent<T>();
  }
  static std::string Names(const std::vector<RayHit>& hits) {
    std::string names;
    for (const RayHit& hit : hits) names += hit.collider->object->Name() + " ";
    return names;
  }
  // Asks several times, because Physics stores the colliders of places that are queried often. A stored answer must not
  // outlast a change.
  static RayHit Ask(const Ray& ray, float distance, int layers = Physics::kAllLayers) {
    for (int i = 0; i < 5; i++) Physics::Raycast(ray, distance, layers);
    return Physics::Raycast(ray, distance, layers);
  }
  static float HeightAt(float x, float z, int layers = Physics::kAllLayers) {
    RayHit hit = Ask({{x, 35, z}, {0, -1, 0}}, 40, layers);
    // The ray goes from 35 down to -5, so -30 cannot be the height of a hit and stands for nothing
    // there.
    return hit ? hit.point.y : -30;
  }
};

TEST_F(Town, IsSeenWhereItIsAtThisMoment) {
  auto* box = Put("House", {5, 0, 0});
  EXPECT_EQ(HeightAt(5, 0), 0.5f);
  SceneObject* street = SceneObject::New("Street");
  box->object->SetParent(street);
  street->SetPosition({0, 2, 3});
  EXPECT_EQ(HeightAt(5, 0), -30) << "moved with its street";
  // The street carries the house to (5, 2, 3), and half its height of 1 makes 2.5.
  EXPECT_EQ(HeightAt(5, 3), 2.5f);
  box->object->SetLocalScale({1, 4, 1});
  // Stretched to a height of 4, it reaches 2 above its centre at 2. With a size of 0.5 it is 2
  // high and ends at 3. The centre of 0.25 is stretched as well and lifts it by 1, back to 4.
  EXPECT_EQ(HeightAt(5, 3), 4);
  box->SetSize({1, 0.5f, 1});
  EXPECT_EQ(HeightAt(5, 3), 3);
  box->SetCenter({0, 0.25f, 0});
  EXPECT_EQ(HeightAt(5, 3), 4);
  EXPECT_EQ(box->WorldBounds(), (Bounds{{5, 3, 3}, {0.5f, 1, 0.5f}}));
  street->SetActive(false);
  EXPECT_EQ(HeightAt(5, 3), -30);
  EXPECT_FALSE(box->Raycast({{5, 35, 3}, {0, -1, 0}}));
  EXPECT_EQ(box->WorldBounds().center.y, 3) << "its measures are known all the same";
  street->SetActive(true);
  EXPECT_EQ(HeightAt(5, 3), 4);
  box->SetEnabled(false);
  EXPECT_EQ(HeightAt(5, 3), -30);
  box->SetEnabled(true);
  // The collider is enabled again first, so that it is found in the world when it is destroyed.
  box->object->DestroyNow();
  EXPECT_EQ(HeightAt(5, 3), -30);
}

TEST_F(Town, GrowsWhileItIsAsked) {
  for (int houses = 1; houses <= 30; houses++) {
    auto* house = Put("House", {});
    EXPECT_EQ(HeightAt(0, 0), 0.5f) << "made before it has its place";
    house->object->SetPosition({2.0f * houses, 0, 0});
    // The house was found at the origin a moment ago, and that stored answer must go when it
    // moves. The loop below makes sure that the earlier houses are still found while the number of
    // colliders grows.
    EXPECT_EQ(HeightAt(0, 0), -30);
    for (int i = 1; i <= houses; i++) EXPECT_EQ(HeightAt(2.0f * i, 0), 0.5f) << i << " of " << houses;
  }
}

TEST_F(Town, IsAskedByLayer) {
  Put("Ground", {0, 0, 0}, 8);
  auto* lid = Put("Lid", {0, 2, 0}, 9);
  lid->isTrigger = true;
  // Layer 31 is the highest bit of the mask, the sign of an int, and must work like the others.
  Put<SphereCollider>("Ball", {0, 4, 0}, 31);
  EXPECT_EQ(HeightAt(0, 0), 4.5f);
  EXPECT_EQ(HeightAt(0, 0, 1 << 8 | 1 << 9), 2.5f);
  EXPECT_EQ(HeightAt(0, 0, 1 << 8), 0.5f);
  EXPECT_EQ(HeightAt(0, 0, 1 << 10), -30);

  Ray down({0, 35, 0}, {0, -1, 0});
  EXPECT_EQ(Names(Physics::RaycastAll(down)), "Ball Lid Ground ");
  EXPECT_EQ(Names(Physics::RaycastAll(down, 40, Physics::kAllLayers, Triggers::Ignore)), "Ball Ground ");
  // The sphere comes down at 0.8 and reaches back to 0.4, which touches the boxes that end at 0.5.
  EXPECT_EQ(Names(Physics::SphereCastAll({{0.8f, 35, 0}, {0, -1, 0}}, 0.4f)), "Ball Lid Ground ");
  std::array<RayHit, 2> room;
  // With room for two of the three hits, the nearest two are kept in order: the ball and then the
  // lid.
  EXPECT_EQ(Physics::RaycastInto(room, down), 2u);
  EXPECT_EQ(room[1].collider, lid);
  // The lid ends at 2.5 and the ball begins at 3.5, both 0.5 from the centre. A radius of 0.6
  // reaches both, and 0.4 neither.
  EXPECT_EQ(Physics::OverlapSphere({0, 3, 0}, 0.6f).size(), 2u);
  EXPECT_EQ(Physics::OverlapSphere({0, 3, 0}, 0.4f).size(), 0u);
  EXPECT_EQ(Physics::OverlapCapsule({0, 0.8f, 0}, {0, 3, 0}, 0.4f, 1 << 8 | 1 << 9).size(), 2u);

  lid->object->SetLayer(8);
  // A change of layer must take effect for queries that were already asked with this mask.
  EXPECT_EQ(HeightAt(0, 0, 1 << 8), 2.5f);
  RayHit alone = lid->Raycast(down, 40);
  // From 35 down to the top of the lid at 2.5 makes 32.5, so the shorter look of 30 does not reach
  // it.
  EXPECT_TRUE(alone && alone.distance == 32.5f && alone.normal == Vector3::Up());
  EXPECT_FALSE(lid->Raycast(down, 30));
}

TEST_F(Town, HasCapsulesAsTheyAreTurnedAndScaled) {
  auto* trunk = Put<CapsuleCollider>("Trunk", {0, 0, 0});
  trunk->SetRadius(0.5f);
  trunk->SetHeight(4);
  EXPECT_EQ(trunk->WorldBounds(), (Bounds{{}, {0.5f, 2, 0.5f}}));
  // Direction 0 lays the capsule along x, so the half length of 2 goes there.
  trunk->SetDirection(0);
  EXPECT_EQ(trunk->WorldBounds(), (Bounds{{}, {2, 0.5f, 0.5f}}));
  trunk->object->SetAngles({0, 90, 0});
  EXPECT_NEAR(trunk->WorldBounds().extents.z, 2, 1e-4f);
  trunk->object->SetLocalScale({2, 1, 3});
  // The capsule's own x axis now lies along the world's z and is stretched by 2, which makes its
  // half length 4. The radius takes the larger of the other two factors, 3 * 0.5 = 1.5.
  EXPECT_NEAR(trunk->WorldBounds().extents.z, 4, 1e-4f);
  EXPECT_NEAR(trunk->WorldBounds().extents.y, 1.5f, 1e-4f);
  trunk->SetHeight(0.1f);
  // A height below twice the radius is raised to it, which leaves a sphere.
  EXPECT_NEAR(trunk->WorldBounds().extents.z, 1.5f, 1e-4f) << "never shorter than it is thick";
}

TEST_F(Town, CopiesItsColliders) {
  auto* tree = Put<CapsuleCollider>("Tree", {0, 0, 0});
  tree->SetRadius(0.25f);
  tree->SetHeight(6);
  tree->SetCenter({0, 3, 0});
  tree->isTrigger = true;
  SceneObject* copy = SceneObject::Instantiate(*tree->object, {7, 0, 0}, {});
  // The tree is 6 high around a centre at 3, so its top at 6 shows that height and centre were
  // copied.
  EXPECT_EQ(HeightAt(7, 0), 6);
  EXPECT_TRUE(copy->GetComponent<Collider>()->isTrigger);
  for (const char* name : {"BoxCollider", "SphereCollider", "CapsuleCollider", "BoxCollider2D", "CircleCollider2D",
                           "RigidBody", "RigidBody2D"}) {
    // Templates name their components as text, so each of these types must be found by its name.
    EXPECT_TRUE(ComponentType::Find(name)) << name << " can stand in templates";
  }
}

// The search trees find the same as a check of every collider, however things move and change their layers.
TEST_F(Town, ForgetsNobody) {
  std::mt19937 random(5);
  std::uniform_real_distribution<float> unit(-1, 1);
  auto somewhere = [&](float scale) { return Vector3{unit(random), unit(random) / 4, unit(random)} * scale; };
  std::vector<Collider*> all;
  for (int i = 0; i < 300; i++) {
    all.push_back(i % 2 ? static_cast<Collider*>(Put("Box", somewhere(30)))
                        : Put<SphereCollider>("Ball", somewhere(30)));
    all.back()->object->SetLocalScale(Vector3::One() * (1.2f + unit(random)));
    all.back()->object->SetLayer(i % 4);
  }
  int hits[3] = {};
  for (int round = 0; round < 3000; round++) {
    Collider* one = all[random() % all.size()];
    if (round % 3 == 0) one->SetEnabled(!one->IsEnabled());
    if (round % 7 == 0) one->object->SetLayer(static_cast<int>(random() % 4));
    // Gives 1 to 15, some choice of the four layers but never none.
    int layers = static_cast<int>(random() % 15 + 1);
    // Mostly a small step, and in every fifth round a leap to any place, so that both kinds of
    // movement are tried.
    one->object->SetPosition(round % 5 ? one->object->Position() + somewhere(0.5f) : somewhere(30));
    // The rays go across the town, straight down, and a step ahead.
    Vector3 from = somewhere(40), near = one->object->Position() + somewhere(1.5f);
    struct {
      Ray ray;
      float distance;
    } looks[] = {{Ray(from, somewhere(20) - from), 50},
                 {Ray(near + Vector3::Up() * 20, -Vector3::Up()), Physics::kAnyDistance},
                 {Ray(near, somewhere(1)), 0.4f}};
    for (int i = 0; i < 3; i++) {
      auto& [ray, distance] = looks[i];
      RayHit nearest = Ask(ray, distance, layers), expected;
      std::size_t count = 0;
      for (Collider* collider : all) {
        // Asks the collider itself, past the search trees and stored answers. Those that are
        // disabled give no hit.
        RayHit hit = collider->Raycast(ray, distance);
        if (!hit || !(layers >> collider->object->Layer() & 1)) continue;
        count++;
        if (!expected || hit.distance < expected.distance) expected = hit;
      }
      // The distances are compared and not the colliders, because two of them may be equally near.
      // They can be exactly equal, as both sides measure the same shapes.
      ASSERT_EQ(nearest.distance, expected.distance) << round << " " << i;
      ASSERT_EQ(Physics::RaycastAll(ray, distance, layers).size(), count) << round << " " << i;
      hits[i] += count > 0;
    }
  }
  // Each of the three kinds of look must have hit something often enough to prove anything.
  for (int seen : hits) EXPECT_GT(seen, 50);
}

TEST_F(Town, TellsWhoComesAndGoes) {
  auto* gate = Put("Gate", {0, 0, 0});
  gate->isTrigger = true;
  auto* doorman = gate->object->AddComponent<Doorman>();
  auto* player = Put<SphereCollider>("Player", {5, 0, 0});
  Put("Wall", {0.5f, 0, 0});
  Scenes::Run(0.1);
  player->object->SetPosition({0.9f, 0, 0});
  Scenes::Run(0.1);
  // The player at 0.9 reaches to 0.4, into the gate that ends at 0.5. Without a body on either
  // side this is not reported.
  EXPECT_EQ(doorman->Take(), "") << "nobody there has a body";

  auto* body = player->object->AddComponent<RigidBody>();
  // A kinematic body is not pushed out of the wall, so the player stays where the test puts it.
  body->isKinematic = true;
  player->object->AddComponent<Doorman>();
  Scenes::Run(0.1);
  EXPECT_EQ(doorman->Take(), "+Player ");
  EXPECT_EQ(doorman->lastStay, "Player");
  // The gate is a trigger and the wall is not, so the same touch comes as an entry from one and a
  // bump from the other.
  EXPECT_EQ(player->GetComponent<Doorman>()->Take(), "+Gate bump Wall ");
  player->object->SetPosition({5, 0, 0});
  Scenes::Run(0.1);
  EXPECT_EQ(doorman->Take(), "-Player ");
  EXPECT_EQ(player->GetComponent<Doorman>()->Take(), "-Gate off Wall ");

  player->object->SetPosition({});
  Scenes::Run(0.1);
  player->object->SetActive(false);
  Scenes::Run(0.1);
  EXPECT_EQ(doorman->Take(), "+Player -Player ") << "who vanishes has left";
  player->object->SetActive(true);
  Scenes::Run(0.1);
  player->object->Destroy();
  Scenes::Run(0.1);
  // The entry is from being switched on again. Destroying differs from switching off: no exit
  // follows.
  EXPECT_EQ(doorman->Take(), "+Player ") << "who is destroyed can no longer be told of";
}

// Most hens wander far from the player, and some of them come near, in every way in which an object can move.
TEST_F(Town, TellsOfWhoeverTouchesThePlayer) {
  auto* player = Put<SphereCollider>("Player", {});
  player->object->AddComponent<RigidBody>()->isKinematic = true;
  auto* doorman = player->object->AddComponent<Doorman>();
  std::mt19937 random(7);
  std::uniform_real_distribution<float> unit(-1, 1);
  auto somewhere = [&](float scale) { return Vector3{unit(random), unit(random) / 9, unit(random)} * scale; };
  SceneObject* herds[] = {SceneObject::New("A"), SceneObject::New("B")};
  // In this herd the hens are twice as large, so their sizes depend on their parent too.
  herds[1]->SetLocalScale({2, 2, 2});
  std::vector<Collider*> hens;
  for (int i = 0; i < 20; i++) {
    auto* hen = Put(std::to_string(i).c_str(), somewhere(9), i % 3);
    hen->isTrigger = true;
    hen->object->SetParent(herds[i % 2]);
    hens.push_back(hen);
  }
  std::set<std::string> present;
  int touches = 0;
  for (int round = 0; round < 3000; round++) {
    for (Collider* hen : hens) {
      // About half of the hens take a small step in a round, and the others rest.
      if (random() % 2) hen->object->SetPosition(hen->object->Position() + somewhere(0.1f));
    }
    SceneObject* one = hens[random() % hens.size()]->object;
    // The rounds take turns at a leap, a new scale and a new size for one hen. More rarely the
    // player or a whole herd is moved.
    if (round % 5 == 0) one->SetPosition(somewhere(9));
    if (round % 5 == 1) one->SetLocalScale(Vector3::One() * (2 + unit(random)));
    if (round % 5 == 2) one->GetComponent<BoxCollider>()->SetSize(Vector3::One() * (1.5f + unit(random)));
    if (round % 50 == 3) player->object->SetPosition(somewhere(6));
    if (round % 50 == 4) herds[0]->SetPosition(somewhere(2));
    // Slightly more than one fixed step, so that rounding cannot leave the step undone in this
    // frame.
    Clock::Turn(Scenes::kFixedStep + 1e-6);
    Scenes::RunFrame();
    // Takes one message at a time, up to its space. From "+12 -3 " it reads the sign and the name
    // 12, and "-3 " remains. The order counts, because a hen may leave and enter again.
    for (auto news = doorman->Take(); !news.empty(); news.erase(0, news.find(' ') + 1)) {
      std::string name = news.substr(1, news.find(' ') - 1);
      news[0] == '+' ? void(present.insert(name)) : void(present.erase(name));
    }
    Vector3 center = player->object->Position();
    for (Collider* hen : hens) {
      // The hens are never turned, so their bounds are their exact shape. The player's radius of
      // 0.5 is taken off, and a value below 0 means that they touch.
      float apart = Distance(hen->WorldBounds().ClosestPoint(center), center) - 0.5f;
      // So close to touching, rounding decides, and either answer is right.
      if (std::abs(apart) < 1e-4f) continue;
      ASSERT_EQ(present.contains(hen->object->Name()), apart < 0) << hen->object->Name() << " in round " << round;
      touches += apart < 0;
    }
  }
  EXPECT_GT(touches, 500);
}

// The size of a collider must be determined anew when it is stretched in another direction.
TEST_F(Town, TellsOfWhatIsTurnedOrDrawnOutOnItsWay) {
  auto* player = Put<SphereCollider>("Player", {});
  player->object->AddComponent<RigidBody>()->isKinematic = true;
  auto* doorman = player->object->AddComponent<Doorman>();
  Collider* bird = Put("Bird", {0, 50, 0});
  auto* bar = Put("Bar", {});
  bar->isTrigger = true;
  // The bird moves in every pass, far above the player, so the bar is never the only thing that
  // moves.
  auto pass = [&](const Vector3& place, const Vector3& scale) {
    bird->object->SetPosition(bird->object->Position() + Vector3::Up());
    bar->object->SetPosition(place);
    bar->object->SetLocalScale(scale);
    Clock::Turn(Scenes::kFixedStep + 1e-6);
    Scenes::RunFrame();
  };
  for (float length : {1, 8}) {
    bar->SetSize({length, 0.1f, 0.1f});
    for (int i = 0; i < 3; i++) pass({30, 0, 0}, {1, 8, 1});
    EXPECT_EQ(doorman->Take(), "");
    // For a length of 1 the factors go from (1, 8, 1) to (8, 1, 1): the largest stays 8 and only
    // its direction changes. The bar is then 8 long around x = 3, reaches back to -1 and covers
    // the player.
    pass({3, 0, 0}, {8 / length, 1, 1});
    EXPECT_EQ(doorman->Take(), "+Bar ") << length;
    pass({30, 0, 0}, {1, 8, 1});
    EXPECT_EQ(doorman->Take(), "-Bar ") << length;
  }
}

TEST_F(Town, LetsThingsFallOntoTheGround) {
  auto* ground = Put("Ground", {0, -0.5f, 0});
  ground->SetSize({20, 1, 20});
  auto* wall = Put("Wall", {3, 1, 0});
  auto* ball = Put<SphereCollider>("Ball", {0, 10, 0});
  auto* body = ball->object->AddComponent<RigidBody>();
  auto* doorman = ball->object->AddComponent<Doorman>();
  Scenes::Run(1);
  // One second of falling makes 9.81 / 2, about 4.9.
  EXPECT_NEAR(ball->object->Position().y, 10 - 9.81f / 2, 0.2f);
  Scenes::Run(1);
  // The fall of 9.5 takes about 1.4 seconds, so after two the ball rests on the ground at 0 with
  // its radius of 0.5 below its centre.
  EXPECT_NEAR(ball->object->Position().y, 0.5f, 0.02f);
  EXPECT_EQ(doorman->Take(), "bump Ground ");
  Scenes::Run(1);
  EXPECT_EQ(doorman->Take(), "") << "it lies there quietly";
  body->SetVelocity({200, 0, 0});
  wall->SetSize({0.2f, 9, 9});
  Scenes::Run(0.5);
  // At 200 the ball crosses the 0.2 of the wall in a thousandth of a second. It must stop at the
  // near side, 2.9 less its radius.
  EXPECT_NEAR(ball->object->Position().x, 2.4f, 0.02f) << "and does not fly through walls";

  // Two bodies that can move share the push.
  body->SetVelocity({-4, 0, 0});
  auto* other = Put<SphereCollider>("Other", {0, 0.5f, 0});
  other->object->AddComponent<RigidBody>();
  Scenes::Run(0.5);
  // The ball comes from 2.4 and meets the other at 1, after about 0.35 seconds. They are equally
  // heavy and do not bounce, so they go on together at half the speed.
  EXPECT_NEAR(body->Velocity().x, -2, 0.1f);
  EXPECT_NEAR(other->GetComponent<RigidBody>()->Velocity().x, -2, 0.1f);
}

}  // namespace
