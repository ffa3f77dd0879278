/*
 * The easing functions, tweens started from code, tween components and a component read from a
 * template are checked here against a clock that the tests move by hand. The fixture starts with
 * reset scenes and one object. A typical test starts a tween on it, lets some seconds pass with
 * Scenes::Run and then reads the object's transform. Callbacks made by Say write into one list, so
 * that a single comparison shows both which callbacks came and in which order.
 */
#include "engine/platform/log/Log.h"
#include "engine/platform/time/Clock.h"
#include "engine/scene/Scene.h"
#include "engine/scene/SceneObject.h"
#include "engine/scene/Template.h"
#include "engine/tween/AlphaTween.h"
#include "engine/tween/PositionTween.h"
#include "engine/tween/ScaleTween.h"
#include "engine/tween/Tinted.h"
#include "engine/tween/Tweens.h"

#include <gmock/gmock.h>

namespace engine {
namespace {

using testing::ElementsAre;
using testing::IsEmpty;

// Gives the alpha tween something to colour: a component that does no more than keep the colour it
// is handed.
class Picture : public Component, public Tinted {
 public:
  const engine::Color& Color() const override { return color; }
  void SetColor(const engine::Color& value) override { color = value; }
  engine::Color color;
};

class TweenTest : public testing::Test {
 protected:
  TweenTest() {
    Clock::TurnByHand();
    Scenes::Reset();
    object = SceneObject::New("Badge");
  }
  ~TweenTest() override { Scenes::Reset(); }
  // The text is captured by value, the fixture by pointer, so the callback may run only while the
  // test object lives.
  std::function<void()> Say(std::string text) {
    return [this, text] { heard.push_back(text); };
  }

  SceneObject* object;
  std::vector<std::string> heard;
};

// The expected values follow from the formulas: easeInQuad at a quarter is 0.25² = 0.0625,
// easeOutQuart is 1 - 0.75⁴ = 0.68359375, and easeOutExpo at half is 1 - 2⁻⁵ = 0.96875. The back
// and elastic curves leave the range from 0 to 1 on their way, so a result must not be clamped.
TEST(Easing, GoesFromStartToEndOnItsOwnWay) {
  struct {
    EaseType type;
    float quarter, half;
  } cases[] = {
      {EaseType::linear, 0.25f, 0.5f},
      {EaseType::easeInQuad, 0.0625f, 0.25f},
      {EaseType::easeOutQuad, 0.4375f, 0.75f},
      {EaseType::easeInOutQuad, 0.125f, 0.5f},
      {EaseType::easeOutQuart, 0.68359375f, 0.9375f},
      {EaseType::easeInOutQuint, 0.015625f, 0.5f},
      {EaseType::easeInSine, 0.07612f, 0.29289f},
      {EaseType::easeOutExpo, 0.82322f, 0.96875f},
      {EaseType::easeInCirc, 0.03175f, 0.13397f},
      {EaseType::easeOutBounce, 0.47266f, 0.765625f},
      {EaseType::easeInBack, -0.06414f, -0.0877f},
      {EaseType::easeInOutBack, -0.09968f, 0.5f},
      {EaseType::easeOutElastic, 0.91161f, 1.01563f},
      {EaseType::once, 0.25f, 0.5f},
  };
  for (auto& c : cases) {
    EXPECT_NEAR(Ease(c.type, 0.25f), c.quarter, 1e-4) << static_cast<int>(c.type);
    EXPECT_NEAR(Ease(c.type, 0.5f), c.half, 1e-4) << static_cast<int>(c.type);
  }
  // Walks the enumeration by number, so a type added before easeSpring is covered without a change
  // here. The tolerance is wider than above because an exponential curve may miss its end by 2⁻¹⁰,
  // about 0.00098.
  for (int type = 1; type <= static_cast<int>(EaseType::easeSpring); ++type) {
    EXPECT_NEAR(Ease(static_cast<EaseType>(type), 0), 0, 1e-3) << type;
    EXPECT_NEAR(Ease(static_cast<EaseType>(type), 1), 1, 1e-3) << type;
  }
}

TEST_F(TweenTest, StartsAfterItsDelayFromWhatIsThereAndEndsExactly) {
  Tweens::Scale(object, {3, 3, 3}, 1).Delay(1).Ease(EaseType::easeOutExpo).OnStart(Say("start")).OnComplete(Say("end"));
  // The scale changes after the tween was made but before its delay is over. The tween must
  // therefore read its start when it begins to move, not when it is created.
  object->SetLocalScale({2, 2, 2});
  Scenes::Run(0.9);
  EXPECT_THAT(heard, IsEmpty());
  // Now 1.5 seconds have passed, one of them delay, so the tween is half done: 2 + 0.96875 * (3 -
  // 2) = 2.96875.
  Scenes::Run(0.6);
  EXPECT_THAT(heard, ElementsAre("start"));
  EXPECT_NEAR(object->LocalScale().x, 2.96875, 0.01);
  Scenes::Run(0.5);
  EXPECT_THAT(heard, ElementsAre("start", "end"));
  // Compared without tolerance: the last step has to set the target itself, not a value computed
  // close to it.
  EXPECT_EQ(object->LocalScale(), Vector3(3, 3, 3));
}

// Three tweens are stopped in three ways: by id, by their object, and by the destruction of their
// object. The fourth has no object, so nothing stops it and it alone reports its end.
TEST_F(TweenTest, ACancelledOneNeverCompletes) {
  auto* other = SceneObject::New();
  int id = Tweens::MoveLocalX(object, 10, 1).OnComplete(Say("by id")).Id();
  Tweens::MoveLocalY(object, 10, 1).OnComplete(Say("by object"));
  Tweens::Value(other, 0, 1, 1, [](float) {}).OnComplete(Say("object gone"));
  Tweens::Value(nullptr, 0, 1, 1, [](float) {}).OnComplete(Say("free"));
  Scenes::Run(0.5);
  EXPECT_NEAR(object->LocalPosition().x, 5, 0.01);
  EXPECT_TRUE(Tweens::IsRunning(id));
  Tweens::Cancel(id);
  EXPECT_FALSE(Tweens::IsRunning(id));
  Tweens::Cancel(object);
  other->DestroyNow();
  Scenes::Run(1);
  EXPECT_THAT(heard, ElementsAre("free"));
  // Cancelling leaves the object where the tween had brought it, neither back at 0 nor at the
  // target.
  EXPECT_NEAR(object->LocalPosition().x, 5, 0.01);
}

// After 1.75 seconds a second lap stands at 0.75, or at 1 - 0.75 = 0.25 if it runs backwards.
// Loop(2) means two laps altogether, while PingPong(1) means one way there and one back, so both
// are over after 2.75 seconds. Without a number they go on until cancelled.
TEST_F(TweenTest, LoopsAndComesBack) {
  struct {
    const char* name;
    Tween (*start)(SceneObject*);
    float early, late;  // the position after 0.75 and after 1.75 seconds
    bool ends;
  } cases[] = {
      {"once", [](SceneObject* o) { return Tweens::MoveLocalX(o, 1, 1); }, 0.75f, 1, true},
      {"twice", [](SceneObject* o) { return Tweens::MoveLocalX(o, 1, 1).Loop(2); }, 0.75f, 0.75f, true},
      {"for ever", [](SceneObject* o) { return Tweens::MoveLocalX(o, 1, 1).Loop(); }, 0.75f, 0.75f, false},
      {"there and back", [](SceneObject* o) { return Tweens::MoveLocalX(o, 1, 1).PingPong(1); }, 0.75f, 0.25f, true},
      {"back and forth", [](SceneObject* o) { return Tweens::MoveLocalX(o, 1, 1).PingPong(); }, 0.75f, 0.25f, false},
  };
  for (auto& c : cases) {
    // The cases share one object and a tween starts from the present position, so it goes back to
    // 0 first.
    object->SetLocalPosition({});
    int id = c.start(object).Id();
    Scenes::Run(0.75);
    EXPECT_NEAR(object->LocalPosition().x, c.early, 0.01) << c.name;
    Scenes::Run(1);
    EXPECT_NEAR(object->LocalPosition().x, c.late, 0.01) << c.name;
    Scenes::Run(1);
    EXPECT_EQ(Tweens::IsRunning(id), !c.ends) << c.name;
    // Stops the endless ones, which would otherwise go on moving the object during the next case.
    Tweens::Cancel(id);
  }
}

TEST_F(TweenTest, MayIgnoreThatGameTimeStands) {
  Tweens::MoveLocalX(object, 1, 1).IgnoreTimeScale();
  Tweens::MoveLocalY(object, 1, 1);
  Clock::SetTimeScale(0);
  // Thirty frames of 1/60 second are half a second of real time, while the game time stands still
  // at scale 0.
  for (int i = 0; i < 30; ++i) {
    Clock::Turn(1 / 60.0);
    Scenes::RunFrame();
  }
  // The scale is static state of the clock and not part of the fixture, so the test puts it back.
  Clock::SetTimeScale(1);
  EXPECT_NEAR(object->LocalPosition().x, 0.5, 0.01);
  EXPECT_NEAR(object->LocalPosition().y, 0, 0.01);
}

// From 350 to 20 degrees the shorter way is 30 degrees forwards, and half of it ends at 365, which
// is 5. The longer way would be at 185. The curve reaches 1 at half time, so the picture on the
// child object is already transparent by then.
TEST_F(TweenTest, TurnsTheShorterWayAndFades) {
  auto* picture = SceneObject::New("Picture", object)->AddComponent<Picture>();
  object->SetLocalAngles({0, 350, 0});
  Tweens::RotateLocal(object, {0, 20, 0}, 1);
  Tweens::Alpha(object, 0, 1).Ease(Curve::Linear({{0, 0}, {0.5f, 1}, {1, 1}}));
  Scenes::Run(0.5);
  EXPECT_NEAR(object->LocalAngles().y, 5, 0.1);
  EXPECT_NEAR(picture->color.a, 0, 0.01);
}

TEST_F(TweenTest, AComponentPlaysForwardsAndBackAndTellsWhenItIsOver) {
  auto* tween = object->AddComponent<PositionTween>();
  tween->to = {10, 0, 0};
  tween->onFinished.Add(Say("finished"));
  Scenes::Run(0.5);
  EXPECT_NEAR(object->LocalPosition().x, 5, 0.2);
  Scenes::Run(0.6);
  EXPECT_EQ(object->LocalPosition().x, 10);
  EXPECT_FALSE(tween->IsEnabled());
  EXPECT_THAT(heard, ElementsAre("finished"));

  // The tween stands at its end and has disabled itself. Toggle turns the direction round and sets
  // it going again.
  tween->Toggle();
  Scenes::Run(0.5);
  EXPECT_FALSE(tween->IsForward());
  EXPECT_NEAR(object->LocalPosition().x, 5, 0.2);
  // The beginning depends on the direction: for a tween that runs backwards it is the far end, 10,
  // from where it needs its full second again.
  tween->ResetToBeginning();
  EXPECT_EQ(object->LocalPosition().x, 10);
  Scenes::Run(1.1);
  EXPECT_EQ(object->LocalPosition().x, 0);
  EXPECT_THAT(heard, ElementsAre("finished", "finished"));
  tween->PlayReverse();  // already at the start, so it finishes at once
  Scenes::Run(0.1);
  EXPECT_EQ(heard.size(), 3u);
}

TEST_F(TweenTest, CodeStartsAComponentFromThePresentState) {
  object->SetLocalScale({2, 2, 2});
  auto* tween = ScaleTween::Begin(object, 1, {4, 4, 4}, 0.5f);
  // Set after Begin, because Begin puts the style back to Once, as the end of this test shows.
  tween->style = TweenComponent::Style::PingPong;
  Scenes::Run(0.5);
  EXPECT_NEAR(object->LocalScale().x, 2, 0.05);
  // Two seconds less the delay of 0.5 make 1.5 laps: up from 2 to 4 and half of the way back,
  // which is 3.
  Scenes::Run(1.5);
  EXPECT_NEAR(object->LocalScale().x, 3, 0.1);
  // A second Begin takes the component that is already there, so the object does not collect
  // several tweens that fight over its scale.
  EXPECT_EQ(ScaleTween::Begin(object, 1, Vector3::One()), tween);
  EXPECT_EQ(tween->style, TweenComponent::Style::Once);
}

// Attributes carry the names of the fields, and enumerators are written by name as well. No frame
// runs, so the values are seen as they were read.
TEST_F(TweenTest, ATemplateNamesItsFields) {
  auto read = Template::Read(R"(<object name="Arrow">
    <AlphaTween from="0.5" to="0" duration="2" style="PingPong" ease="easeInQuad" enabled="false"/>
  </object>)");
  auto* tween = SceneObject::Instantiate(read->Root())->GetComponent<AlphaTween>();
  ASSERT_TRUE(tween);
  EXPECT_EQ(tween->from, 0.5f);
  EXPECT_EQ(tween->style, TweenComponent::Style::PingPong);
  EXPECT_EQ(tween->ease, EaseType::easeInQuad);
  EXPECT_FALSE(tween->IsEnabled());
}

}  // namespace
}  // namespace engine
