/*
 * A rig read from inline markup is driven through presets, turns, drags and a room's limits, and
 * the resulting pose and lens are compared with numbers that follow from that markup. The fixture
 * leaves the camera settled outdoors, at yaw 350 and zoom rate 1.5, looking at the origin. The
 * tests then call the controller or the player camera and let time pass with Scenes::Run, because
 * a preset without flush is blended in gradually.
 */
#include "game/characters/camera/CameraController.h"

#include "engine/platform/device/Screen.h"
#include "engine/render/camera/Camera.h"
#include "engine/scene/Scene.h"
#include "engine/scene/SceneObject.h"
#include "engine/scene/Template.h"
#include "game/characters/camera/CameraStates.h"
#include "game/characters/camera/PlayerCamera.h"
#include "game/core/GameManager.h"
#include "game/world/CachedSceneObjects.h"
#include "game/world/traits/marks/TraitIndoorCamera.h"
#include "tests/support/EngineTest.h"

namespace {

using engine::SceneObject;
using engine::Vector3;
using enum E_CAMERA_STATE;

// Outdoor and OutdoorEnter name each other as parent, so a lookup that follows overrideFrom has to
// cope with a circle. Zoom rates 1 and 2 are the two ends of the ranges: the initial 1.5 gives a
// height of 10 + 0.5 * 10 = 15, rate 1 a field of view of 30, and rate 2 one of 50.
constexpr const char* kRig = R"(
<object name="Camera"><Camera/><PlayerCamera/>
  <CameraController targetCamera="." cameraTransform="."><presets>
    <preset state="OutdoorInit" overrideFrom="Outdoor" flush="true" defaultYaw="true" defaultZoomRate="true">
      <yaw enable="true" value="350"/> <zoomRate enable="true" value="1.5"/>
    </preset>
    <preset state="Outdoor" overrideFrom="OutdoorEnter">
      <fovRange enable="true" min="30" max="50"/> <distanceRange enable="true" min="10" max="20"/>
      <heightRange enable="true" min="10" max="20"/> <speed enable="true" value="5"/>
    </preset>
    <preset state="OutdoorEnter" overrideFrom="Outdoor">
      <speed enable="true" value="1"/> <rangeX enable="true" min="-20" max="20"/> <rangeY enable="true" min="-9" max="9"/>
    </preset>
    <preset state="Emotion"><yaw enable="true" value="10"/> <zoomRate enable="true" value="1"/></preset>
    <preset state="TryOn"><viewportOffset enable="true" value="-0.5 0"/></preset>
    <preset state="IndoorInit" flush="true"><yaw enable="true" value="180"/></preset>
  </presets></CameraController>
</object>)";

class CameraControllerTest : public engine::EngineTest {
 protected:
  CameraControllerTest() {
    engine::Screen::SetSize(1280, 720);
    rig = SceneObject::Instantiate(engine::Template::Read(kRig)->Root());
    camera = rig->GetComponent<engine::Camera>();
    controller = rig->GetComponent<CameraController>();
    GameManager::Scene->CameraController = controller;
    engine::Scenes::Run(0);
    controller->ApplyPreset(OutdoorInit);
    rig->GetComponent<PlayerCamera>()->ChangeState(std::make_shared<CameraStateOutdoor>());
    engine::Scenes::Run(1.1);
  }

  float Yaw() const { return rig->Angles().y; }

  SceneObject* rig;
  engine::Camera* camera;
  CameraController* controller;
};

TEST_F(CameraControllerTest, APresetInheritsWhatItLeavesOpenEvenFromACircle) {
  auto setting = controller->GetCameraSetting(OutdoorInit);
  // Outdoor is asked first and answers 5, so the 1 of OutdoorEnter behind it does not count.
  // Neither OutdoorInit nor Outdoor sets rangeX, which therefore comes from OutdoorEnter.
  EXPECT_EQ(setting->speed.value, 5) << "the nearer parent";
  EXPECT_EQ(setting->rangeX.max, 20);
  EXPECT_FALSE(controller->GetCameraSetting(BirdsEye));
}

TEST_F(CameraControllerTest, ABlendTurnsTheShortWayAndThePlayersOwnViewComesBackAfterIt) {
  // The rate asked for is cut to 2, the far end, and that becomes the player's own zoom which the
  // last lines expect back.
  EXPECT_EQ(controller->SetZoomRate(3), 2);
  controller->ApplyPreset(Emotion);
  // From 350 to 10 is 20 degrees through zero, or 340 the other way. Looking after each tenth of a
  // second catches a blend that swings through 180 and still ends at 10.
  for (int step = 0; step < 30; ++step) {
    engine::Scenes::Run(0.1);
    ASSERT_TRUE(Yaw() > 349 || Yaw() < 11) << Yaw();
  }
  EXPECT_NEAR(Yaw(), 10, 0.1);
  // Emotion leaves fovRange open, so 30 to 50 stays in force and its zoom rate of 1 gives 30.
  EXPECT_NEAR(camera->fieldOfView, 30, 0.1);
  EXPECT_EQ(controller->currentPreset, Emotion);
  // The camera still looks at the origin, so its distance from the target is the length of its
  // position.
  EXPECT_NEAR(camera->focus, rig->Position().Length(), 0.01);

  controller->SetYaw(90);
  controller->ApplyPreset(Outdoor);
  engine::Scenes::Run(4);
  EXPECT_NEAR(Yaw(), 350, 0.1) << "a turn within a preset's own yaw is not remembered";
  EXPECT_EQ(camera->focus, 0);
  // This is zoom rate 2 from before Emotion, not the 1 that Emotion brought.
  EXPECT_NEAR(camera->fieldOfView, 50, 0.1);
  EXPECT_TRUE(controller->isIdle);
}

TEST_F(CameraControllerTest, ALongTurnTakesNoMoreInputAndAStillCameraStaysWhereItIs) {
  // Starting from 350 this is half a circle, long enough for input to be shut out meanwhile.
  controller->SetYaw(170);
  engine::Scenes::Run(0.05);
  EXPECT_TRUE(controller->ignoreRotateInput);
  EXPECT_FALSE(controller->isIdle);
  engine::Scenes::Run(20);
  EXPECT_FALSE(controller->ignoreRotateInput);
  EXPECT_NEAR(Yaw(), 170, 0.1);
  // The height follows from zoom rate 1.5, so 15 shows that twenty seconds of turning and resting
  // moved nothing else.
  EXPECT_NEAR(rig->Position().y, 15, 0.01);
}

TEST_F(CameraControllerTest, AnOffsetPutsThePointAsideOnAWideAndOnAnUprightScreen) {
  controller->ApplyPreset(TryOn);
  controller->FlushCamera();
  // The offset counts in half widths: 0.5 - 0.5 / 2 = 0.25.
  EXPECT_NEAR(camera->WorldToViewport({}).x, 0.25, 1e-3);
  EXPECT_NEAR(camera->WorldToViewport({}).y, 0.5, 1e-3);

  engine::Screen::SetSize(720, 1280);
  controller->FlushCamera();
  EXPECT_FLOAT_EQ(camera->fieldOfView, 67.5f);
  EXPECT_LT(camera->WorldToViewport({}).x, 0.4);
  // The screen size is not part of the rig and would outlast this test.
  engine::Screen::SetSize(1280, 720);
}

TEST_F(CameraControllerTest, TheGroundFollowsTheFingerGlidesOnAndStopsAtTheLimits) {
  auto* player = rig->GetComponent<PlayerCamera>();
  player->TouchMoveDelta({640, 360}, {400, 300});
  engine::Scenes::Run(2);
  // The origin was in the middle of the screen, where the finger came down, so it has to end up
  // under the finger.
  EXPECT_LT(Distance(camera->WorldToScreen({}).XY(), {400, 300}), 1);

  player->TouchMoveDelta({640, 360}, {600, 360});
  engine::Scenes::Run(0.02);
  float whenLifted = controller->GetLookAtPos().x;
  // Lifting adds the glide at once, as no time passes before the next reading; a second lift has
  // nothing left to add.
  controller->UnboostSpeed();
  float glidedTo = controller->GetLookAtPos().x;
  EXPECT_GT(glidedTo, whenLifted + 0.1f);
  controller->UnboostSpeed();
  EXPECT_EQ(controller->GetLookAtPos().x, glidedTo);

  // The finger is still down when the camera turns to something else.
  player->TouchMoveDelta({640, 360}, {600, 360});
  SceneObject* speaker = SceneObject::New();
  controller->SetLookAtTarget(speaker);
  controller->UnboostSpeed();
  EXPECT_EQ(controller->lookAtTarget, speaker);

  controller->SetLookAtTarget(Vector3(99, 0, -99));
  // The limits of OutdoorEnter apply: x is cut to 20, and rangeY bounds the world's z at -9.
  // Passing true skips them.
  EXPECT_EQ(controller->GetLookAtPos(), Vector3(20, 0, -9));
  controller->SetLookAtTarget(Vector3(99, 0, -99), true);
  EXPECT_EQ(controller->GetLookAtPos(), Vector3(99, 0, -99));
}

TEST_F(CameraControllerTest, ARoomHasItsOwnViewWhichIsNotTakenOutdoors) {
  auto* room = SceneObject::New()->AddComponent<TraitIndoorCamera>();
  room->yawRange = {true, 100, 200};
  room->lookAtPos = {true, {3, 4}};
  controller->isOutdoor = false;
  controller->ApplyPreset(*controller->GetCameraSetting(IndoorInit), room);
  EXPECT_NEAR(Yaw(), 180, 0.1);
  EXPECT_EQ(controller->currentLookAt, Vector3(3, 0, 4));
  // TryOn has no yaw of its own, so the turn counts as the player's. The room cuts 300 to 200 and
  // the outdoor yaw is kept apart from it.
  controller->ApplyPreset(TryOn);
  controller->FlushCamera();
  controller->SetYaw(300);
  EXPECT_EQ(controller->currentIndoorYaw, 200);
  EXPECT_NEAR(controller->currentOutdoorYaw, 350, 0.1);
}

}  // namespace
