/*
 * Plays two-finger gestures on a touch screen and checks what they do to a thing under them, to
 * the camera and to a thing being carried. Each test puts the first finger down through the
 * inherited `finger`; Pinch then brings in the second one, moves it and lifts both. The device
 * description outlives a test, so the fixture changes it beforehand and puts it back afterwards.
 */
#include "engine/platform/device/Device.h"
#include "game/characters/input/InputManager.h"
#include "game/data/town/ArtifactData.h"
#include "game/data/town/production/FactoryData.h"
#include "game/interaction/TargetActionController.h"
#include "tests/game/placing/EditedTown.h"

namespace {

using engine::Vector2;

// A player with two fingers on a touch screen.
class TwoFingers : public EditedTown {
 protected:
  TwoFingers() {
    // A copy, so that device_ still holds the earlier description when the destructor restores it.
    auto phone = device_;
    phone.IsHandheld = true;
    engine::Device::SetDescription(phone);
    InputManager::Instance().Init();
  }
  ~TwoFingers() override {
    engine::Device::SetDescription(device_);
    InputManager::Instance().Init();
  }

  // Moves a second finger while the first one is down, and lifts both.
  void Pinch(Vector2 from, Vector2 to) {
    // The first finger has to be down already. The second one is lifted before it, so for a moment
    // a single finger is left on the screen.
    second_.Press(from);
    second_.Move(to);
    second_.Release();
    finger.Release();
    Pass(0.3);
  }

 private:
  engine::Device::Description device_ = engine::Device::Describe();
  engine::Finger second_{[this] { Pass(0.02); }, 1};
};

TEST_F(TwoFingers, APinchOverAThingDoesNotTouchIt) {
  InstanceID mill{IdentifierType::Factory, 1};
  Enter();
  WaitForAnswer("TownLoadFinishedReq");
  GoTo((*Data().Factories.Find(1))->GridPos);
  Vector2 onMill = PointOf(mill);
  finger.Press(onMill);
  // Both ends lie equally far from the first finger (90² + 60² = 60² + 90²), so this gesture turns
  // without spreading.
  Pinch(onMill + Vector2(90, 60), onMill + Vector2(60, 90));
  EXPECT_FALSE(UIManager::Instance().GetSelectedTarget());
  Tap(mill);
  Pass(1);
  EXPECT_EQ(State(), UIState::GUIView) << "the first tap counts";
}

// A computer with a touch screen and a mouse.
TEST_F(TwoFingers, ZoomAndTurnOnAComputerToo) {
  engine::Device::SetDescription({});
  InputManager::Instance().Init();
  EnterAt({11, 9});
  const CameraSetting& camera = GameManager::Scene->CameraController->currentSetting;
  float zoom = camera.zoomRate.value, yaw = camera.yaw.value;
  finger.Press({500, 300});
  // The distance between the fingers grows from about 141 to 292 and the line between them turns
  // from 45 to 31 degrees, so one gesture has to change both values.
  Pinch({600, 400}, {750, 450});
  EXPECT_LT(camera.zoomRate.value, zoom);
  EXPECT_NE(camera.yaw.value, yaw);

  // The next single finger drags the camera at once, as the mouse does.
  finger.Press({640, 500});
  finger.Move(Vector2(500, 500));
  EXPECT_TRUE(AvatarManager::Instance().GetPlayerCharacter()->IsCameraDragging());
  finger.Release();
}

TEST_F(TwoFingers, APinchEndsADragOfTheCamera) {
  EnterAt({11, 9});
  const PlayerCharacter& player = *AvatarManager::Instance().GetPlayerCharacter();
  finger.Press({640, 500});
  finger.Move(Vector2(500, 500));
  EXPECT_TRUE(player.IsCameraDragging());
  Pinch({640, 360}, {600, 300});
  Pass(7);
  EXPECT_FALSE(player.IsCameraDragging());
}

TEST_F(TwoFingers, APinchSetsDownWhatIsCarriedAndEndsTheScrolling) {
  EnterAt({11, 9});
  InstanceID lantern{IdentifierType::FieldDeco, 1};
  GoTo((*Data().FieldDecos.Find(1))->GridPos);
  finger.Press(PointOf(lantern));
  WaitUntil([] { return State() == UIState::PlaceOutdoorSelect; });
  finger.Move(Vector2(1270, 360));
  Pass(0.2);
  Pinch({640, 360}, {600, 300});
  // Taken right after the fingers are lifted: if the scrolling went on, the camera would move away
  // from here while time passes.
  auto place = GameManager::Scene->CameraController->GetLookAtPos();
  Pass(1);
  EXPECT_LT((GameManager::Scene->CameraController->GetLookAtPos() - place).Length(), 0.1f);
  EXPECT_TRUE(Find("MoveOutdoor Widget"));
  // Set down means resting exactly on its cell, not somewhere between two cells.
  EXPECT_EQ(Held()->Placement.PlacePos, Vector2(Held()->Placement.GridPos.gridX, Held()->Placement.GridPos.gridY));
}

TEST_F(TwoFingers, APinchRightAfterALongPressLeavesTheButtons) {
  EnterAt({11, 9});
  InstanceID lantern{IdentifierType::FieldDeco, 1};
  GoTo((*Data().FieldDecos.Find(1))->GridPos);
  finger.Press(PointOf(lantern));
  WaitUntil([] { return State() == UIState::PlaceOutdoorSelect; });
  Pinch({640, 360}, {600, 300});
  Touch("MoveOutdoor Widget/Cancel");
  Pass(1);
  EXPECT_EQ(State(), UIState::Normal);
}

}  // namespace
