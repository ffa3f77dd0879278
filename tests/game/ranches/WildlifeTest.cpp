/*
 * Plays a town against its servers and checks what wild animals, shellfish and walking creatures
 * do when the player touches them, walks into them or leaves them alone. Most tests land, stand
 * near a thing and set off a collect request by tap, sweep or joystick. The answer, which
 * Misbehave can refuse, delay or replace, then decides whether the thing goes and the player is
 * freed. Things are looked up by number at each step, since a collected one disappears from its
 * manager. The last test sends no request and drives a creature's movement directly.
 */
#include "engine/animation/Animation.h"
#include "game/core/events/WorldEventManager.h"
#include "game/data/town/AnimalData.h"
#include "game/data/town/ShellfishData.h"
#include "game/world/animals/AnimalController.h"
#include "game/world/animals/AnimalManager.h"
#include "game/world/animals/CreatureController.h"
#include "game/world/animals/CreatureManager.h"
#include "game/world/animals/CreatureObject.h"
#include "game/world/finds/ShellfishController.h"
#include "game/world/finds/ShellfishManager.h"
#include "schema/wire/Login.h"
#include "schema/wire/Shellfish.h"
#include "tests/game/ranches/TownWithAnimals.h"

namespace {

class Wildlife : public TownWithAnimals {
 protected:
  // Gives null while no animal with this number is there, so the tests use it to check arrival and
  // removal as well as to reach the controller.
  static std::shared_ptr<AnimalController> Animal(int number) {
    return AnimalManager::Instance().Ctrls.Find({IdentifierType::Animal, number});
  }
  static std::shared_ptr<ShellfishController> Shellfish(int number) {
    return ShellfishManager::Instance().Ctrls.Find({IdentifierType::Shellfish, number});
  }

  // The position is read once, before the model has loaded, so an animal may have walked on from
  // the offset by the time of the tap.
  void GoNear(engine::Ref<ModelHolder> thing, engine::Vector2 offset) {
    StandAt(thing->currentPosition + offset);
    WaitUntil([&] { return thing->IsLoaded(); });
    Pass(1.2);
  }
};

TEST_F(Wildlife, AnAnimalThatIsTouchedIsChasedAwayAndAnotherComes) {
  Land();
  GoNear(Animal(1)->Object, {2, -3});
  constexpr int kOtterDrop = 50001;
  std::int64_t held = Me().GetStuffCount(kOtterDrop);
  // A reference, so the check at the end reads the zoom of that moment, while the copy in before
  // keeps the one from the start.
  const float& zoomRate = GameManager::Scene->CameraController->currentSetting.zoomRate.value;
  float before = zoomRate;

  engine::Vector2 place = Animal(1)->Object->currentPosition;
  // The animal must be under way when it is tapped, so the test waits until it is more than 0.5
  // from where it stood.
  WaitUntil([&] { return engine::Distance(Animal(1)->Object->currentPosition, place) > 0.5f; });

  // After a refusal the animal stays, and the player can try again.
  servers->Misbehave("AnimalCollectReq", {.Result = 1});
  Tap(Animal(1)->Object);
  EXPECT_EQ(Doing(), UIState::KickAnimal);
  Pass(1);
  Picture("kick");
  WaitForAnswer("AnimalCollectReq");
  TakeComplaints();
  // The state and the lock are both awaited, because the second tap needs a free player and a free
  // animal.
  WaitUntil([] { return Doing() == UIState::Normal && !Animal(1)->IsLocked(); });
  Pass(2);

  Tap(Animal(1)->Object);
  // The number counts all requests of the test: the refused one was the first, this is the second.
  WaitForAnswer("AnimalCollectReq", 2);
  EXPECT_EQ(Animal(1)->GetAnimalCurrentState(), E_ANIMAL_STATE::DISAPPEAR);
  Picture("kick-flight");
  WaitUntil([] { return !Animal(1); }, 2);
  EXPECT_TRUE(Animal(4)) << "the heron, which came while all other slots were taken";
  EXPECT_EQ(Me().GetStuffCount(kOtterDrop), held + 1);
  EXPECT_EQ(Doing(), UIState::Normal);
  EXPECT_NEAR(zoomRate, before, 0.01);

  EXPECT_FALSE(Animal(3));
  // Animal 3 is missing before this day passes and present after it, so its coming depends on the
  // clock.
  Skip(24 * 3600);
  EXPECT_TRUE(Animal(3));
}

TEST_F(Wildlife, AnimalsWaitForTheirTimeAndKeepTheirSlotsWhileHidden) {
  Land(R"({"Town": {"AnimalList": {"AnimalNo=2": {"CreatedAt": "now+00:10:00"}}}})");
  ASSERT_TRUE(Animal(1));
  EXPECT_FALSE(Animal(2));
  std::int32_t slot = Animal(1)->Data->SlotID;

  UIManager::Instance().ChangeState(std::make_shared<UIStateBase>(UIState::LemurGame));
  AnimalManager::Instance().HideAll();
  // Animal 2 is due after 10 minutes, so these 11 make it due while everything is hidden. It must
  // not show up before UnhideAll.
  Skip(11 * 60);
  EXPECT_EQ(AnimalManager::Instance().Ctrls.Count(), 0);
  AnimalManager::Instance().UnhideAll();
  ASSERT_TRUE(Animal(1) && Animal(2));
  // Animal 2 became due while animal 1 was out of sight, and still must not have been given its
  // slot.
  EXPECT_EQ(Animal(1)->Data->SlotID, slot);
  EXPECT_NE(Animal(2)->Data->SlotID, slot);
}

TEST_F(Wildlife, AShellfishIsDugUpAndARefusalFreesThePlayer) {
  constexpr int kClam = 56011;
  Land();
  GoNear(Shellfish(1)->Object, {0, 2});

  servers->Misbehave("ShellfishCollectReq", {.Result = static_cast<int>(Kivra::ShellfishResult::BadAvatarLevel)});
  Tap(Shellfish(1)->Object);
  Pass(1);
  Picture("shellfish");
  Sweep("WildShellfishGather", {Shellfish(1)->Object});
  WaitForAnswer("ShellfishCollectReq");
  EXPECT_EQ(Doing(), UIState::Normal);
  EXPECT_FALSE(Shellfish(1)->IsLocked());

  // The refusal was used up by the first request, so the same steps now succeed.
  GoNear(Shellfish(1)->Object, {0, 2});
  Tap(Shellfish(1)->Object);
  Sweep("WildShellfishGather", {Shellfish(1)->Object});
  WaitUntil([] { return Player().GetCurrentCharacterState() == E_CHARACTER_STATE::PICK_UP; });
  Pass(0.5);
  Picture("shellfish-dig");
  // While the player digs, the shellfish is still there. It is gone once the state is back to
  // Normal.
  EXPECT_TRUE(Shellfish(1));
  WaitUntil([] { return Doing() == UIState::Normal; });
  EXPECT_EQ(InBarn(kClam), 1);
  EXPECT_FALSE(Shellfish(1) || Shellfish(3));
  Skip(21 * 60);
  ASSERT_TRUE(Shellfish(3));

  // An error in place of the answer also frees the player.
  servers->Misbehave("ShellfishCollectReq", {.Instead = std::make_shared<Kivra::ErrorAck>()});
  GoNear(Shellfish(3)->Object, {0, 2});
  Tap(Shellfish(3)->Object);
  Sweep("WildShellfishGather", {Shellfish(3)->Object});
  // The third request of the test, after the refused one and the successful one.
  WaitForAnswer("ShellfishCollectReq", 3);
  WaitUntil([] { return Doing() == UIState::Normal && !Shellfish(3)->IsLocked(); });
  TakeComplaints();
}

TEST_F(Wildlife, WhoIsCalledAwayFromDiggingHoldsNoHoeAfterwards) {
  Land();
  GoNear(Shellfish(1)->Object, {0, 2});
  Tap(Shellfish(1)->Object);
  Sweep("WildShellfishGather", {Shellfish(1)->Object});
  WaitUntil([] { return Player().GetCurrentCharacterState() == E_CHARACTER_STATE::PICK_UP; });
  // Leaves the digging halfway, which must also put the tool away and not just end the movement.
  UIManager::Instance().ChangeToBasicState();
  WaitUntil([] { return Player().GetCurrentCharacterState() == E_CHARACTER_STATE::IDLE; });
  EXPECT_FALSE(Player().GetEquippedTool());
}

TEST_F(Wildlife, ALateShellfishCallsNobodyAwayFromAWindow) {
  Land();
  GoNear(Shellfish(1)->Object, {0, 2});
  servers->Misbehave("ShellfishCollectReq", {.Delay = 8});
  WalkInto(Shellfish(1)->GetSceneObject());
  UIManager::Instance().ChangeToBasicState();
  // Walks away before the answer is there, so that a player who is pulled back to the shellfish
  // would show in the position.
  StandAt({0, -20});
  Touch("Friend");
  // As long as the delay of the answer, which was asked for before the player moved away. The
  // shellfish must go, but the player must stay at exactly (0, -20).
  Pass(8);
  EXPECT_FALSE(Shellfish(1));
  EXPECT_EQ(Player().currentPosition, engine::Vector2(0, -20));
}

TEST_F(Wildlife, ShellfishAreLockedBelowTheLevelOfWhatTheyGive) {
  Land(R"({"Player": {"AvatarLevel": {"Level": 4}}})");
  GoNear(Shellfish(1)->Object, {0, 2});
  Picture("shellfish-locked");
  // The point above the shellfish is computed once, but the effects are searched at each call. The
  // distance limit of 0.5 leaves out lock icons that hang over other shellfish.
  auto isLocked = [above = Shellfish(1)->GetSceneObject()->Position() + engine::Vector3::Up()] {
    return std::ranges::any_of(GameManager::Scene->FXGroup->Children(), [&](engine::SceneObject* effect) {
      return effect->Name().starts_with("ICON_3D_LockA01") && engine::Distance(effect->Position(), above) < 0.5f;
    });
  };
  EXPECT_TRUE(isLocked());
  WalkInto(Shellfish(1)->GetSceneObject());
  EXPECT_TRUE(IsWritten("That opens at a higher level."));
  EXPECT_TRUE(Shellfish(1));
  // The level is set before the event is sent, so whoever handles the event already reads 5.
  Me().Level = 5;
  WorldEventManager::Instance().SendEvent(E_WORLD_EVENT::PLAYER_LEVEL_UP, {std::int16_t{5}});
  Pass(0.5);
  EXPECT_FALSE(isLocked());
}

TEST_F(Wildlife, WalkingIntoThemByJoystickDoesTheSame) {
  Land();
  GoNear(Shellfish(2)->Object, {0, 2});
  WalkInto(Shellfish(2)->GetSceneObject());
  WaitUntil([] { return !Shellfish(2); });
  EXPECT_EQ(servers->CountOf("ShellfishCollectReq"), 1);

  GoNear(Animal(1)->Object, {2, -3});
  Animal(1)->UpdateIdleStateForce();
  servers->Misbehave("AnimalCollectReq", {.Result = 1});
  WalkInto(Animal(1)->AnimalObject());
  WaitForAnswer("AnimalCollectReq");
  TakeComplaints();
  GoNear(Animal(1)->Object, {2, -3});
  WalkInto(Animal(1)->AnimalObject());
  Pass(5);
  EXPECT_EQ(servers->CountOf("AnimalCollectReq"), 1) << "the second walk into it does nothing";
  // WalkInto itself sets this state, so finding it unchanged shows that the second walk did not
  // start a chase.
  EXPECT_EQ(Doing(), UIState::Joystick);
}

TEST_F(Wildlife, ACreatureRunsWhileTheWayIsLongAndTellsOnceThatItHasStopped) {
  using Gait = CreatureObject::InternalAnimState;
  Land();
  auto fox = CreatureManager::Instance().New();
  fox->Spawn(0, "Wild_Fox", "Fox", true, {-20, 9});
  ASSERT_TRUE(fox->Object);
  CreatureObject& body = *fox->Object;
  fox->SetAnimIdle("idle01", true);
  fox->SetAnimWalk("walk01", 1);
  // The last number, 2, is the distance to the stop at which the check below expects running to
  // turn into walking.
  fox->SetAnimRun("runaway02", 3, 4, 2);
  int stops = 0;
  // Makes a new callback for each movement. All of them raise the same counter, so stops tells how
  // many movements have reported their end.
  auto count = [&] { return GOAction<>::New(body.object)->OnLive([&] { stops++; }); };

  fox->MoveTo(-10, 9, count());
  WaitUntil([&] { return body.animState == Gait::Run; });
  WaitUntil([&] { return body.animState == Gait::Walk; });
  EXPECT_NEAR(body.DistanceToStop(), 2, 0.3);
  WaitUntil([&] { return stops > 0; });
  // Leaves time for a wrong second call before the counter is compared.
  Pass(1);
  EXPECT_EQ(stops, 1);
  EXPECT_TRUE(body.GetComponent<engine::Animation>()->IsPlaying("idle01"));

  // The path ends at x = -14, but the 1 lets the creature stop that much earlier, at about -13.
  body.MovePath({{-10, 9, 0}, {-12, 9, 0}, {-14, 9, 0}}, 1, count());
  WaitUntil([&] { return stops == 2; });
  EXPECT_NEAR(body.currentPosition.x, -13, 0.15);

  // When a new path replaces an unfinished one, the callback of the old one is called. After an arrival, a new path
  // does not call it again.
  body.PreparePathMove();
  fox->MoveTo(-20, 9, count());
  Pass(0.5);
  fox->MoveTo(-10, 8, count());
  // The counter goes from 2 to 3 within the second MoveTo, for the path it cuts short, and to 4 on
  // arrival.
  EXPECT_EQ(stops, 3);
  WaitUntil([&] { return stops == 4; });
  EXPECT_LT(engine::Distance(body.currentPosition, {-10, 8}), 0.6f);
  fox->MoveTo(-12, 8, nullptr);
  Pass(4);
  EXPECT_EQ(stops, 4);
}

}  // namespace
