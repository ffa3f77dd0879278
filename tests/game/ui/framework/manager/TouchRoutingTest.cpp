/*
 * Plays a finger's part against the UI manager and checks which object ends up selected, picked up
 * or left alone. Each gesture goes through the fixture: Press writes the finger's state into the
 * shared InputManager and calls the manager's begin handler, then Drag or passing time follows,
 * then Lift. What can be done with an object is decided by a single action whose answer the tests
 * choose through a static. The fixture swaps in its own action controller for the length of a test
 * and puts the former one back afterwards.
 */
#include "engine/physics/SphereCollider.h"
#include "engine/platform/time/Clock.h"
#include "engine/render/camera/Camera.h"
#include "engine/scene/Resources.h"
#include "engine/scene/Scene.h"
#include "engine/scene/SceneObject.h"
#include "engine/widgets/Sprite.h"
#include "game/characters/CharacterBase.h"
#include "game/characters/camera/CameraController.h"
#include "game/characters/input/InputManager.h"
#include "game/core/GameManager.h"
#include "game/core/assets/ResourceHelper.h"
#include "game/interaction/TargetActionBase.h"
#include "game/interaction/TargetActionController.h"
#include "game/interaction/UIStateBase.h"
#include "game/tutorial/CutsceneManager.h"
#include "game/tutorial/TutorialBase.h"
#include "game/ui/framework/manager/LongPressWidget.h"
#include "game/ui/framework/manager/PositionIndicator.h"
#include "game/world/CachedSceneObjects.h"
#include "game/world/helpers/Identity.h"
#include "game/world/play/TouchableFX.h"
#include "game/world/traits/TraitTouchable.h"
#include "tests/support/game/CellsTest.h"
#include "tests/support/game/TownWidgetTest.h"

namespace {

using engine::SceneObject;

class Bell final : public TouchableFX {
 public:
  void OnClick() override { rung++; }
  int rung = 0;
};

// An action for trees, which the test makes available or not. Counts how often it ran.
class Shake final : public TargetActionBaseWithNew<Shake> {
 public:
  Shake() : TargetActionBaseWithNew(ActionButtonID::TreeHarvest) {}
  ActionState UpdateTarget(const InputTarget& target) override {
    // Keeps the answer in state as well as returning it. Whatever is not a tree is Unavailable
    // whatever the rating, which is why a tap on the stone selects nothing.
    return state = target.idType() == IdentifierType::Tree ? rating : ActionState::Unavailable;
  }
  void Run() override { runs++; }

  // Both are static because the controller holds the instance made by Shake::New() and the tests
  // keep no pointer to it. The fixture must therefore reset them before each test.
  static inline ActionState rating;
  static inline int runs;
};

class TouchRoutingTest : public TownWidgetTest {
 protected:
  // actions_ takes the former controller before the body replaces it; the destructor depends on
  // that.
  TouchRoutingTest() : actions_(ui.ActionCtrl) {
    Shake::rating = ActionState::Active;
    Shake::runs = 0;
    ui.ActionCtrl = std::make_shared<TargetActionController>(TargetActionController::List{Shake::New()});
    camera = SceneObject::New("Camera")->AddComponent<CameraController>();
    GameManager::Scene->CameraController = camera;
    tree = MakeThing(IdentifierType::Tree);
    stone = MakeThing(IdentifierType::Undefined);
  }
  ~TouchRoutingTest() override {
    // Press leaves its object in the shared input, so the next test would begin with a finger on
    // this one's things.
    input.ResetTouch();
    ui.ActionCtrl = actions_;
  }

  // Things differ only in kind. They all get the numbers 1 and 7, so two trees have equal IDs and
  // can be told apart only as objects.
  SceneObject* MakeThing(IdentifierType kind) {
    SceneObject* thing = SceneObject::New("Thing");
    thing->AddComponent<TraitTouchable>();
    thing->AddComponent<Identity>()->Set(InstanceID{kind, 1, 7}, 0);
    return thing;
  }
  // Does what the input manager does when a finger comes down on a thing.
  InputResult Press(SceneObject* thing) {
    // Distance and time are set before the handler runs, so that nothing left from an earlier
    // gesture counts towards this one.
    input.selectedObject = thing;
    input.touchDragDistance = 0;
    input.touchBeginAt = engine::Clock::RealTime();
    return ui.OnTouchBegin(thing, {}, {});
  }
  void Drag(float distance) {
    // The distance is the whole way since the press, not a step: Drag(20) and then Drag(26) means
    // 26, not 46.
    input.touchDragDistance = distance;
    ui.OnTouchMove({}, {});
  }
  InputResult Lift() { return ui.OnTouchEnd({}, {}); }
  InputResult Tap(SceneObject* thing) {
    Press(thing);
    return Lift();
  }

  InputManager& input = InputManager::Instance();
  CameraController* camera;
  SceneObject *tree, *stone;

 private:
  std::shared_ptr<TargetActionController> actions_;
};

TEST_F(TouchRoutingTest, ATapSelectsAndAnotherOneLetsGo) {
  EXPECT_EQ(Tap(tree), InputResult::OverrideAndReturn);
  EXPECT_EQ(ui.GetSelectedTarget(), tree);
  EXPECT_FLOAT_EQ(camera->currentSetting.zoomRate.value, 1.6f);
  EXPECT_EQ(Tap(tree), InputResult::Fallback);
  EXPECT_EQ(ui.GetSelectedTarget(), nullptr);

  // The second tap has just cleared the selection, so the tree must be selected again before a tap
  // on nothing can let it go.
  Tap(tree);
  Tap(nullptr);
  EXPECT_EQ(ui.GetSelectedTarget(), nullptr);
  Tap(stone);  // nothing can be done with the stone
  EXPECT_EQ(ui.GetSelectedTarget(), nullptr);
}

TEST_F(TouchRoutingTest, WhatGoesWithoutSayingIsDoneAtOnce) {
  Shake::rating = ActionState::RunAsDefault;
  Tap(tree);
  EXPECT_EQ(Shake::runs, 1);
  // The bell is a tree too, so Shake would run for it as well. The pair (1, 1) shows that the bell
  // rang and that Shake did not run a second time.
  auto* bell = MakeThing(IdentifierType::Tree)->AddComponent<Bell>();
  Tap(nullptr);
  Tap(bell->object);
  EXPECT_EQ(std::pair(bell->rung, Shake::runs), std::pair(1, 1));
}

TEST_F(TouchRoutingTest, WhoDragsSelectsNothing) {
  Press(tree);
  // The press alone has selected the tree. It stays selected at 20 and is let go at 26, so the
  // limit lies between the two.
  Drag(20);
  EXPECT_EQ(ui.GetSelectedTarget(), tree);
  Drag(26);
  EXPECT_EQ(ui.GetSelectedTarget(), nullptr);
  EXPECT_EQ(Lift(), InputResult::Fallback);
}

TEST_F(TouchRoutingTest, OnlyOneThingCanBeTouchedWhenATutorialWantsIt) {
  ui.SetExclusiveTouchTarget(stone);
  Tap(tree);
  EXPECT_EQ(ui.GetSelectedTarget(), nullptr);
  ui.ClearExclusiveTouchTarget();
  Tap(tree);
  EXPECT_EQ(ui.GetSelectedTarget(), tree);

  // During a lesson a tap beside the tree does not deselect it.
  CutsceneManager::Instance().Next(std::make_shared<TutorialBase>());
  Tap(nullptr);
  EXPECT_EQ(ui.GetSelectedTarget(), tree);
  // The cutscene manager is shared, so a lesson left running would reach into the next test.
  CutsceneManager::Instance().UnloadGame();
}

TEST_F(TouchRoutingTest, ALongTouchPicksAThingUp) {
  Press(tree);
  // Counted from the press, there is no ring at 0.15 seconds, a partly filled one at 0.4, and at
  // 0.6 it has gone again.
  Run(0.15);
  EXPECT_FALSE(widgets.IsActive("LongPress Widget"));
  Run(0.25);
  auto* ring = widgets.Get<LongPressWidget>("LongPress Widget");
  ASSERT_TRUE(ring && ring->object->IsActive());
  EXPECT_GT(ring->foreground->fillAmount, 0);
  LookAt("LongPress");
  Run(0.2);
  EXPECT_FALSE(widgets.IsActive("LongPress Widget"));  // the player now holds the thing

  // At the next touch the ring begins empty again. If the player lets go early, the touch was only a tap.
  Lift();
  Tap(nullptr);
  Press(tree);
  // At 0.3 seconds the ring is already on the screen, but the touch is not yet a long one.
  Run(0.3);
  EXPECT_LT(ring->foreground->fillAmount, 0.5f);
  Lift();
  Run(0.1);
  EXPECT_FALSE(widgets.IsActive("LongPress Widget"));
  EXPECT_EQ(ui.GetSelectedTarget(), tree);
}

TEST_F(TouchRoutingTest, AFilmEndsALongTouch) {
  for (bool isToldOfTheEnd : {true, false}) {
    Press(tree);
    ui.SetCinematicMode(true);
    // In the second round the manager never hears that the finger has lifted, so the film itself
    // must end the touch.
    if (isToldOfTheEnd) EXPECT_EQ(Lift(), InputResult::OverrideAndReturn);
    ui.SetCinematicMode(false);
    // Long enough for the ring to show if the old press were still counting.
    Run(0.4);
    EXPECT_FALSE(widgets.IsActive("LongPress Widget"));
    Tap(tree);  // one tap is enough again
    EXPECT_EQ(ui.GetSelectedTarget(), tree);
    Tap(nullptr);
  }
}

TEST_F(TouchRoutingTest, NothingIsPickedUpBehindAScreen) {
  Press(tree);
  Run(0.3);
  EXPECT_TRUE(widgets.IsActive("LongPress Widget"));
  ui.ChangeState(std::make_shared<UIStateBase>(UIState::GUIView));
  // Makes 0.8 seconds since the press, well past the moment at which the tree would be picked up.
  Run(0.5);
  EXPECT_FALSE(widgets.IsActive("LongPress Widget"));
  EXPECT_EQ(ui.GetCurrentState(), UIState::GUIView);
}

TEST_F(TouchRoutingTest, NothingElseIsTouchedWhileAnItemIsDragged) {
  ui.ItemDragStart();
  EXPECT_EQ(Press(tree), InputResult::OverrideAndReturn);
  EXPECT_EQ(Lift(), InputResult::OverrideAndReturn);
  ui.ItemDragRelease();
  Tap(tree);
  EXPECT_EQ(ui.GetSelectedTarget(), tree);
}

TEST_F(TouchRoutingTest, AThingThatIsGoneIsNotSelected) {
  Press(tree);
  // The input still holds this pointer when the finger lifts. Nothing below may use tree any more.
  tree->DestroyNow();
  EXPECT_EQ(Lift(), InputResult::Fallback);
  EXPECT_EQ(ui.GetSelectedTarget(), nullptr);
}

TEST_F(TouchRoutingTest, MarksPlacesInTheTown) {
  DrawnMap map;
  map.LoadTown({".....", ".....", "....."});
  ResourceHelper::SetArchive(E_BUNDLE_TYPE::FX, -1, engine::AssetSource::OpenFolder("assets/fx"));
  auto* town = SceneObject::New("Town Camera")->AddComponent<engine::Camera>();
  town->object->SetPosition({0, 4, -5});
  // From a height of 4, a downward tilt of 38 degrees meets the ground about 5.1 units ahead,
  // close to the origin and midway between the two marks.
  town->object->SetRotation(engine::Quaternion::FromAngles({38, 0, 0}));
  town->depth = -1;

  ui.SetMoveTarget({-2, 0, 0});
  EXPECT_TRUE(ui.IsInTouchMove());
  PositionIndicator* indicator = ui.ShowPositionIndicator({0, 0});
  ASSERT_TRUE(indicator);
  // Held in a Ref, because the object is destroyed later and the test then asks whether it is
  // gone.
  engine::Ref<SceneObject> spot = ui.SetFishingTarget({2, 0, 0});
  EXPECT_EQ(spot->LocalScale(), engine::Vector3());
  Run(0.6);
  EXPECT_EQ(spot->LocalScale(), engine::Vector3::One());
  LookAt("Marks");

  ui.ClearMoveTarget();
  EXPECT_FALSE(ui.IsInTouchMove());
  player->object->SetTag("Player");
  // The test calls the trigger handler itself in place of the physics, after giving the player its
  // tag.
  indicator->OnTriggerEnter(player->object->AddComponent<engine::SphereCollider>());
  EXPECT_TRUE(indicator->hasEntered);
  EXPECT_FALSE(indicator->object->IsActive());
  // The second call comes before any time has passed, and must do no harm while the first is still
  // at work.
  for (int i = 0; i < 2; i++) ui.ClearFishingTarget();
  Run(0.6);
  EXPECT_FALSE(spot);
  EXPECT_NE(ui.SetFishingTarget({2, 0, 0}), nullptr);
  ResourceHelper::SetArchive(E_BUNDLE_TYPE::FX, -1, nullptr);
}

}  // namespace
