/*
 * One long session in the played town takes the camera from arrival through zooming, turning and
 * dragging, using device input instead of calls to the controller. The steps build on each other:
 * the zoom, angle and position left by one are where the next begins. Pictures are taken along the
 * way, while the expectations check the pose in numbers.
 */
#include "engine/platform/device/Input.h"
#include "engine/render/camera/Camera.h"
#include "engine/render/materials/Material.h"
#include "engine/render/renderers/Renderer.h"
#include "game/characters/AvatarManager.h"
#include "game/characters/CharacterBase.h"
#include "game/characters/CharacterHelper.h"
#include "game/characters/camera/CameraController.h"
#include "game/characters/camera/PlayerCamera.h"
#include "game/core/GameManager.h"
#include "game/ui/framework/UIManager.h"
#include "game/world/CachedSceneObjects.h"
#include "game/world/helpers/GOHelper.h"
#include "tests/support/game/PlayedTown.h"

namespace {

namespace Input = engine::Input;
using engine::Vector2;
using PlayedCamera = PlayedTown;

TEST_F(PlayedCamera, ShowsTheDressedPlayerAndIsZoomedTurnedAndDragged) {
  constexpr int kStrawHat = 111001;
  Enter();
  Pass(0.3);
  Picture("camera-arrival");
  WaitForAnswer("TownLoadFinishedReq");
  // Scrolling has to wait for both conditions, the outdoor state and the interface's leave to
  // zoom.
  WaitUntil([] {
    return PlayerCamera::Find()->GetCurrentState() == E_CAMERA_STATE::Outdoor && UIManager::Instance().IsAllowZoom();
  });
  Pass(1.5);
  Picture("camera-outdoor");
  CharacterBase* player = AvatarManager::Instance().GetPlayerCharacter();
  ASSERT_TRUE(player);
  CameraController& camera = *GameManager::Scene->CameraController;
  auto playerOnScreen = [&] { return camera.targetCamera->WorldToViewport(player->object->Position()).XY(); };
  EXPECT_LT(Distance(playerOnScreen(), {0.5f, 0.5f}), 0.1f);
  engine::SceneObject* face = GOHelper::FindChild(player->object, "off", true);
  ASSERT_TRUE(face);
  // The material is fetched once and kept in the lambda, so later calls read the same face.
  auto eyes = [material = face->GetComponent<engine::Renderer>()->Material()] {
    return material->GetVector("_UVOffset");
  };
  // The offset is captured once, when the lambda is made; a blink shows as the first difference
  // from it.
  WaitUntil([&, before = eyes()] { return eyes() != before; });

  CharacterHelper::UnequipEquipment(player, kStrawHat, false);
  // Eight notches are meant to reach the near end of the zoom, rate 1, with time for a frame
  // between them.
  for (int step = 0; step < 8; ++step) {
    Input::Scroll(1);
    Pass(0.1);
  }
  Pass(1);
  EXPECT_NEAR(camera.currentZoomRate, 1, 0.01);
  Picture("camera-near");

  float yaw = camera.cameraTransform->Angles().y;
  Input::Press(Input::Key::Right);
  Pass(0.4);
  Input::Release(Input::Key::Right);
  Pass(1.5);
  EXPECT_GT(camera.cameraTransform->Angles().y, yaw + 15);
  EXPECT_GT(Dot(camera.audioListenerTransform->Right(), camera.cameraTransform->Right()), 0.99f)
      << "left and right are seen and heard alike";
  Picture("camera-turned");

  // The ground follows the finger, so dragging to the left takes the player left of the middle.
  Drag(Vector2{760, 300}, Vector2{500, 300}, 0.5);
  Pass(1.5);
  EXPECT_LT(playerOnScreen().x, 0.4f);
  Picture("camera-dragged");

  engine::Vector3 lookedAt = camera.GetLookAtPos();
  // The same gesture moves the view when it begins on open ground, so what is tested is where it
  // starts.
  Drag(Vector2{1218, 60}, Vector2{700, 300});
  EXPECT_LT(Distance(camera.GetLookAtPos(), lookedAt), 0.01f) << "a drag that begins on a button";
}

}  // namespace
