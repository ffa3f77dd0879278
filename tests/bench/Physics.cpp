// A town with 5,000 colliders: rays onto the ground, touches from the camera, steps of characters, and the frame in
// which hundreds of them walk.

#include "engine/physics/Physics.h"
#include "engine/physics/BoxCollider.h"
#include "engine/physics/CapsuleCollider.h"
#include "engine/physics/RigidBody.h"
#include "engine/physics/SphereCollider.h"
#include "engine/platform/time/Clock.h"
#include "engine/scene/Scene.h"

#include <benchmark/benchmark.h>

#include <random>

using namespace engine;

namespace {

// The world that all benchmarks of this program share: the ground, 4,500 props and 500 walkers.
// What one benchmark moves stays moved for the next.
class Town {
 public:
  static Town& The() {
    // Built at the first call and never deleted, so no destructor runs at exit, when other static
    // objects may already be gone.
    static Town& town = *new Town;
    return town;
  }

  // Draws x before z, both within 60 of the middle, so every place lies on the ground, which
  // reaches 100 to each side.
  Vector3 Somewhere() {
    std::uniform_real_distribution<float> place(-60, 60);
    return {place(random), 0, place(random)};
  }

  std::mt19937 random{1};
  std::vector<SceneObject*> walkers;

 private:
  Town() {
    Clock::TurnByHand();
    auto* ground = SceneObject::New("Ground")->AddComponent<BoxCollider>();
    ground->SetSize({200, 1, 200});
    // The box is 1 high, so a centre at -0.5 puts its top at height 0, where props and walkers are
    // placed.
    ground->SetCenter({0, -0.5f, 0});
    for (int i = 0; i < 4500; i++) {
      SceneObject* prop = SceneObject::New("Prop");
      prop->SetPosition(Somewhere());
      prop->SetAngles({0, static_cast<float>(random() % 4 * 90), 0});
      // Three of four props are boxes, 1 to 3 wide, and each fourth is a capsule: 3,375 and 1,125.
      if (i % 4) {
        prop->AddComponent<BoxCollider>()->SetSize({1 + static_cast<float>(i % 3), 1, 1});
      } else {
        prop->AddComponent<CapsuleCollider>()->SetHeight(4);
      }
    }
    for (int i = 0; i < 500; i++) {
      SceneObject* walker = SceneObject::New("Walker");
      walker->SetPosition(Somewhere());
      walker->AddComponent<SphereCollider>()->SetRadius(0.2f);
      walker->AddComponent<RigidBody>()->isKinematic = true;
      walkers.push_back(walker);
    }
  }
};

// The ray starts at height 35 and is 40 long, so it reaches 5 below the ground's surface and has
// something to hit everywhere.
void GroundHeight(benchmark::State& state) {
  Town& town = Town::The();
  for (auto _ : state)
    benchmark::DoNotOptimize(Physics::Raycast({town.Somewhere() + Vector3{0, 35, 0}, {0, -1, 0}}, 40));
}
BENCHMARK(GroundHeight);

void Touch(benchmark::State& state) {
  Town& town = Town::The();
  for (auto _ : state) {
    Vector3 eye{-40, 30, -40};
    benchmark::DoNotOptimize(Physics::SphereCast({eye, town.Somewhere() - eye}, 0.1f, 100));
  }
}
BENCHMARK(Touch);

void StepOfACharacter(benchmark::State& state) {
  Town& town = Town::The();
  for (auto _ : state) {
    SceneObject* walker = town.walkers[town.random() % town.walkers.size()];
    Vector3 position = walker->Position();
    Ray way(position + Vector3{0, 1.2f, 0}, walker->Forward());
    // Looks ahead at a height of 1.2 and moves only if nothing is near. The height is taken off
    // again, so that the walker advances by 0.03 and stays on its level.
    if (!Physics::SphereCast(way, 0.4f, 0.1f)) walker->SetPosition(way.At(0.03f) - Vector3{0, 1.2f, 0});
    benchmark::DoNotOptimize(Physics::Raycast({position + Vector3{0, 1.1f, 0}, {0, -1, 0}}, 40));
  }
}
BENCHMARK(StepOfACharacter);

void FixedStepWith500Walkers(benchmark::State& state) {
  Town& town = Town::The();
  for (auto _ : state) {
    for (SceneObject* walker : town.walkers) walker->SetPosition(walker->Position() + Vector3{0.02f, 0, 0.01f});
    // Turns the clock by one fixed step by hand, so the work of a frame does not depend on how
    // long the last one took.
    Clock::Turn(Scenes::kFixedStep);
    Scenes::RunFrame();
  }
}
BENCHMARK(FixedStepWith500Walkers)->Unit(benchmark::kMicrosecond);

void RayWhenAllHasMoved(benchmark::State& state) {
  Town& town = Town::The();
  SceneObject* world = SceneObject::New("World");
  // The list is taken before the loop, because giving a root a parent changes which objects are
  // roots. It includes the new object itself, which must be left out.
  std::vector<SceneObject*> roots = Scenes::Active().Roots();
  for (SceneObject* root : roots) {
    if (root != world) root->SetParent(world);
  }
  float x = 0;
  for (auto _ : state) {
    // x goes 5, 0, 5 and so on, so each ray comes after a real move of everything below this
    // object.
    world->SetPosition({x = 5 - x, 0, 0});
    benchmark::DoNotOptimize(Physics::Raycast({town.Somewhere() + Vector3{0, 35, 0}, {0, -1, 0}}, 40));
  }
}
BENCHMARK(RayWhenAllHasMoved)->Unit(benchmark::kMicrosecond);

}  // namespace

BENCHMARK_MAIN();
