/*
 * Tests props one at a time, built from short markup with clips of known length, so that each
 * result can be worked out from the time passed. MakeProp creates the model switched off, adds the
 * clips, switches it on and keeps its Animation in anim. The tests then call Play and Stop on the
 * component, let time pass, and read the outcome through Playing and Stops. Both helpers look at
 * the prop that was made last, because they go through anim.
 */
#include "engine/animation/Animation.h"
#include "engine/platform/time/Clock.h"
#include "engine/scene/Declare.h"
#include "game/characters/CharacterBase.h"
#include "game/data/DataManager.h"
#include "game/npc/behaviortree/Blackboard.h"
#include "game/npc/variables/ServiceVariables.h"
#include "game/world/helpers/OutdoorAnimationKeeper.h"
#include "game/world/play/PropFXManager.h"
#include "game/world/play/TraitPropFXActorCoPlay.h"
#include "game/world/play/TraitPropFXActorPlay.h"
#include "game/world/play/TraitPropFXActorSwing.h"
#include "game/world/play/effects/TraitPropFXAnimIdle.h"
#include "game/world/play/effects/TraitPropFXAnimSeqTouch.h"
#include "game/world/play/effects/TraitPropFXAnimTouch.h"
#include "game/world/play/effects/TraitPropFXDice.h"
#include "game/world/play/effects/TraitPropFXRotor.h"
#include "game/world/play/events/TraitPropAnimEvents.h"
#include "schema/wire/Peer.h"
#include "tests/support/game/CellsTest.h"

namespace {

using engine::SceneObject;
using CoPlayState = TraitPropFXActorCoPlay::CoPlayState;

struct StopCounter final : engine::Component {
  void OnPropFXStop() { stops++; }
  int stops = 0;
};
// The markup in MakeProp creates the counter under this name, and the operation's name is what
// lets a prop's stop message reach it.
const engine::Declares<StopCounter> declaredStopCounter("StopCounter", [](auto& type) {
  type.Operation("OnPropFXStop", &StopCounter::OnPropFXStop);
});

class PropPlay : public CellsTest {
 protected:
  // Each test gets a new blackboard. The dice test needs the Logic variable on it, because its
  // event condition calls $Logic.AreEqual.
  PropPlay() {
    auto& blackboard = DataManager::Instance().Blackboard = std::make_shared<BehaviorTree::Blackboard>();
    blackboard->SetStaticVar("Logic", std::make_shared<LogicVariable>());
  }
  // The manager is a singleton and outlives the test, so props it still knew would take part in
  // the next one.
  ~PropPlay() override { PropFXManager::Instance().UnloadTown(false); }

  // Makes a loaded prop whose clips last one second each. "loop" and "sway" are repeated.
  template <class T>
  T* MakeProp(const std::string& content) {
    SceneObject* prop =
        MakeObject(R"(<object active="false" name="Model"><Animation/><StopCounter/>)" + content + "</object>")
            ->Child(0);
    anim = prop->GetComponent<engine::Animation>();
    for (std::string clip : {"start", "loop", "end", "sway", "tap"}) {
      auto wrap = clip == "loop" || clip == "sway" ? engine::WrapMode::Loop : engine::WrapMode::Once;
      anim->AddClip(std::make_shared<engine::AnimationClip>(clip, 1, wrap), clip);
    }
    // The model was inactive until now, so its components wake up with all clips in place. An idle
    // clip can therefore start at once.
    prop->SetActive(true);
    Pass(0.1);
    return prop->GetComponent<T>();
  }
  // Gives the first enabled clip, or an empty string when nothing plays. If two clips were enabled
  // together, the second would go unnoticed.
  std::string Playing() const {
    for (auto* state : anim->States()) {
      if (state->enabled) return state->Name();
    }
    return "";
  }
  int Stops() const { return anim->GetComponent<StopCounter>()->stops; }
  // Makes a character that only occupies a place.
  static CharacterBase* Somebody() {
    SceneObject* object = SceneObject::New("Somebody");
    // Comes before the component is added, so the character is never added to an active object.
    object->SetActive(false);
    return object->AddComponent<CharacterBase>();
  }

  engine::Animation* anim = nullptr;
};

// The dot names the object that holds the component, which is the model with the Animation. Clip
// names must be among those that MakeProp adds.
constexpr const char* kSwayingIdle =
    R"(<TraitPropFXAnimIdle anim="."><baseIdleClips><item clipName="sway"/></baseIdleClips></TraitPropFXAnimIdle>)";
constexpr const char* kTouchClip =
    R"(<TraitPropFXAnimTouch anim="."><touchClips><item clipName="tap"/></touchClips></TraitPropFXAnimTouch>)";
constexpr const char* kPlayForOne =
    R"(<TraitPropFXActorPlay anim="." startClip="start" idleClip="loop" endClip="end" loopIdle="true"/>)";

TEST_F(PropPlay, AnAnimationGoesOnWhereItWasWhenThePlayerWentIndoors) {
  SceneObject* mill =
      MakeObject(
          R"(<object active="false" name="Mill"><Animation/><OutdoorAnimationKeeper playAutomatically="true"/></object>)")
          ->Child(0);
  anim = mill->GetComponent<engine::Animation>();
  anim->clip = engine::AnimationClip::Read("<animation length='10'/>", "Props/Turn.anim");
  anim->AddClip(anim->clip, "Turn");
  mill->SetActive(true);
  Pass(4);
  mill->SetActive(false);
  Pass(1);
  mill->SetActive(true);
  Pass(1);
  // The clip ran for 4 seconds, rested for 1 and ran for 1 more, which makes 5. A restart would
  // give 1, and counting the rest would give 6.
  EXPECT_NEAR(anim->State("Turn")->time, 5, 0.2);
}

TEST_F(PropPlay, ASeatIsTakenByOneFromItsNearestFreeSide) {
  LoadTown({".....", "~....", "....."});
  auto* seat = Make<TraitPropActionPointSit>(R"(<TraitPropActionPointSit><socketSets><set><sockets>
      <socket SocketPoint="." frontPoint="Front" leftPoint="Left" rightPoint="Right"/></sockets></set></socketSets>
    </TraitPropActionPointSit>
    <object name="Front" position="0 0 1"/><object name="Left" position="-2 0 0"/><object name="Right" position="2 0 0"/>)");
  // The asker stands exactly on Left, but that cell is water. Front is about 2.2 away and Right is
  // 4 away, so Front is chosen.
  SceneObject* front = seat->GetStartPoint({-2, 0, 0});
  EXPECT_EQ(front->Name(), "Front") << "its left is in the river";

  CharacterBase *first = Somebody(), *second = Somebody();
  EXPECT_TRUE(seat->OccupySocket(first, front));
  // The three sides lead to one socket, so a second character is refused even at a side that
  // nobody uses.
  EXPECT_FALSE(seat->OccupySocket(second, seat->object->Find("Right")));
  EXPECT_EQ(seat->GetStartPoint({}), nullptr);
  EXPECT_EQ(seat->GetEndPoint(second, engine::Vector3()), nullptr);
  // Only the one who sits gets an end point, and it is the side nearest to where they want to go:
  // Right at x = 2 for a goal at x = 3.
  EXPECT_EQ(seat->GetDirection(seat->GetEndPoint(first, engine::Vector3(3, 0, 0))),
            Kivra::PropActionPointDirection::Right);
  // The seat was not given up first, so an occupant who is destroyed must not keep it taken.
  first->object->DestroyNow();
  EXPECT_TRUE(seat->OccupySocket(second, front));
}

TEST_F(PropPlay, APlayFinishesItsCycleAndThenThePropIdlesAgain) {
  auto* play = MakeProp<TraitPropFXActorPlay>(std::string(kSwayingIdle) + kPlayForOne);
  EXPECT_EQ(Playing(), "sway");
  play->Play();
  EXPECT_EQ(Playing(), "start");
  // The start clip fills the first second, and the loop's second cycle runs from 2 to 3. Stop at
  // 2.4 falls within it, so the loop still plays at 2.9, the end clip at 3.4 and the idle at 4.4.
  Pass(2.4);
  play->Stop();
  Pass(0.5);
  EXPECT_EQ(Playing(), "loop");
  Pass(0.5);
  EXPECT_EQ(Playing(), "end");
  Pass(1);
  EXPECT_EQ(Playing(), "sway");
}

TEST_F(PropPlay, APropThatIsLeftDuringItsStartDoesNotPlayOnAlone) {
  auto* play = MakeProp<TraitPropFXActorPlay>(kPlayForOne);
  play->Play();
  Pass(0.5);
  play->Stop();
  Pass(4);
  // Had the stop during the start clip been lost, the repeated loop would still be playing now.
  EXPECT_EQ(Playing(), "");
  EXPECT_EQ(Stops(), 1);
}

TEST_F(PropPlay, ASwingComesToRestInTheMiddleAlsoWhenItIsStartedAgainOnTheWay) {
  auto* swing = MakeProp<TraitPropFXActorSwing>(R"(<TraitPropFXActorSwing swingPart="Seat"/><object name="Seat"/>)");
  swing->Play();
  Pass(1.5);
  swing->Stop();
  Pass(0.05);
  // The swing was told to stop just 0.05 earlier and is still on its way to rest. Two seconds
  // later the count must be 1, so the restart may neither swallow that stop nor report it twice.
  swing->Play();
  Pass(2);
  EXPECT_EQ(Stops(), 1);
  swing->Stop();
  EXPECT_TRUE(swing->IsSwingMove());
  Pass(1);
  EXPECT_FALSE(swing->IsSwingMove());
  // The rotation is compared exactly, so no remaining tilt is allowed.
  EXPECT_EQ(swing->swingPart->LocalRotation(), engine::Quaternion());
}

TEST_F(PropPlay, ASharedPlayWaitsForCompanyAndLetsALeaverGoWhenThePropHasStopped) {
  auto* seesaw = MakeProp<TraitPropFXActorCoPlay>(R"(<TraitPropActionPointPlay><points>
      <point start="A" end="A"/><point start="B" end="B"/></points></TraitPropActionPointPlay>
    <TraitPropFXActorCoPlay actionPoint="." anim="." idleClip="loop" endClip="end" loopIdle="true" holdTimeOutInSec="5"/>
    <object name="A"/><object name="B"/>)");
  CharacterBase* rider = Somebody();
  seesaw->actionPoint->OccupySocket(rider, seesaw->object->Find("A"));
  seesaw->Play();
  // Point B is still free and the hold lasts 5 seconds, so others can join at 4. At 5.5 the
  // time-out has started the play without them.
  Pass(4);
  EXPECT_TRUE(seesaw->CanJoin());
  Pass(1.5);
  EXPECT_EQ(seesaw->GetState(), CoPlayState::Play);
  EXPECT_FALSE(seesaw->CanJoin());

  // The rider never got ready, so waiting for everybody would never end.
  int released = 0;
  seesaw->actionPoint->UnoccupySocket(rider);
  seesaw->Stop(rider, [&] { released++; });
  seesaw->Stop();
  // The end clip alone takes a second, so the leaver cannot be let go yet. The 3 seconds that
  // follow cover the rest of the loop and the end clip.
  Pass(0.5);
  EXPECT_EQ(released, 0);
  Pass(3);
  EXPECT_EQ(released, 1);
  EXPECT_EQ(Stops(), 1);
  EXPECT_EQ(Playing(), "");

  // A late time-out must not start a prop that has already stopped. A leaver is still called back
  // when nothing is playing, or they would wait forever.
  seesaw->OnHoldTimeOut();
  EXPECT_EQ(seesaw->GetState(), CoPlayState::None);
  seesaw->Stop(rider, [&] { released++; });
  Pass(1.5);
  EXPECT_EQ(released, 2) << "the prop was reset under its rider";
}

TEST_F(PropPlay, ADiceShowsItsNumberByTheEventsOfItsClip) {
  // The condition contains a closing parenthesis followed by a quote, which would end a plain raw
  // string, hence the delimiter x. The row's targetID has to match the id in the list of game
  // objects.
  auto* dice = MakeProp<TraitPropFXDice>(std::string(kTouchClip) + R"x(<TraitPropFXDice rangeMin="1" rangeMax="6"/>
    <TraitPropAnimEvents><animEvents>
      <row clipName="tap" action="GameObjectOn" targetID="six" time="0.5" triggerIf="$Logic.AreEqual($Dice, 6)"/>
    </animEvents></TraitPropAnimEvents>
    <TraitPropAnimEventActionGameObject><gameObjects><target id="six" target="Six"/></gameObjects>
    </TraitPropAnimEventActionGameObject><object name="Six" active="false"/>)x");
  EXPECT_FALSE(dice->Play(7));
  EXPECT_TRUE(dice->Play(5));
  EXPECT_FALSE(dice->Play(6)) << "it is still rolling";
  Pass(1.2);
  EXPECT_FALSE(dice->object->Find("Six")->IsActive());
  EXPECT_TRUE(dice->Play(6));
  // The event sits at 0.5 in the one-second clip, so 0.7 is past it. With a 5 the same event came
  // by, but its condition failed.
  Pass(0.7);
  EXPECT_TRUE(dice->object->Find("Six")->IsActive());
  // An event of another prop with the same clip has no effect.
  dice->GetComponent<TraitPropAnimEvents>()->OnAnimEvent(40);
}

TEST_F(PropPlay, ARotorStopsOnItsAngleAlsoAfterAStall) {
  for (double stall : {0, 60}) {
    auto* rotor = MakeProp<TraitPropFXRotor>(R"(<TraitPropFXRotor target="."/>)");
    rotor->Play(90);
    Pass(4);
    EXPECT_TRUE(rotor->IsPlaying());
    // The second round jumps by 60, more than the whole spin takes, as the first round shows it to
    // end within 15.5. The angle must still be 90 and not somewhere beyond.
    engine::Clock::Turn(stall);
    Pass(11.5);
    EXPECT_FALSE(rotor->IsPlaying());
    EXPECT_NEAR(rotor->object->LocalAngles().y, 90, 0.01f);
  }
}

TEST_F(PropPlay, APropThatWasPutAsideInMidClipAnswersTheNextTouch) {
  auto* touch = MakeProp<TraitPropFXAnimTouch>(kTouchClip);
  touch->Play();
  // Sends what the parts hear when their prop is put back, in the middle of the clip. A touch
  // still marked as playing would ignore the next Play.
  for (auto* part : touch->object->GetComponents<PoolableComponent>()) part->SendResourceFreeEvent();
  Pass(2);
  touch->Play();
  EXPECT_EQ(Playing(), "tap");
}

TEST_F(PropPlay, ATouchDuringASequenceEndsWithIt) {
  auto* touch = MakeProp<TraitPropFXAnimTouch>(std::string(kSwayingIdle) + kTouchClip + R"(
    <TraitPropFXAnimSeqTouch anim="."><touchSeqs><item beginClip="start"/></touchSeqs></TraitPropFXAnimSeqTouch>)");
  touch->GetComponent<TraitPropFXAnimSeqTouch>()->Play();
  Pass(0.5);
  // The touch falls in the middle of the sequence's one-second clip. Afterwards the idle must
  // return, and the last Play shows that the touch is free again.
  touch->Play();
  Pass(3);
  EXPECT_EQ(Playing(), "sway");
  touch->Play();
  EXPECT_EQ(Playing(), "tap");
}

TEST_F(PropPlay, PropsOfOneGroupTakeTurns) {
  std::vector<engine::Animation*> props;
  for (int i = 0; i < 3; ++i) {
    MakeProp<TraitPropFX>(R"(<TraitPropFXAnimIdle anim="." globalCoordination="true" coordKey="Toys">
      <selectiveIdleClips><item clipName="tap"/></selectiveIdleClips></TraitPropFXAnimIdle>)");
    props.push_back(anim);
  }
  auto playing = [&] { return std::ranges::count_if(props, [](auto* prop) { return prop->IsPlaying(); }); };
  for (int round = 0; round < 2; ++round) {
    // Asking ten times in a row must still start only one of the three, since they share a key.
    // The second round shows that the group is free again once the clip is over.
    for (int i = 0; i < 10; ++i) PropFXManager::Instance().CoordinateCandidates();
    EXPECT_EQ(playing(), 1);
    Pass(1.5);
    EXPECT_EQ(playing(), 0);
  }
}

}  // namespace
