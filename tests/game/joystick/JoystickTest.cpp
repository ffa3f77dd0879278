/*
 * Plays the joystick mode in a running field: a test enters the field, takes the stick through its
 * button, drags a finger or raw touches, lets time pass, and then looks at the player, the camera
 * and the widgets. Push leaves the finger down, so that a test can watch the walk go on and must
 * release the finger before the next push. The cases cover walking, the shore, harvesting, the
 * ways out of the mode, and several fingers at once.
 */
#include "engine/math/Numbers.h"
#include "engine/physics/Collider.h"
#include "engine/physics/Physics.h"
#include "engine/platform/device/Device.h"
#include "engine/platform/device/Input.h"
#include "engine/widgets/Panel.h"
#include "game/characters/input/InputManager.h"
#include "game/characters/input/VrModeController.h"
#include "game/characters/states/ActionStates.h"
#include "game/characters/sync/CharacterNetSync.h"
#include "game/foundation/LayerDef.h"
#include "game/interaction/TargetActionController.h"
#include "game/ui/framework/WidgetManager.h"
#include "game/world/grid/GridSystem.h"
#include "tests/game/fields/PlayedFields.h"

namespace {

using engine::Vector2;
namespace Input = engine::Input;

// Lies in the left part of the screen, where a touch brings up the stick. Drags are measured from
// here.
constexpr Vector2 kThumb{250, 250};

class Joystick : public PlayedFields {
 protected:
  // The device description is shared by the whole process, so a test that called UseTouchScreen
  // would otherwise leave a handheld device to the tests after it.
  ~Joystick() override { engine::Device::SetDescription(device_); }

  static CameraSetting& View() { return GameManager::Scene->CameraController->currentSetting; }
  static bool IsSteering() { return UIManager::Instance().IsInJoystickMode(); }
  static bool IsWalkable(GridPos cell) { return GridSystem::Instance().IsWalkable(true, cell.gridX, cell.gridY); }

  // Sets the target angle along with the angle, so that the player doesn't turn back to an older
  // target. Angles are in degrees: 0 looks towards growing y, 180 towards falling y. A failed
  // ASSERT leaves this helper but not the test that called it.
  void TakeTheStick(float facing) {
    Player().SetAngle(facing);
    Player().targetAngle = facing;
    Touch("RT/V/Joystick");
    Pass(2);
    ASSERT_TRUE(IsSteering());
  }

  void Push(Vector2 drag, double seconds) {
    finger.Press(kThumb);
    finger.Move(kThumb + drag, 0.05);
    Pass(seconds);
  }

  // Init has to come after the new description, so that the input manager starts on a handheld
  // device.
  void UseTouchScreen() {
    auto phone = device_;
    phone.IsHandheld = true;
    engine::Device::SetDescription(phone);
    InputManager::Instance().Init();
  }

  // Returns the last cell of a free stretch that leads south into water, or an empty optional if there is none.
  static std::optional<GridPos> FindShore() {
    // The ray starts at height 30 and reaches down to -30. Its mask includes the ground, so ground
    // lying above the water is hit first and the cell doesn't count as water.
    auto isWater = [](int x, int y) {
      engine::Ray down{{static_cast<float>(x), 30, static_cast<float>(y)}, -engine::Vector3::Up()};
      auto hit =
          engine::Physics::Raycast(down, 60, static_cast<int>(LayerDef::maskForWater | LayerDef::maskForGroundHeight));
      return hit && hit.collider->object->Layer() == LayerDef::water;
    };
    for (int x = 5; x < 80; x++) {
      for (int y = -60; y < 80; y++) {
        // For a result (x, y), the six cells from y to y + 5 are walkable, y - 1 is not, and y - 2
        // is water. That leaves room to start five cells north of the edge and walk straight at
        // it.
        bool isFree = true;
        for (int ahead = 0; ahead < 6; ahead++) isFree = isFree && IsWalkable({x, y + ahead});
        if (isFree && !IsWalkable({x, y - 1}) && isWater(x, y - 2)) return GridPos(x, y);
      }
    }
    return {};
  }

 private:
  // Read when the fixture is built, before a test can change the description.
  engine::Device::Description device_ = engine::Device::Describe();
};

TEST_F(Joystick, SteersThePlayerUpToTheWaterUntilTheExitButtonIsTouched) {
  EnterAt({14.5f, 12.5f});
  auto shore = FindShore();
  ASSERT_TRUE(shore);
  Vector2 edge(static_cast<float>(shore->gridX), static_cast<float>(shore->gridY));
  StandAt(edge + Vector2(0, 5));
  TakeTheStick(180);
  // Noted before the walk, because only a later, higher ID shows that the movement was reported.
  std::int64_t reports = Player().GetComponent<CharacterNetSync>()->GetCurrentSyncID();
  // The character dances until it is stopped.
  Player().ChangeState(std::make_shared<CharacterStatePlayAnim>("joy01", false));

  Push({0, 140}, 0.3);
  Picture("steering");
  // The base of the stick appears under the thumb and not at a fixed place.
  EXPECT_NEAR(Distance(engine::Finger::PointOf(*WaitFor("Joystick Widget/Base")).value(), kThumb), 0, 1);
  Pass(4);
  Picture("at-the-water");
  EXPECT_LT(Distance(Player().currentPosition, edge), 1.5f);
  EXPECT_TRUE(IsWalkable(Player().CurrentGridPos()));
  EXPECT_GT(Player().GetComponent<CharacterNetSync>()->GetCurrentSyncID(), reports) << "the others are told";
  finger.Release();
  // A drag of 14 instead of 140 makes small steps, which must stop at the edge as well.
  Push({0, 14}, 3);
  EXPECT_TRUE(IsWalkable(Player().CurrentGridPos())) << "nor does creeping get past the edge";
  finger.Release();

  // Pulling the stick down leads away from the water, back to growing y.
  Push({0, -140}, 0.5);
  finger.Release();
  Vector2 stopped = Player().currentPosition;
  EXPECT_GT(stopped.y, edge.y + 1);
  // With no finger down the player stands still, the stick disappears, and the exit button fades
  // to an alpha of 0.
  Pass(4);
  EXPECT_EQ(Player().currentPosition, stopped);
  EXPECT_FALSE(Find("Joystick Widget/Base"));
  auto* wayOut = WidgetManager::Instance().Get<engine::Panel>("ExitJoystickButton");
  EXPECT_EQ(wayOut->alpha, 0);

  // A touch on the right brings the exit button back without steering, which is why the player is
  // still at the same place after leaving.
  finger.Press(Vector2(900, 600));
  Pass(0.6);
  EXPECT_EQ(wayOut->alpha, 1);
  finger.Release();
  Touch("ExitJoystickButton/Close");
  Pass(2);
  Picture("left");
  EXPECT_TRUE(IsFree());
  EXPECT_EQ(Player().currentPosition, stopped);
  EXPECT_FALSE(Player().GetComponent<VrModeController>()->IsVrMode());
  EXPECT_FALSE(Find("ExitJoystickButton"));

  // The back key is the second way out of the mode.
  TakeTheStick(0);
  PressBack();
  Pass(0.2);
  EXPECT_TRUE(IsFree());
}

TEST_F(Joystick, AQuickTapOnAThingEndsTheWalkAndSelectsIt) {
  EnterAt({14.5f, 11.5f});
  engine::Vector3 way = Soil(1)->Position() - Player().object->Position();
  // The arguments are x before z because 0 degrees points along z. A way of (1, 0, 1) gives 45.
  TakeTheStick(std::atan2(way.x, way.z) * engine::kDegrees);
  // Starts below the 1.6 expected later, so that the closer view must come from the tap.
  GameManager::Scene->CameraController->SetZoomRate(1.2f);
  Pass(2);
  // A touch of 0.3 seconds is no tap, so it neither selects the soil nor ends the walk.
  Hold(Soil(1), 0.3);
  EXPECT_TRUE(IsSteering());
  Tap(Soil(1));
  Pass(1);
  Picture("tapped");
  EXPECT_FALSE(IsSteering());
  EXPECT_EQ(UIManager::Instance().GetSelectedTarget(), Soil(1));
  EXPECT_GE(View().zoomRate.value, 1.6f);
  EXPECT_FALSE(Player().GetComponent<VrModeController>()->IsVrMode());
}

TEST_F(Joystick, HarvestsTheRipeCropsOnItsWay) {
  EnterAt({13.5f, 11.5f});
  TakeTheStick(180);
  // Nothing touches the crop itself: the request has to come from walking past it.
  Push({0, 140}, 1);
  WaitForAnswer("FarmCropCollectReq");
  finger.Release();
  Pass(3);
  EXPECT_FALSE(Plot(6)->Crop);
  EXPECT_TRUE(IsSteering());
}

TEST_F(Joystick, OtherFingersTurnTiltAndZoomWhicheverCameFirst) {
  EnterAt({14.5f, 12.5f});
  TakeTheStick(90);
  UseTouchScreen();
  auto down = [&](int number, Vector2 point) {
    Input::TouchDown(number, point);
    Pass(0.15);
  };
  auto move = [&](int number, Vector2 point) {
    Input::TouchMove(number, point);
    Pass(0.15);
  };
  auto up = [&](int number) {
    Input::TouchUp(number);
    Pass(0.15);
  };

  Vector2 start = Player().currentPosition;
  down(0, {900, 400});
  // 30 points to the right turn the view by 10 degrees, from 90 to 100.
  move(0, {930, 400});
  EXPECT_NEAR(View().yaw.value, 100, 0.01);
  // This move goes 2 across and 15 up or down, so it tilts the view. The yaw stays at 100, as the
  // target angle further on shows.
  move(0, {932, 385});
  EXPECT_NEAR(View().xaw.value, 24, 0.01);
  float zoom = View().zoomRate.value;
  // The fingers are 100 apart, then 110, so the zoom rate is divided by 110 / 100 = 1.1.
  down(1, {1032, 385});
  move(1, {1042, 385});
  EXPECT_NEAR(View().zoomRate.value, zoom / 1.1f, 0.01);
  EXPECT_EQ(Player().currentPosition, start) << "the right half has no stick";

  // The thumb touches the screen again while the other finger stays down.
  up(0);
  down(0, kThumb);
  // Pushing right means 90 degrees from where the camera looks: 100 + 90 = 190.
  move(0, kThumb + Vector2(100, 0));
  EXPECT_NEAR(Player().targetAngle, 190, 0.01);
  Vector2 way = Player().currentPosition - start;
  // atan2 gives about -170 for a heading of 190, so the two are compared with DeltaAngle. The wide
  // margin allows for the curve walked while turning.
  EXPECT_NEAR(engine::DeltaAngle(std::atan2(way.x, way.y) * engine::kDegrees, 190), 0, 15);
  // With the other finger on the stick, this one turns the view instead of zooming: 30 points to
  // the left take 10 degrees off, back to 90.
  move(1, {1012, 385});
  EXPECT_NEAR(View().yaw.value, 90, 0.01);
  up(1);
  EXPECT_TRUE(Find("Joystick Widget/Base"));
  up(0);
  EXPECT_FALSE(Player().IsMoving());
}

}  // namespace
