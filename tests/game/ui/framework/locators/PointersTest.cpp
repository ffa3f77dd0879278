/*
 * Checks the widgets that point at things: the finger, the arrows and the guides. The targets are
 * objects of the town or of the interface, and the tests let time pass and then compare the
 * pointer's place, in points from the middle of the screen, with that of its target. The finger
 * clears `oldTarget` when it has arrived, which the tests use to tell a glide from its end. The
 * finger's gesture and the arrows also have to remove their widgets by themselves.
 */
#include "engine/scene/Scene.h"
#include "engine/widgets/Label.h"
#include "game/ui/framework/components/placement/TFollowObject.h"
#include "game/ui/framework/locators/ArrowWidget.h"
#include "game/ui/framework/locators/FingerWidget.h"
#include "game/ui/framework/locators/GuideWidgets.h"
#include "game/world/objects/PhysicalObject.h"
#include "tests/support/game/WidgetTest.h"

using engine::SceneObject;
using engine::Vector3;

namespace {

class PointersTest : public WidgetTest {
 protected:
  engine::Camera* townCamera = ShowTown();
  MyAvatarData& player = NewPlayer();

  FingerWidget* ShowFinger() {
    widgets.Show("Finger Widget");
    return widgets.Get<FingerWidget>("Finger Widget");
  }
  // Returns the finger's place in points from the middle of the screen.
  engine::Vector2 PlaceOf(const FingerWidget* finger) const {
    // The finger tells its place in world coordinates. The root turns it into points, so it can be
    // compared with town and interface targets alike.
    return root->object->PointToLocal(finger->GetFingerPos()).XY();
  }
};

TEST_F(PointersTest, TheFingerGlidesToOneThingAfterTheOther) {
  FingerWidget* finger = ShowFinger();
  ASSERT_TRUE(finger);
  engine::Scenes::Run(0.05);
  SceneObject* button = MakeObject("Button", {300, 0});
  finger->target = finger->oldTarget = button;
  engine::Scenes::Run(0.5);
  EXPECT_TRUE(finger->oldTarget);
  // After half a second the finger is on its way to 300 and has not arrived, so `oldTarget` is
  // still set.
  EXPECT_NEAR(PlaceOf(finger).x, 180, 15);
  engine::Scenes::Run(0.5);
  EXPECT_FALSE(finger->oldTarget);
  finger->press();
  EXPECT_TRUE(finger->object->Find("Child/Finger/Press")->IsActive());
  SceneObject* sickle = MakeFrom("<object name=\"Sickle\" template=\"Prefabs/Widgets/Target Action Button\"/>");
  EXPECT_FALSE(finger->SetDragIcon(sickle)->At("BG")->IsActive()) << "the whole button would hide the finger";

  SceneObject* barn = SceneObject::New("Barn");
  barn->SetPosition({-2, 1, 0});
  finger->target = finger->oldTarget = barn;
  engine::Scenes::Run(2);
  EXPECT_FALSE(finger->oldTarget);
  // The barn stands in the town at -2, 1, which is -200, 100 in points. The finger has to convert
  // the place of such a target.
  EXPECT_LT(Distance(PlaceOf(finger), engine::Vector2{-200, 100}), 2);
  finger->release();
  EXPECT_FALSE(finger->object->Find("Child/Finger/Press")->IsActive());
}

TEST_F(PointersTest, TheFingerShowsAGestureByItself) {
  FingerWidget* finger = ShowFinger();
  finger->dragMode = true;
  finger->LoopCount = 1;
  finger->target = SceneObject::New("Field");
  finger->target->SetPosition({1, 1, 0});
  engine::Scenes::Run(0.9);
  // The times add up: hidden at 0.9 seconds, pressing on the field at 1.8, moved sideways at 3.1.
  // At 4.1 the single loop is over and the widget is gone.
  EXPECT_FALSE(finger->object->Find("Child")->IsActive());
  engine::Scenes::Run(0.9);  // the finger has arrived and presses
  EXPECT_TRUE(finger->object->Find("Child/Finger/Press")->IsActive());
  EXPECT_LT(Distance(PlaceOf(finger), engine::Vector2{100, 100}), 2);
  engine::Scenes::Run(1.3);
  EXPECT_GT(PlaceOf(finger).x, 150);
  engine::Scenes::Run(1);
  EXPECT_FALSE(widgets.Find("Finger Widget"));
}

TEST_F(PointersTest, ArrowsGoByThemselves) {
  SceneObject* barn = SceneObject::New("Barn");
  auto* arrow = widgets.Show<ArrowWidget>("Touch Arrow Back Widget")->SetTarget(barn, 1)->SetDestroyAfter(1);
  engine::Scenes::Run(0.5);
  // The barn is at the origin, and the arrow points from one unit above it, which is 100 points.
  EXPECT_LT(Distance(arrow->object->LocalPosition(), Vector3(0, 100)), 1);
  arrow = widgets.Show<ArrowWidget>("Touch Arrow Back Widget")->SetDestroyAfter(1);
  engine::Scenes::Run(0.9);
  // By now 1.4 seconds have passed since the first arrow was shown. The widget is still there, so
  // the second call has started its time anew.
  EXPECT_TRUE(widgets.Find("Touch Arrow Back Widget"));
  engine::Scenes::Run(0.5);
  EXPECT_FALSE(widgets.Find("Touch Arrow Back Widget"));
}

TEST_F(PointersTest, GuidesFindTheirTexts) {
  tables.Set("L10N.UIString", R"({"Tutorial_Farm": "Sow!", "Tutorial_Farm_Title": "The farm", "Tutorial_Bare": "Bare",
      "Tutorial_Bare_Title": "", "Tutorial_End_": "End", "Tutorial_End__Title": "", "OK": "OK"})");
  auto* guide = widgets.Show<TutorialGuideWidget>("TutorialGuideWidget");
  engine::Scenes::Run(0.1);
  // "T01_Farm" loses the part before its underscore and finds Tutorial_Farm, while "Bare" is used
  // as it is. In "End_" nothing follows the underscore, so the whole phase stays in the key.
  for (auto [phase, text] : {std::pair("T01_Farm", "Sow!"), std::pair("Bare", "Bare"), std::pair("End_", "End")}) {
    guide->SetTutorialPhase(phase);
    EXPECT_EQ(TextOf(guide->object, "Child/Label"), text) << phase;
  }
}

TEST_F(PointersTest, LookRightOnEveryScreen) {
  SceneObject* barn = SceneObject::New("Barn");
  SceneObject* button = MakeFrom("<object name=\"Button\" template=\"UI/Button\" position=\"300 -100 0\"/>");
  LookAt(
      "pointers",
      [&] {
        widgets.Show<ArrowWidget>("Touch Arrow Back Widget")->SetTarget(barn, 1);
        widgets.Show<ArrowWidget>("Touch Arrow Surface Widget")->SetTarget(button);
        FingerWidget* finger = ShowFinger();
        finger->target = MakeObject("Place", {-300, -100});
        finger->press();
      },
      1.05);
  // The pointers are removed by name so that they are not in the second picture.
  for (auto* name : {"Touch Arrow Back Widget", "Touch Arrow Surface Widget", "Finger Widget"}) widgets.Destroy(name);
  LookAt("level-guide", [&] { widgets.Show<LevelGuideWidget>("LevelGuide Widget"); }, 0.8);
}

}  // namespace
