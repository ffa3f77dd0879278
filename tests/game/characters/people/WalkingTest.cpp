/*
 * Plays a town through the engine's own clock and checks how the player and other characters get
 * from place to place. The tests begin with Enter or Arrive, set a move going by a tap, a script
 * call or a direct call on the character, let time pass, and then compare state, position and
 * callbacks; the clip name test at the end needs no town. Offsets given to Ground, Cell and
 * DistanceTo count from middle, and a position's y is the world's z. Since moves take time, a
 * check means something only after the right Pass or WaitFor call.
 */
#include "engine/animation/Animation.h"
#include "engine/math/Random.h"
#include "engine/platform/time/Clock.h"
#include "engine/render/camera/Camera.h"
#include "game/characters/CharacterHelper.h"
#include "game/characters/looks/EquipmentResource.h"
#include "game/characters/states/ActionStates.h"
#include "game/characters/states/BasicStates.h"
#include "game/core/events/EventArgs.h"
#include "game/core/events/WorldEventManager.h"
#include "game/data/WarpContext.h"
#include "game/data/town/AgentLocation.h"
#include "game/ui/framework/UIManager.h"
#include "game/world/buildings/BuildingManager.h"
#include "game/world/buildings/HouseController.h"
#include "game/world/paths/MoveTargets.h"
#include "game/world/paths/TargetPos.h"
#include "schema/design/Npc.h"
#include "tests/game/characters/people/PeopleInTown.h"

using Walking = PeopleInTown;

// The order is the point here: riding, stepping off, and only then the request that tells the
// server the town is loaded. The count of 0 while getting off would catch a request sent too
// early.
TEST_F(Walking, ThePlayerComesByFerryAndOnlyThenHasArrived) {
  Enter();
  ASSERT_EQ(Player().GetCurrentCharacterState(), State::TRAIN_RUN);
  EXPECT_TRUE(Player().onRiding);
  Pass(0.5);
  Picture("ferry");
  CharacterHelper::ExpressEmotion(&Player(), E_EMOTION_STATE::FRUSTRATION, {}, false);  // as for a late answer
  WaitForState(Player(), State::TRAIN_GET_OFF);
  EXPECT_EQ(servers->CountOf("TownLoadFinishedReq"), 0);
  // Kept because the walk ashore is measured from it: the player must end between 6.5 and 7.5
  // further along y.
  engine::Vector2 deck = Player().currentPosition;
  AvatarManager::Instance().ReleaseAllProps({});  // as when the owner of the town moves a decoration

  WaitForAnswer("TownLoadFinishedReq");
  EXPECT_EQ(Player().GetCurrentCharacterState(), State::IDLE);
  EXPECT_NEAR(Player().currentPosition.y - deck.y, 7, 0.5);
  EXPECT_EQ(Player().object->Parent(), GameManager::Scene->CharacterGroup.Get());
  EXPECT_TRUE(Player().TryGetEquippedResourceBySocket(EquipmentSocket::UpperBody));
  EXPECT_FALSE(Player().partsDefault);

  Pass(2);
  Picture("arrived");
  GridPos ahead(Player().currentPosition + engine::Vector2{0, 3});
  Tap(ahead);
  // Gives the tap time to become a move, or the wait for rest could be met by a player who has not
  // set off yet.
  Pass(0.2);
  WaitForRest(Player());
  EXPECT_EQ(Player().CurrentGridPos(), ahead);
}

TEST_F(Walking, ATapSendsThePlayerRoundWhatIsInTheWay) {
  Arrive();
  // Bars row 1 from column -2 to 2, so the straight line from the middle to (0, 3) is closed and
  // only a detour gets there.
  Block(-2, 1, 2, 1);
  Tap(Cell(0, 3));
  WaitForState(Player(), State::RUN);
  EXPECT_TRUE(UIManager::Instance().IsInTouchMove());
  Picture("running");
  // The condition is tested again and again while time passes, so the expectation in it holds for
  // the whole way and not just for its end. Only columns -1 to 1 count as a trespass; the outer
  // cells at -2 and 2 are left out, so cutting a corner is allowed.
  WaitUntil([&] {
    GridPos cell = Player().CurrentGridPos();
    EXPECT_FALSE(cell.gridY == Cell(0, 1).gridY && std::abs(cell.gridX - Cell(0, 1).gridX) < 2);
    return Player().IsArrived(false);
  });
  EXPECT_LT(DistanceTo(Player(), 0, 3), 0.3);
  EXPECT_FALSE(UIManager::Instance().IsInTouchMove());
  // The object's own position is compared separately from currentPosition, after a further half
  // second.
  Pass(0.5);
  EXPECT_LT(engine::Distance(Player().object->Position(), Ground(0, 3)), 0.3);
  EXPECT_EQ(Player().GetAnimState(), CharacterAnimState::Idle);

  // A drag moves the camera, but not the player.
  engine::Vector2 before = Player().currentPosition;
  Drag(Cell(2, 3), Cell(-1, 3));
  Pass(1);
  EXPECT_EQ(Player().currentPosition, before);
  EXPECT_TRUE(Player().IsCameraDragging());
  // The drag still counts after one second and no longer after eight, without any call to end it.
  Pass(7);
  EXPECT_FALSE(Player().IsCameraDragging());
}

TEST_F(Walking, ThePlayerRunsRoundTheHouseAndIsThereAgainNextTime) {
  Arrive();
  engine::Bounds house;
  SceneObject* model = BuildingManager::Instance().FindHouse()->GetSceneObject();
  // Stands the player near the house for three seconds before its bounds are asked for. Start and
  // goal are both worked out from them, so the test stops if there are none.
  Player().WarpTo({model->Position().x, model->Position().z - 6});
  Pass(3);
  ASSERT_TRUE(GOHelper::GetBounds(model, house));
  // Start and goal share the same x, one unit outside opposite sides, so the house lies right
  // between them. With a depth of 8 around z 0 the player starts at -5 and the goal lies at 5.
  Player().WarpTo({house.center.x, house.center.z - house.Size().z / 2 - 1});
  // This is the goal of the run, and later also the place where the player must be found after
  // signing in again.
  GridPos before(engine::Vector2{house.center.x, house.center.z + house.Size().z / 2 + 1});
  GameManager::Scene->CameraController->SetLookAtTarget(MathFunctions::GetWorldPhysicPosByGridPos(before, 0));
  Pass(3);

  // Mileage keeps adding up, so only its growth counts. It must exceed the straight distance by
  // more than 1.5, which a run through the walls would not.
  float mileage = Player().mileage, straight = before.gridY - Player().currentPosition.y;
  Tap(before);
  Pass(1);
  Picture("round-the-house");
  WaitForRest(Player());
  EXPECT_EQ(Player().CurrentGridPos(), before);
  EXPECT_GT(Player().mileage - mileage, straight + 1.5f);

  SignInAgain();
  EXPECT_FALSE(Player().onRiding);
  EXPECT_EQ(Player().CurrentGridPos(), before);
}

// FastMove belongs to the single move it was given to. The second MoveTo comes while the first is
// still under way and passes no options, so the mode must be gone although the player is still
// moving.
TEST_F(Walking, HasteEndsWithTheErrand) {
  Arrive();
  Player().MoveTo(Ground(0, 6), 0, Core::Action<>(), Core::Action<>(), ReleasePropOptions::None,
                  MoveToOptions::FastMove);
  Pass(0.5);
  EXPECT_TRUE(Player().FastMoveMode);
  Player().MoveTo(Ground(3, 3));
  Pass(0.5);
  EXPECT_TRUE(Player().IsMoving());
  EXPECT_FALSE(Player().FastMoveMode);
}

TEST_F(Walking, NoWayThroughTheVillageEndsAtAWall) {
  situation = "Village";
  Enter(R"({"Operators": {"Visitors": 0}})");
  WaitForAnswer("TownLoadFinishedReq");
  Pass(1);
  // Counts finished walks only: a goal that is not walkable is drawn again without using up one of
  // the 40. Each walk starts where the last one ended.
  for (int walks = 0; walks < 40;) {
    GridPos goal(engine::RandomRange(-14, 15), engine::RandomRange(-20, 0));
    if (!GridSystem::Instance().IsWalkable(true, goal.gridX, goal.gridY)) continue;
    engine::Vector2 start = Player().currentPosition;
    bool isStuck = false;
    // The second callback is the one for a canceled move, so it fires if the player gets caught on
    // the way. The goal was checked to be walkable, which makes any cancel a failure.
    Player().MoveTo(MathFunctions::GetWorldPhysicPosByGridPos(goal, 0), 0, nullptr, [&] { isStuck = true; });
    WaitForRest(Player());
    EXPECT_FALSE(isStuck) << "from " << start.x << "," << start.y << " to " << goal.gridX << "," << goal.gridY << " at "
                          << Player().currentPosition.x << "," << Player().currentPosition.y;
    ++walks;
  }
}

TEST_F(Walking, ATapOnTheLakeMakesRingsAndNoWalk) {
  Enter();
  WaitForAnswer("TownLoadFinishedReq");
  Pass(5);
  Me().Level = 0;
  engine::Vector2 pier = Player().currentPosition;
  // The lake is reached through the camera: a world point 5 to the side of the pier and 6 before
  // it is turned into a screen point for the tap.
  Tap(GameManager::Scene->MainCamera()->WorldToScreen({pier.x - 5, 0, pier.y - 6}).XY());
  WaitForState(Player(), State::PLAY_ANIM);
  EXPECT_EQ(Player().currentPosition, pier);
  Pass(0.1);
  EXPECT_TRUE(Player().FindClip("notallowed01")->enabled);
  WaitForState(Player(), State::IDLE);

  // Nothing is expected afterwards; the call passes if it copes with a target that has no cell.
  Player().DoFishing(nullptr, {5000, 0, 5000});  // a place outside the town's grid
}

TEST_F(Walking, AToolsClipsComeWithItAndGoWhenTheyHaveStopped) {
  Arrive();
  constexpr int kRod = 21015;
  // Counted before the rod is equipped, to tell the clips that came with it from those the player
  // had.
  std::size_t own = Player().humanAnim->States().size();
  CharacterHelper::EquipEquipment(&Player(), kRod, false);
  auto rod = Player().GetEquippedTool();
  ASSERT_TRUE(rod && !rod->AnimClipNames.empty());
  auto [key, name] = *rod->AnimClipNames.begin();
  // Keys may carry a prefix that ends in "@", and only the rest is asked for: "m_kite@run01" would
  // give "run01". Without an "@", find returns npos, which wraps to 0 when 1 is added, so the
  // whole key is used.
  EXPECT_GT(Player().ChangeCharacterAnimation(key.substr(key.find('@') + 1), true), 0);
  EXPECT_TRUE(Player().humanAnim->IsPlaying(name));

  CharacterHelper::UnequipTool(&Player(), false);
  // Exactly one state is left over, for the rod's clip that is still playing. It goes once walk01
  // has taken its place and half a second has passed.
  EXPECT_EQ(Player().humanAnim->States().size(), own + 1);
  Player().ChangeCharacterAnimation("walk01");
  Pass(0.5);
  EXPECT_EQ(Player().humanAnim->States().size(), own);
}

TEST_F(Walking, EachMoveEndsWithOneOfItsTwoActions) {
  Arrive();
  // Turns the clock by 0.3 seconds before each short step, so twenty frames cover about six
  // seconds in coarse jumps.
  auto playSlowly = [&] {
    for (int frames = 0; frames < 20; ++frames) engine::Clock::Turn(0.3), Pass(0.01);
  };
  // Distances are along x from the middle, with the goal at 4. Stopping 1.5 short ends at 2.5,
  // while a stop distance of 4.5 is met at once and ends at 0. A tolerance of 0 means that the
  // player must not move at all, or must stay exactly where the warp put it. What happens
  // meanwhile runs right after MoveTo, so cases that let no time pass first strike before the way
  // is found.
  const struct {
    const char* what;
    float stopDistance;
    std::function<void()> meanwhile;
    std::string outcome;
    float endsAtX, within;
  } cases[] = {
      {"undisturbed", 0, [] {}, "reached", 4, 0.05f},
      {"stopping short", 1.5f, [] {}, "reached", 2.5f, 0.3f},
      {"stopping short in slow frames", 1.5f, playSlowly, "reached", 2.5f, 0.05f},
      {"near enough already", 4.5f, [] {}, "reached", 0, 0},
      {"stopped before the way is found", 0, [] { Player().StopPathMove(false); }, "canceled", 0, 0},
      {"warped before the way is found", 0, [&] { Player().WarpTo(middle + engine::Vector2{-1, 0}); }, "canceled", -1,
       0},
      {"replaced by a move that needs no way", 0, [&] { Player().MoveTo(Ground(1, 0), 2, nullptr, nullptr, {}, {}); },
       "canceled", 0, 0},
      {"replaced on the way", 0, [&] { Pass(0.4), Player().MoveTo(Ground(-2, 0)); }, "canceled", -2, 0.05f},
      {"blocked by what the paths do not know", 0, [&] { PutUpWall(2); }, "canceled", 1.2f, 0.4f},
      {"blocked by what was loaded on the way", 0, [&] { Pass(0.2), Block(2, -3, 2, 3); }, "reached", 4, 0.05f},
  };
  for (auto& c : cases) {
    SCOPED_TRACE(c.what);
    Player().WarpTo(middle);
    // Both callbacks append to this string, so one called twice, or both called, gives something
    // like "reachedcanceled" and fails just as a missing call does.
    std::string outcome;
    Player().MoveTo(Ground(4, 0), c.stopDistance, [&] { outcome += "reached"; }, [&] { outcome += "canceled"; });
    c.meanwhile();
    Pass(5);
    EXPECT_EQ(outcome, c.outcome);
    EXPECT_LE(DistanceTo(Player(), c.endsAtX, 0), c.within);
    EXPECT_TRUE(Player().IsArrived(false));
    EXPECT_EQ(Player().moveType, CharacterBase::MoveType::UserControlled);
  }
}

TEST_F(Walking, ALongFrameThrowsNobodyBackFromAWall) {
  Arrive();
  PutUpWall(2);
  Player().WarpTo(middle + engine::Vector2{1.2f, 0});
  // Three ordinary frames press the player against the wall, then one of 0.3 seconds follows. The
  // target is set anew one unit ahead of the current position each time, so the push never ends.
  for (double pause : {0.0, 0.0, 0.0, 0.3}) {
    Player().UpdateTargetPosition(Player().currentPosition + engine::Vector2{1, 0});
    engine::Clock::Turn(pause);
    Pass(0.01);
  }
  EXPECT_LT(DistanceTo(Player(), 1.2f, 0), 0.3);
}

TEST_F(Walking, APlaceFarFromAllGroundIsRefusedAndOneThatIsWalledInIsApproached) {
  Arrive();
  bool canceled = false;
  // The goal at x 2000 must be turned down by the canceled callback, without a single step; the
  // other callback fails the test outright.
  Player().MoveAndTurnToward({2000, 0, 0}, 0, 90, false, [] { ADD_FAILURE(); }, [&] { canceled = true; });
  Pass(1);
  EXPECT_TRUE(canceled);
  EXPECT_EQ(Player().currentPosition, middle);

  // Four lines close a ring over columns 2 to 5 and rows -2 to 2. The tapped cell (3, 0) is free
  // but cannot be reached from outside, so the player stops before the near wall, at about 1.5.
  Block(2, -2, 5, -2), Block(2, 2, 5, 2), Block(2, -2, 2, 2), Block(5, -2, 5, 2);
  Tap(Cell(3, 0));
  Pass(3);
  EXPECT_LT(DistanceTo(Player(), 1.5f, 0), 0.5);
}

TEST_F(Walking, WhoIsNotSeenSkipsTheWayIntoThePicture) {
  Arrive();
  CharacterBase& other = *Welcome(21, 0, 0)->Character;
  // Lies 60 units against the camera's view, so the path begins out of the picture and ends in the
  // middle of it.
  engine::Vector3 behind = Ground(0, 0) - GameManager::Scene->MainCamera()->object->Forward() * 60;
  other.Path = {{behind.x, behind.z}, {behind.x + 1, behind.z}, {behind.x + 9, behind.z}, {middle.x, middle.y}};
  other.traitVisible = nullptr;
  ASSERT_TRUE(other.CanWarpAlongPath());
  other.WarpAlongPath();
  // The skip lands at 5, halfway along the leg from 1 to 9 and thus between two path points.
  EXPECT_NEAR(other.currentPosition.x, behind.x + 5, 0.01);
  // Put back by hand so that the second call has something to change; the path has already been
  // used for one skip, and the character must stay.
  other.SetPosition(middle);
  other.WarpAlongPath();
  EXPECT_EQ(other.currentPosition, middle) << "once a way";
}

TEST_F(Walking, ScriptsSendTurnAndWarpThePlayer) {
  Arrive();
  auto& avatars = AvatarManager::Instance();
  bool isThere = false;
  avatars.SetPlayerMoveTo(false, Reactive::TargetGrid(Cell(5, 5)), [&] { isThere = true; });
  // A scripted move with false as its first argument must get there without the RUN state, so this
  // is checked all along the way.
  WaitUntil([&] {
    EXPECT_NE(Player().GetCurrentCharacterState(), State::RUN);
    return isThere;
  });
  Reactive::TargetDirection west("");
  west.direction = "West";
  avatars.SetPlayerLookAt(true, west);
  Pass(2);
  // West is the side where x grows: 90 is also the angle at which the player faces a seller
  // standing at x + 1.
  EXPECT_NEAR(Player().currentAngle, 90, 1);
  avatars.SetPlayerWarpTo(Reactive::TargetGrid(Cell(-2, 1)));
  // A room is no supported target. The call leaves one complaint and the player stays on the cell
  // of the warp before it.
  avatars.SetPlayerWarpTo(Reactive::TargetRoom());
  EXPECT_EQ(TakeComplaints(), std::vector<std::string>{"Not implemented!"});
  EXPECT_EQ(Player().CurrentGridPos(), Cell(-2, 1));
}

TEST_F(Walking, ThePlayerStartsWhereTheSceneCallsFor) {
  Arrive();
  Block(3, 3, 3, 3);
  auto wish = [&](float x, float y) {
    Me().SpawnLoc = std::make_shared<AgentLocation>();
    Me().SpawnLoc->targetPos = std::make_shared<Reactive::TargetPos>(middle.x + x, middle.y + y);
  };
  // The player starts each case 1 to the right of the middle, so x stays 1 unless a wish is
  // granted. The wish for (2, 2) moves it to 2, but the one for (3, 3) meets the blocked cell and
  // falls back to arriving by train. The wish must be used up in either case.
  const struct {
    const char* what;
    std::function<void()> prepare;
    bool active, onTrain;
    float x;
  } cases[] = {
      {"without a wish", [] {}, true, true, 1},
      {"on a free cell", [&] { wish(2, 2); }, true, false, 2},
      {"on a blocked cell", [&] { wish(3, 3); }, true, true, 1},
      {"where the player was", [] { Me().PositionChanged = true; }, true, false, 1},
      {"in another room",
       [] { Me().PositionChanged = true, Me().Position.interiorID = {IdentifierType::HouseInterior, 1}; }, false, false,
       1},
      {"only passing through", [] { Me().WarpCtx = std::make_shared<WarpToTakeTrainContext>(); }, false, false, 1},
  };
  for (auto& c : cases) {
    SCOPED_TRACE(c.what);
    Me().Reposition(false, false, {}, middle.x + 1, middle.y, 0);
    c.prepare();
    bool active = false, onTrain = false, onBalloon = false;
    Player().UpdatePositionDataAtBeginningScene(Me(), SceneChangedEventArgs(SceneType::Town), active, onTrain,
                                                onBalloon);
    EXPECT_EQ(active, c.active);
    EXPECT_EQ(onTrain, c.onTrain);
    EXPECT_EQ(Me().Position.x, middle.x + c.x);
    EXPECT_FALSE(Me().SpawnLoc);
  }
}

TEST_F(Walking, AnInterruptedManualMoveDoesNotSilenceTheNextOne) {
  Arrive();
  Player().ManualSyncMoveTo(Ground(4, 0), 0, nullptr);
  Pass(0.3);
  EXPECT_TRUE(Player().IsManualSyncMoveMode());
  // The ordinary move replaces the manual one in mid-way, and the mode must be off at once, before
  // any time passes.
  Player().MoveTo(Ground(-2, 0));
  EXPECT_FALSE(Player().IsManualSyncMoveMode());
}

TEST_F(Walking, ATurnTellsWhetherItWasFinished) {
  Arrive();
  std::string outcome;
  // Both callbacks write to the same string, so "donecut" shows that the first turn finished, the
  // second was broken off by StopMove, and neither reported twice.
  auto turn = [&](float angle) { Player().TurnTo(angle, [&] { outcome += "done"; }, [&] { outcome += "cut"; }); };
  turn(200);
  Pass(1.5);
  EXPECT_NEAR(Player().object->Angles().y, 200, 1);
  turn(20);
  Pass(0.1);
  EXPECT_EQ(Player().GetAnimState(), CharacterAnimState::Walk);
  Player().StopMove(false);
  EXPECT_EQ(outcome, "donecut");
}

TEST_F(Walking, OthersKeepTheirDistance) {
  Arrive();
  CharacterBase& other = *Welcome(21, 4, 0)->Character;
  other.Follow(Player().object);
  // FOLLOW is awaited first, since the other character may be idle before it sets off and the wait
  // for IDLE would then end too soon. It comes from x 4 and stops 1.8 from the player.
  WaitForState(other, State::FOLLOW);
  WaitForState(other, State::IDLE);
  EXPECT_LT(DistanceTo(other, 1.8f, 0), 0.01);

  other.StandInPlace();
  WaitForState(other, State::IDLE_LOOK_AT);
  Player().WarpTo(middle + engine::Vector2{1.8f, 1});
  Pass(2);
  // The remainder folds a full circle, so 359.5 counts as -0.5 and is as good as 0.
  EXPECT_NEAR(std::remainder(other.currentAngle, 360.f), 0, 1);

  other.followTarget = nullptr;
  // The player stands at (1.8, 1) and the other at (1.8, 0), only 1 apart. Backing off in a
  // straight line to a distance of 3 ends at (1.8, -2). The follow target is cleared beforehand
  // because it would call for the opposite.
  other.ChangeState(std::make_shared<CharacterStateStepAway>(&Player(), 3, 4));
  WaitForState(other, State::IDLE);
  EXPECT_LT(DistanceTo(other, 1.8f, -2), 0.01);
}

TEST_F(Walking, WaypointsAreWalkedToTheLast) {
  Arrive();
  Player().waypointPlayMode = CharacterBase::WaypointPlayMode::Once;
  Player().SetWaypointMoveType({{middle.x, middle.y}, {middle.x + 3, middle.y}, {middle.x + 3, middle.y + 3}}, 0.5f);
  Pass(2);
  EXPECT_FALSE(Player().IsArrived(true));
  EXPECT_LT(DistanceTo(Player(), 3, 0), 1.2);
  Pass(5);
  EXPECT_LE(DistanceTo(Player(), 3, 3), 0.5);
  EXPECT_TRUE(Player().IsArrived(true));

  // Sets the timer as if the player had walked in the loop for days.
  Player().waypointPlayMode = CharacterBase::WaypointPlayMode::Loop;
  // Even with so large a timer the player must still be placed on the waypoints, here within 1.2
  // of the last one after four seconds.
  Player().waypointTimer = 300'000;
  Pass(4);
  EXPECT_LT(DistanceTo(Player(), 3, 3), 1.2);
}

TEST_F(Walking, AGestureEndsByItselfAndThenOneCanGoOn) {
  Arrive();
  Player().ChangeState(std::make_shared<CharacterStateIdleForEmotion>());
  // Nobody stops the gesture: the bow has to run out, reset the emotion to DEFAULT and leave the
  // state for IDLE by itself.
  Player().ExpressEmotion(E_EMOTION_STATE::BOW, {});
  Pass(0.3);
  EXPECT_TRUE(Player().FindClip("bow01")->enabled);
  EXPECT_EQ(Player().GetCurrentCharacterState(), State::IDLE_FOR_EMOTION);
  WaitForState(Player(), State::IDLE);
  EXPECT_EQ(Player().GetEmotionState(), E_EMOTION_STATE::DEFAULT);
}

TEST_F(Walking, ThePlayerTakesWhatIsHandedOver) {
  Arrive();
  CharacterBase& seller = *Welcome(21, 1, 0)->Character;
  // Only the seller's state is set. Giving has to draw the player into RECEIVE and turn the two
  // toward each other, hence 90 and 270.
  seller.ChangeState(std::make_shared<CharacterStateGive>(Player().object));
  WaitForState(Player(), State::RECEIVE);
  WaitForState(Player(), State::IDLE);
  EXPECT_NEAR(Player().currentAngle, 90, 1);
  EXPECT_NEAR(seller.currentAngle, 270, 1);
}

TEST_F(Walking, BaseClipsAreLoadedOnceForEachGender) {
  Arrive();
  using enum Kivra::Blueprint::Gender;
  // Asks for a set once more after the player has arrived. Each name may stand in the list only
  // once, and "human" brings "human_emotion" along.
  Player().InitAnimation({"human"});
  EXPECT_EQ(Player().baseAnimSets, (std::vector<std::string>{"human", "human_emotion"}));
  Player().ResetGender(Player().Gender == Male ? Female : Male);
  for (auto& [key, name] : Player().humanAnimClipNames) {
    EXPECT_TRUE(CharacterBase::IsValidAnimName(Player().Gender, key)) << key;
  }
  // A known clip gives a positive value and an unknown one 0, which also shows that clips are
  // there after the change of gender.
  EXPECT_GT(Player().ChangeCharacterAnimation("walk01"), 0);
  EXPECT_EQ(Player().ChangeCharacterAnimation("moonwalk01"), 0);
}

TEST(ClipNames, TellGenderAndSet) {
  constexpr auto kMale = Kivra::Blueprint::Gender::Male;
  // For a male with the set "ninja", "run01" gets both the gender and the set and becomes
  // "m_ninja@run01". A clip that names a set of its own, such as "kite@run01", never gets "ninja"
  // put in.
  const struct {
    const char *clip, *baseKey, *setKey, *name;
  } cases[] = {{"run01", "m_run01", "m_ninja@run01", "ninja@run01"},
               {"m_run01", "m_run01", "m_ninja@run01", "m_ninja@run01"},
               {"kite@run01", "m_run01", "m_run01", "kite@run01"},
               {"m_kite@run01", "run01", "m_kite@run01", "m_kite@run01"}};
  for (auto& c : cases) {
    EXPECT_EQ(CharacterBase::GetShortAnimName(kMale, c.clip), c.baseKey);
    EXPECT_EQ(CharacterBase::GetFullAnimName(kMale, "ninja", c.clip), c.setKey);
    EXPECT_EQ(CharacterBase::GetActualAnimName("ninja", c.clip), c.name);
  }
  EXPECT_FALSE(CharacterBase::IsValidAnimName(kMale, "w_run01"));
  EXPECT_TRUE(CharacterBase::IsValidAnimName(Kivra::Blueprint::Gender::Both, "w_run01"));
}
