#pragma once

#include "engine/math/Vector.h"
#include "engine/reactive/Subscription.h"
#include "engine/scene/Ref.h"
#include "game/interaction/UIStateBase.h"

#include <array>
#include <optional>

namespace engine {
class Camera;
}
class CameraController;
class CharacterBase;
class JoyStickWidget;
enum class ActionState : std::int32_t;

// The player steers the character with a stick that appears where a finger touches the left half of the screen. Another
// finger turns the camera, two without the stick zoom, and a quick tap on a thing ends the walk and selects it.
class UIStateJoystick final : public UIStateBase {
 public:
  UIStateJoystick() : UIStateBase(UIState::Joystick) {}

  void Enter() override;
  void Leave() override;
  void Update() override;
  bool HasCameraStateControl() const override { return true; }
  // No touch gets past it, to the camera or to the character.
  InputResult OnTouchTwo(const Vector3& pos0, const Vector3& pos1, bool start0, bool start1, bool end0,
                         bool end1) override;

 private:
  void FadeInButton() { FadeButton(1); }
  void FadeOutButton() { FadeButton(0); }
  void FadeButton(float alpha);
  void ResetButtonHideTimer();

  void BeginTouch(int finger);
  // True when it was a tap that has ended this state.
  bool EndTouch(int finger);
  // Whether a touch there takes the stick, which then comes to lie under it.
  bool IsStartWithThumb(const Vector3& screenPos);
  // Which of the positions is the stick's; -1 when its finger is not among them.
  int GetMovingIdx() const;
  void Steer(engine::Vector2 drag);
  void WalkTowards(const Vector3& goal);
  void StopStick();
  void Pinch();
  void TurnCamera(const Vector3& screenPos);

  // An action may put another thing in the target's place.
  static bool CheckShouldQuitState(engine::Ref<engine::SceneObject>& target, const Ray& ray, const Vector3& screenPos,
                                   ActionState& result);
  static void DoEndActon(engine::Ref<engine::SceneObject> target, ActionState state);

  engine::Ref<CharacterBase> characterController;
  engine::Ref<CameraController> cameraController;
  engine::Ref<engine::Camera> mainCamera;
  engine::Ref<JoyStickWidget> widget;
  int tweenID = 0;
  float exitAlpha_ = 0;                 // which the button out has, or is on its way to
  engine::SubscriptionSet disposables;  // the exit button's timer

  // In pixels; zero stands for no finger.
  std::array<Vector3, 2> poses;     // in the order in which the fingers came
  std::array<Vector3, 2> prePoses;  // where each finger was last, by its number
  Vector3 joystickCenterPos, lastRotPos;
  std::array<std::optional<double>, 2> touchTimeDic;  // when each came down
  int movePosIndex = -1;                              // the number of the finger that holds the stick
  bool charactorMoving = false;
  bool zooming = false;
  float zoomDistance = 0;
};
