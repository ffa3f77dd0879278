/*
 * Tests how clips move fields and call operations: wrap modes, playing backwards, fades, clips
 * that come and go, templates and error messages. The fixture's prop has two clips. "open" takes x
 * from 0 to 10 in a second, and "idle" is a loop of two seconds that holds x at 20, so x shows
 * which clip is at work and how far it is. Events reach a lamp that notes them. Heard() hands over
 * the notes and empties the list, so each check sees only what came since the last one.
 */
#include "engine/animation/Animation.h"

#include "engine/platform/time/Clock.h"
#include "engine/scene/Declare.h"
#include "engine/scene/Resources.h"
#include "engine/scene/Scene.h"
#include "engine/scene/SceneObject.h"
#include "engine/scene/Template.h"

#include <fmt/format.h>
#include <gmock/gmock.h>

namespace engine {
namespace {

using testing::ElementsAre;
using testing::IsEmpty;

class Lamp : public Component {
 public:
  void OnStep(int number) { heard.push_back(fmt::format("step {}", number)); }
  void OnEnd() { heard.push_back("end"); }
  float brightness = 0;
  std::vector<std::string> heard;
};

// Clips refer to fields and operations by their names in text, such as 'Lamp.brightness' or
// 'OnStep', so these must be declared before a clip can use them.
const Declares<Lamp> declaredLamp("Lamp", [](auto& type) {
  type.Field("brightness", &Lamp::brightness);
  type.Operation("OnStep", &Lamp::OnStep);
  type.Operation("OnEnd", &Lamp::OnEnd);
});

// The name only goes into the path of the file. Play() and State() use the second argument of
// AddClip instead.
std::shared_ptr<AnimationClip> Clip(std::string name, std::string attributes, std::string parts = "") {
  return AnimationClip::Read("<animation " + attributes + ">" + parts + "</animation>", "Props/" + name + ".anim");
}

class AnimationTest : public testing::Test {
 protected:
  AnimationTest() {
    Clock::TurnByHand();
    Scenes::Reset();
    object = SceneObject::New("Prop");
    lamp = object->AddComponent<Lamp>();
    animation = object->AddComponent<Animation>();
    animation->AddClip(Clip("Open", "length='1'",
                            "<curve field='position.x' keys='linear 0:0 1:10'/><event time='0' call='OnStep' with='0'/>"
                            "<event time='0.5' call='OnStep' with='5'/><event time='1' call='OnEnd'/>"),
                       "open");
    animation->AddClip(
        Clip("Idle", "length='2' wrap='Loop'",
             "<curve field='position.x' keys='linear 0:20 2:20'/><event time='1' call='OnStep' with='1'/>"),
        "idle");
  }
  ~AnimationTest() override { Scenes::Reset(); }
  float X() const { return object->LocalPosition().x; }
  std::vector<std::string> Heard() { return std::exchange(lamp->heard, {}); }

  SceneObject* object;
  Lamp* lamp;
  Animation* animation;
};

TEST_F(AnimationTest, PlaysAClipOnceWithItsEvents) {
  EXPECT_FALSE(animation->Play("close"));
  // Adding clips does not choose one to be played without a name.
  EXPECT_FALSE(animation->Play());
  EXPECT_TRUE(animation->Play("open"));
  EXPECT_TRUE(animation->IsPlaying("open"));
  Scenes::Run(0.4);
  EXPECT_NEAR(X(), 4, 0.01);
  EXPECT_THAT(Heard(), ElementsAre("step 0"));
  Scenes::Run(0.4);
  EXPECT_THAT(Heard(), ElementsAre("step 5"));
  Scenes::Run(0.3);
  // After 1.1 seconds the clip is past its end, yet x is exactly 10: the last key is applied,
  // however far the frame overshoots.
  EXPECT_EQ(X(), 10);
  EXPECT_THAT(Heard(), ElementsAre("end"));
  EXPECT_FALSE(animation->IsPlaying());
  EXPECT_EQ(animation->State("open")->time, 0);
}

TEST_F(AnimationTest, WrapModesDecideWhatFollowsTheEnd) {
  struct {
    WrapMode mode;
    float speed, x;  // x after 1.25 seconds
    bool plays;
    std::vector<std::string> heard;
  } cases[] = {
      {WrapMode::Once, 1, 10, false, {"step 0", "step 5", "end"}},
      {WrapMode::Loop, 1, 2.5f, true, {"step 0", "step 5", "end", "step 0"}},
      {WrapMode::PingPong, 1, 7.5f, true, {"step 0", "step 5", "end"}},
      {WrapMode::ClampForever, 1, 10, true, {"step 0", "step 5", "end"}},
      {WrapMode::Loop, 1.5f, 8.75f, true, {"step 0", "step 5", "end", "step 0", "step 5"}},
  };
  // After 1.25 seconds Loop is 0.25 into its second round, so x is 2.5 and "step 0" is heard
  // again. PingPong is on its way back at 0.75, so x is 7.5 and the event at 0.5 is still ahead.
  // At speed 1.5 the clip has covered 1.875 seconds, which gives 8.75 and a second "step 5".
  for (auto& c : cases) {
    AnimationState* state = animation->State("open");
    state->wrapMode = c.mode;
    state->speed = c.speed;
    animation->Play("open");
    Scenes::Run(1.25);
    EXPECT_NEAR(X(), c.x, 0.01) << static_cast<int>(c.mode);
    EXPECT_EQ(animation->IsPlaying(), c.plays) << static_cast<int>(c.mode);
    EXPECT_EQ(Heard(), c.heard) << static_cast<int>(c.mode);
    // Loop, PingPong and ClampForever never end by themselves, so each case has to be stopped
    // before the next one begins.
    animation->Stop();
  }
}

// A town may stay open for days.
TEST_F(AnimationTest, WhatRepeatsKeepsItsPaceForDays) {
  AnimationState* state = animation->State("open");
  for (WrapMode mode : {WrapMode::Loop, WrapMode::PingPong}) {
    for (int days : {0, 4, 8, 16}) {
      state->wrapMode = mode;
      animation->Play("open");
      // After 16 days a float could only hold steps of 0.125 seconds, and the 0.1 would be lost.
      // Whole days are an even number of seconds, so PingPong is on its way forward here too, and
      // both modes go from 0.1 to 0.6, past the event at 0.5.
      state->time = days * 24 * 60 * 60 + 0.1;
      Scenes::Run(0.5);
      EXPECT_NEAR(X(), 6, 0.01) << days;
      EXPECT_THAT(Heard(), ElementsAre("step 5")) << days;
    }
  }
}

TEST_F(AnimationTest, PlaysBackwardsFromItsEnd) {
  AnimationState* state = animation->State("open");
  state->speed = -1;
  state->SetNormalizedTime(1);
  animation->Play("open");
  Scenes::Run(0.25);
  EXPECT_NEAR(X(), 7.5, 0.01);
  Scenes::Run(0.8);
  // Events are called in reverse order, including the one at the very end, where playing began.
  EXPECT_THAT(Heard(), ElementsAre("end", "step 5", "step 0"));
  EXPECT_FALSE(animation->IsPlaying());
}

TEST_F(AnimationTest, CrossFadesFromOneClipToAnother) {
  animation->Play("idle");
  Scenes::Run(1.5);
  EXPECT_NEAR(animation->State("idle")->NormalizedTime(), 0.75, 0.01);
  animation->CrossFade("open", 0.5f);
  Scenes::Run(0.25);
  // Halfway through the fade both clips weigh one half: 10 from "idle" and 1.25 from "open", which
  // is at 0.25 seconds, make 11.25.
  EXPECT_NEAR(X(), 20 * 0.5 + 2.5 * 0.5, 0.3);
  EXPECT_TRUE(animation->IsPlaying("idle"));
  Scenes::Run(0.3);
  EXPECT_FALSE(animation->IsPlaying("idle"));
  EXPECT_NEAR(X(), 5.5, 0.1);
}

TEST_F(AnimationTest, AClipThatEndsWhileItFadesOutLeavesWithoutAJump) {
  animation->Play("open");
  Scenes::Run(0.9);
  animation->CrossFade("idle", 1);
  Scenes::Run(0.5);
  EXPECT_FALSE(animation->IsPlaying("open"));
  EXPECT_EQ(animation->State("open")->time, 0);
  // "open" ended 0.1 seconds into the fade, but its last value keeps its share: half of 10 and
  // half of 20 make 15. If it dropped out at its end, x would jump to 20.
  EXPECT_NEAR(X(), 15, 0.3);
  Scenes::Run(0.6);
  EXPECT_EQ(X(), 20);
  // A clip that fades out still calls its events, hence "end". "step 1" comes from "idle", which
  // has run for 1.1 seconds by now.
  EXPECT_THAT(Heard(), ElementsAre("step 0", "step 5", "end", "step 1"));
  animation->Play("open");
  Scenes::Run(0.4);
  EXPECT_NEAR(X(), 4, 0.01);
}

TEST_F(AnimationTest, WhatNoClipMovesStaysWhereOthersPutIt) {
  animation->AddClip(Clip("Tip", "length='1'", "<curve field='rotation.x' keys='linear 0:0 1:180'/>"), "tip");
  animation->Play("open");
  Scenes::Run(0.2);
  // The clip has a curve for x only, so it takes x back from this call but must leave y and z
  // alone.
  object->SetLocalPosition({0, 3, 4});
  Scenes::Run(0.2);
  EXPECT_LT(Distance(object->LocalPosition(), {4, 3, 4}), 0.01f);

  object->SetLocalAngles({0, 30, 0});
  animation->Play("tip");
  // The clip turns by 36 degrees in 0.2 seconds. Past 90 degrees the same rotation can also be
  // written with another yaw and roll, so rotations are compared, not angles.
  for (float pitch : {36, 72, 108, 144}) {
    Scenes::Run(0.2);
    EXPECT_LT(Angle(object->LocalRotation(), Quaternion::FromAngles({pitch, 30, 0})), 0.5f) << pitch;
  }
}

TEST_F(AnimationTest, ClipsComeAndGoWhileItLives) {
  animation->Play("open");
  // Removing the clip destroys its state. A Ref notices that and becomes empty, where a plain
  // pointer would dangle.
  Ref<AnimationState> state = animation->State("open");
  animation->RemoveClip("open");
  EXPECT_FALSE(state);
  EXPECT_FALSE(animation->IsPlaying());
  EXPECT_EQ(animation->States().size(), 1u);
  animation->AddClip(Clip("Shine", "length='1'", "<curve path='' field='Lamp.brightness' keys='linear 0:1 1:3'/>"),
                     "shine");
  // The copy brings along a clip that was added at run time, and the clip moves the copy's own
  // lamp: halfway from 1 to 3 there, while the original stays at 0.
  auto* copy = SceneObject::Instantiate(*object)->GetComponent<Animation>();
  EXPECT_TRUE(copy->Play("shine"));
  Scenes::Run(0.5);
  EXPECT_NEAR(copy->GetComponent<Lamp>()->brightness, 2, 0.05);
  EXPECT_EQ(lamp->brightness, 0);
}

TEST_F(AnimationTest, StopsWithItsObjectAndGoesOnWhereSomebodyPutsIt) {
  animation->Play("idle");
  Scenes::Run(0.5);
  object->SetActive(false);
  EXPECT_FALSE(animation->IsPlaying());
  object->SetActive(true);
  AnimationState* state = animation->State("idle");
  state->SetNormalizedTime(0.4f);
  // Enabling the state goes on from its time without Play(). 0.4 of two seconds is 0.8, so 0.3
  // seconds more pass the event at 1; from the start, nothing would be heard.
  state->enabled = true;
  Scenes::Run(0.3);
  EXPECT_THAT(Heard(), ElementsAre("step 1"));
}

TEST_F(AnimationTest, ATemplateBringsItsClips) {
  // The template names this clip by its path, so the clip has to be there before the template is
  // read.
  Resources::Local().Put("Animations/Turn", Clip("Turn", "length='1'",
                                                 "<curve path='Arm' field='rotation.y' keys='linear 0:0 1:90'/>"
                                                 "<curve path='Sign' field='active' keys='0:0'/>"));
  auto read = Template::Read(R"(<object name="Mill">
    <Animation clip="Animations/Turn"/>
    <object name="Arm"/><object name="Sign"/>
  </object>)");
  EXPECT_EQ(read->Root().GetComponent<Animation>()->States().size(), 1u);
  auto* mill = SceneObject::Instantiate(read->Root());
  Scenes::Run(0.5);
  EXPECT_NEAR(mill->Find("Arm")->LocalAngles().y, 45, 1);
  EXPECT_FALSE(mill->Find("Sign")->IsActive());
}

TEST(AnimationClip, SaysWhereAFileIsWrong) {
  struct {
    const char *xml, *problem;
  } cases[] = {
      {"<animation/>", "Wave.anim:1: length=\"\" is no number"},
      {"<animation length='1' wrap='Round'/>", "Wave.anim:1: there is no wrap mode 'Round'"},
      {"<animation length='1'>\n<curve field='position.w' keys='0:0'/></animation>",
       "Wave.anim:2: 'position.w' cannot be animated"},
      {"<animation length='1'>\n<curve field='alpha' keys='0;0'/></animation>", "Wave.anim:2: the keys are no curve"},
      {"<animation length='1'><event time='0'/></animation>", "Wave.anim:1: an event calls nothing"},
  };
  for (auto& c : cases) {
    try {
      AnimationClip::Read(c.xml, "Wave.anim");
      ADD_FAILURE() << c.xml;
    } catch (const std::runtime_error& e) {
      EXPECT_STREQ(e.what(), c.problem);
    }
  }
}

}  // namespace
}  // namespace engine
