/*
 * Puts a warp, a door and an elevator point into a simulated scene and checks how each answers to
 * walkers and to time. No marker is given a position, so a walker touches one by being set to the
 * origin and leaves it by going back to kFarAway. Scenes::Run lets the time pass, and its seconds
 * add up within a test.
 */
#include "engine/animation/Animation.h"
#include "engine/physics/BoxCollider.h"
#include "engine/physics/RigidBody.h"
#include "engine/scene/Scene.h"
#include "game/characters/displays/Lantern.h"
#include "game/world/markers/Door.h"
#include "game/world/markers/ElevatorPoint.h"
#include "game/world/markers/Warp.h"
#include "game/world/traits/TraitTouchable.h"
#include "tests/support/EngineTest.h"

#include <gmock/gmock.h>

namespace {

using engine::SceneObject;
using MarkersTest = engine::EngineTest;

constexpr engine::Vector3 kFarAway(9, 0, 0);

SceneObject* NewWalker(const char* tag, SceneObject* parent = nullptr) {
  SceneObject* walker = SceneObject::New("Walker", parent);
  walker->SetTag(tag);
  walker->SetPosition(kFarAway);
  walker->AddComponent<engine::BoxCollider>();
  // The tests place the walker by hand, so physics must not push it about.
  walker->AddComponent<engine::RigidBody>()->isKinematic = true;
  if (!parent) walker->AddComponent<TraitTouchable>();
  return walker;
}

TEST_F(MarkersTest, OnlyThePlayerLeavesByTheExitAndNotInTheFirstSecond) {
  auto* warp = SceneObject::New("Exit")->AddComponent<Warp>();
  // Returns whether the walker triggers the exit. The exit then logs an error, because there is no room to leave.
  auto leavesWith = [this](SceneObject* walker) {
    walker->SetPosition({});
    engine::Scenes::Run(0.1);
    walker->SetPosition(kFarAway);
    engine::Scenes::Run(0.1);
    return !TakeComplaints().empty();
  };
  SceneObject* player = NewWalker("Player");
  SceneObject* lantern = NewWalker("", player);
  lantern->AddComponent<Lantern>();
  EXPECT_FALSE(leavesWith(player));
  // With the 0.2 seconds of the first try this makes 1.2, so the refusals that follow are not due
  // to the exit being new.
  engine::Scenes::Run(1);
  EXPECT_FALSE(leavesWith(NewWalker("")));
  EXPECT_FALSE(leavesWith(lantern));
  EXPECT_TRUE(leavesWith(player));
  // The same player has just left by this exit, so only the floor can account for the refusal.
  warp->floor = 1;
  EXPECT_FALSE(leavesWith(player));
}

TEST_F(MarkersTest, ADoorSwingsOpenTellsOfItOnceAndShuts) {
  auto* door = SceneObject::New("Door")->AddComponent<Door>();
  int told = 0;
  door->OpenTheDoor([&told] { ++told; });
  const struct {
    double seconds;
    float open;
    int told;
  } steps[] = {{0.45, 0, 0}, {0.6, 90, 0}, {0.85, 90, 0}, {0.7, 0, 1}};
  // The runs end at 0.45, 1.05, 1.9 and 2.6 seconds: still shut, open, still open, shut again. The
  // callback has come only by the last one, not when the door stands open.
  for (auto& step : steps) {
    engine::Scenes::Run(step.seconds);
    EXPECT_NEAR(Angle(door->object->LocalRotation(), engine::Quaternion::FromAngles({0, -step.open, 0})), 0, 0.1);
    EXPECT_EQ(told, step.told);
  }
}

TEST_F(MarkersTest, AnElevatorFinishesOpeningBeforeItCloses) {
  auto* doors = SceneObject::New("Elevator")->AddComponent<engine::Animation>();
  for (auto* name : {"open", "close"})
    doors->AddClip(engine::AnimationClip::Read("<animation length='1'/>", name), name);
  SceneObject::New("Point", doors->object)->AddComponent<ElevatorPoint>();
  SceneObject* player = NewWalker("Player");
  engine::Scenes::Run(1.5);
  player->SetPosition({});
  engine::Scenes::Run(0.2);
  player->SetPosition(kFarAway);
  engine::Scenes::Run(0.5);
  // The player came 0.7 seconds ago and left after 0.2, so the one-second opening clip is still
  // under way. At 1.3 seconds it is over and closing may begin.
  EXPECT_TRUE(doors->IsPlaying("open"));
  engine::Scenes::Run(0.6);
  EXPECT_TRUE(doors->IsPlaying("close"));
}

}  // namespace
