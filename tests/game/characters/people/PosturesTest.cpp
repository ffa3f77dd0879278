/*
 * Puts characters on seats, beds, swings and toys, and checks how they get off again: by a move, a
 * tap, a forced change of state, or the loss of the prop. A character first reserves the prop with
 * Take and then enters the state that uses it, while SetPropAttached puts it there without the way
 * in. Most checks then ask whether the prop is free, where the character stands and whose child it
 * is. Tests with the town's own facilities set middle themselves, because they do not call Arrive.
 */
#include "engine/animation/AnimationState.h"
#include "game/characters/CharacterHelper.h"
#include "game/characters/states/BasicStates.h"
#include "game/characters/states/CoPlayStates.h"
#include "game/characters/states/PlayStates.h"
#include "game/world/play/TraitPropFXActorCoPlay.h"
#include "game/world/play/TraitPropFXActorNPlay.h"
#include "game/world/play/TraitPropFXActorPlay.h"
#include "game/world/play/TraitPropFXActorSwing.h"
#include "game/world/workshops/FacilityController.h"
#include "game/world/workshops/FacilityManager.h"
#include "game/world/workshops/FacilityObject.h"
#include "sandbox/Json.h"
#include "schema/wire/Facility.h"
#include "tests/game/characters/people/PeopleInTown.h"

class Postures : public PeopleInTown {
 protected:
  // Reserves the prop for the character. Returns the point from which the character gets onto it.
  static SceneObject* Take(CharacterBase& who, TraitPropActionPoint& prop) {
    SceneObject* start = prop.GetStartPoint(who.object->Position());
    // A failed reservation is reported here, but the start point is still returned and the test
    // goes on.
    EXPECT_TRUE(who.OccupyProp(&prop, start));
    return start;
  }
};

TEST_F(Postures, ASitterStandsUpTowardsATapAndBeforeAMove) {
  Arrive();
  auto* seat = NewSeat(1, 0, 2);
  Player().ChangeState(std::make_shared<CharacterStateSitStart>(seat, Take(Player(), *seat)));
  Pass(0.1);
  EXPECT_TRUE(Player().FindClip("sit_start01")->enabled);
  bool refused = false;
  // While the player is still sitting down, a move is refused at once: the callback has run before
  // MoveTo returns, with no time passing.
  Player().MoveTo(Ground(3, 0), 0, nullptr, [&] { refused = true; });
  EXPECT_TRUE(refused);

  WaitForState(Player(), State::SIT_IDLE);
  Pass(1);
  EXPECT_LT(DistanceTo(Player(), 0, 2), 0.01);
  // The tapped cell lies on the negative x side of the seat, so the player leaves by the spot at
  // (-1, 2) and plays the clip for that side.
  Tap(Cell(-3, 2));
  WaitForState(Player(), State::SIT_END);
  Pass(0.1);
  EXPECT_TRUE(Player().FindClip("sit_l_end01")->enabled);
  WaitForState(Player(), State::IDLE);
  Pass(1);
  EXPECT_LT(DistanceTo(Player(), -1, 2), 0.01);
  // The spot itself is turned to 90, towards the seat. Whoever gets up looks away from the seat,
  // which is 90 + 180 = 270.
  EXPECT_NEAR(Player().currentAngle, 270, 1);
  EXPECT_EQ(seat->GetOccupantCount(), 0);

  auto* bed = NewSeat<TraitPropActionPointLie>(2, 2, 2);
  CharacterHelper::SetPropAttached(Player(), *bed, nullptr);
  EXPECT_EQ(Player().GetCurrentCharacterState(), State::LIE_IDLE);
  Pass(1);
  // The bed is moved while the player sleeps in it. The player must get up at the old place.
  bed->object->SetPosition(Ground(4, 4));
  bed->object->SetAngles({0, 90, 0});
  // Unlike the move during sitting down, this one is kept: the player gets up first and then walks
  // to the goal.
  Player().MoveTo(Ground(4, -3));
  WaitForState(Player(), State::LIE_END);
  WaitForState(Player(), State::IDLE);
  // Both ways out of the bed lay one cell from (2, 2), so this holds for either of them, but not
  // for a spot of the moved bed.
  EXPECT_NEAR(DistanceTo(Player(), 2, 2), 1, 0.01);
  Pass(4);
  EXPECT_LT(DistanceTo(Player(), 4, -3), 0.1);
}

TEST_F(Postures, WhateverEndsAPostureFreesTheProp) {
  Arrive();
  auto* seat = NewSeat(1, 0, 2);
  seat->sitType = TraitPropActionPointSit::SitType::Swing;
  auto* swing = seat->object->AddComponent<TraitPropFXActorSwing>();
  swing->swingPart = Spot(seat->object, 0, 0, 0);
  // Each case names the state to wait for, the time to stay in it, and the one callback expected.
  // Shortly after SIT_IDLE begins, leaving still counts as canceled. One second later the player
  // is seated and hangs on the swing part.
  const struct {
    State during;
    double after;
    std::string told;
  } cases[] = {{State::SIT_START, 0.1, "canceled"}, {State::SIT_IDLE, 0.1, "canceled"}, {State::SIT_IDLE, 1, "seated"}};
  for (auto& c : cases) {
    std::string told;
    // The callbacks append to the text, so a second call would show: leaving after being seated
    // must not give "seatedcanceled".
    Player().ChangeState(std::make_shared<CharacterStateSitStart>(
        seat, Take(Player(), *seat), [&] { told += "seated"; }, [&] { told += "canceled"; }));
    WaitForState(Player(), c.during);
    Pass(c.after);
    EXPECT_EQ(Player().object->Parent() == swing->swingPart.Get(), c.told == "seated");
    // Changes the state directly, without standing up, so the leaving state itself has to free the
    // seat and give the player back to its group.
    Player().ChangeState(std::make_shared<CharacterStateIdle>());
    EXPECT_EQ(told, c.told);
    EXPECT_EQ(seat->GetOccupantCount(), 0);
    EXPECT_FALSE(Player().IsOccupyingProp());
    EXPECT_EQ(Player().object->Parent(), GameManager::Scene->CharacterGroup.Get());
  }
  WaitUntil([&] { return !swing->IsSwingMove(); });
  // The swing tilts its rider. After it comes to rest, the player must stand upright and keep none
  // of the tilt.
  EXPECT_NEAR(Player().object->Up().y, 1, 1e-4);
}

TEST_F(Postures, ASwingThatIsTakenAwayLeavesItsRiderBehind) {
  constexpr std::int64_t kSwing = 1;
  Enter();
  WaitForAnswer("TownLoadFinishedReq");
  // Ground and DistanceTo need an origin, and here the player's first place serves as one.
  middle = Player().currentPosition;
  auto swing = FacilityManager::Instance().Ctrls.Find(kSwing);
  ASSERT_TRUE(swing);
  // The action point belongs to the model, so the model has to be there before it is asked for.
  swing->EnsureModelLoaded();
  ASSERT_TRUE(swing->Object->GetTraitPropActionPoint());
  CharacterHelper::SetPropAttached(Player(), *swing->Object->GetTraitPropActionPoint(), nullptr);
  Pass(1);
  ASSERT_TRUE(Player().object->IsChildOf(swing->Object->object));

  // At this moment the player is a descendant of the swing. It has to return to the character
  // group, and the walk below shows that it can still move.
  FacilityManager::Instance().Despawn(kSwing);
  Pass(1);
  ASSERT_EQ(Player().object->Parent(), GameManager::Scene->CharacterGroup.Get());
  EXPECT_FALSE(Player().IsOccupyingProp());
  Player().MoveTo(Ground(0, 0));
  WaitUntil([&] { return DistanceTo(Player(), 0, 0) < 0.1; });
}

TEST_F(Postures, WhoSitsOnABenchThatItsOwnerMovesStandsUpBesideItsOldPlace) {
  Enter();
  WaitForAnswer("TownLoadFinishedReq");
  auto bench = FacilityManager::Instance().Ctrls.Find(2);
  bench->EnsureModelLoaded();
  CharacterHelper::SetPropAttached(Player(), *bench->Object->GetTraitPropActionPoint(), nullptr);
  Pass(1);
  ASSERT_EQ(Player().GetCurrentCharacterState(), State::SIT_IDLE);
  // Keeps the place of the seat before the bench moves, so that the distance below is measured
  // from the old place.
  middle = Player().currentPosition;

  // The move comes as a message from the server, as it would when the owner rearranges the town.
  servers->Notify(*sandbox::MakeRecord(Kivra::FacilityChangeNoti::kRecordType, sandbox::Json::parse(R"({
      "FacilityChangeList": [{"FacilityChangeMove":
        {"FacilityNo": 2, "TownRef": 1, "Pos": {"X": -14, "Y": -6}, "Direction": "South"}}]})")));
  WaitForState(Player(), State::IDLE);
  EXPECT_FALSE(Player().IsOccupyingProp());
  EXPECT_LT(DistanceTo(Player(), 0, 0), 2);
  EXPECT_EQ(bench->Placement.GridPos, GridPos(-14, -6));
}

TEST_F(Postures, APlayEndsByItselfUnlessItLoops) {
  Arrive();
  auto* once = NewPlaything<TraitPropFXActorPlay>(1, 0, 2, 1);
  once->actorStartClip = "bow01", once->actorIdleClip = "idle01", once->actorEndClip = "yes01";
  Take(Player(), *once->actionPoint);
  std::string told;
  // Each callback adds a word, so the text shows the order as well as the number of calls: first
  // the play, then the end, and no cancel.
  Player().ChangeState(std::make_shared<CharacterStatePlayStart>(
      once, [&] { told += "plays "; }, [&] { told += "canceled "; }, [&] { told += "ends"; }));
  WaitForState(Player(), State::IDLE);
  EXPECT_EQ(told, "plays ends");
  EXPECT_EQ(once->actionPoint->GetOccupantCount(), 0);

  auto* loop = NewPlaything<TraitPropFXActorNPlay>(2, -3, 3, 2);
  loop->actorPlaySets = {{"", "", "no01", ""}, {"", "", "walk01", ""}};
  // The second set loops, so the player is still in NPLAY_IDLE after five seconds and leaves when
  // the prop is released by its id.
  loop->propPlaySets = {{.loopIdle = false}, {.loopIdle = true}};
  Take(Player(), *loop->actionPoint);
  Player().ChangeState(std::make_shared<CharacterStateNPlayStart>(loop));
  Pass(5);
  EXPECT_EQ(Player().GetCurrentCharacterState(), State::NPLAY_IDLE);
  EXPECT_TRUE(Player().FindClip("walk01")->enabled);
  AvatarManager::Instance().ReleaseProp({IdentifierType::FieldDeco, 2, 0});
  WaitForState(Player(), State::IDLE);
  // This is the front spot of the second place: -3 + 1 = -2 and 3 - 2 = 1.
  EXPECT_LT(DistanceTo(Player(), -2, 1), 0.01);
}

TEST_F(Postures, TwoPlayTogetherAndStopTogether) {
  Arrive();
  auto* seesaw = NewPlaything<TraitPropFXActorCoPlay>(1, 0, 3, 2);
  seesaw->actorPlaySets.assign(2, {"", "yes01", "idle01", "no01", "walk01", "bow01"});
  seesaw->loopIdle = true;
  // The first player waits in COPLAY_HOLD for a partner. The test lets 4 of the 6 seconds pass, so
  // the partner still comes in time.
  seesaw->holdTimeOutInSec = 6;
  CharacterBase& other = *Welcome(21, 3, 0)->Character;
  Take(Player(), *seesaw->actionPoint);
  Player().ChangeState(std::make_shared<CharacterStateCoPlayReady>(seesaw));
  Pass(4);
  EXPECT_EQ(Player().GetCurrentCharacterState(), State::COPLAY_HOLD);
  Take(other, *seesaw->actionPoint);
  other.ChangeState(std::make_shared<CharacterStateCoPlayReady>(seesaw));
  WaitForState(Player(), State::COPLAY_START);
  EXPECT_EQ(other.GetCurrentCharacterState(), State::COPLAY_START);
  WaitForState(Player(), State::COPLAY_IDLE);
  Pass(1);

  bool isFree = false;
  // Only the player is asked to leave. The other must stop as well, and each ends at the front of
  // its own place, one cell apart.
  EXPECT_TRUE(Player().ReleasePropAndDoAction({}, [&] { isFree = true; }, ReleasePropOptions::SendSync));
  WaitForState(other, State::IDLE);
  Pass(0.5);
  EXPECT_TRUE(isFree);
  EXPECT_LT(DistanceTo(Player(), 0, 1), 0.01);
  EXPECT_LT(DistanceTo(other, 1, 1), 0.01);
  EXPECT_EQ(seesaw->actionPoint->GetOccupantCount(), 0);

  // The seesaw also stops when its only player leaves it.
  Take(other, *seesaw->actionPoint);
  other.ChangeState(std::make_shared<CharacterStateCoPlayReady>(seesaw));
  // No partner comes this time, so the other has to get from waiting to playing alone.
  WaitForState(other, State::COPLAY_IDLE);
  other.ChangeState(std::make_shared<CharacterStateIdle>());
  WaitUntil([&] { return seesaw->GetState() == TraitPropFXActorCoPlay::CoPlayState::None; });
}

TEST_F(Postures, WhoWaitsForAToyToStopGoesOnWhenTheToyGoes) {
  Arrive();
  auto* seesaw = NewPlaything<TraitPropFXActorCoPlay>(1, 0, 3, 1);
  seesaw->loopIdle = true;
  Pass(0.1);
  Take(Player(), *seesaw->actionPoint);
  Player().ChangeState(std::make_shared<CharacterStateCoPlayReady>(seesaw));
  WaitForState(Player(), State::COPLAY_IDLE);

  // The toy is still in use, so the player cannot walk yet and the move is left waiting.
  // Destroying the toy must not lose it.
  Player().MoveTo(Ground(3, 0));
  seesaw->object->DestroyNow();
  WaitUntil([&] { return DistanceTo(Player(), 3, 0) < 0.1; });
}
