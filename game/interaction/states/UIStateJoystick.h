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
// finger turns the camera. While no finger holds the stick, two fingers zoom. A quick tap on a thing ends this state
// and selects the thing.
class UIStateJoystick final : public UIStateBase {
 public:
  UIStateJoystick() : UIStateBase(UIState::Joystick) {}

  void Enter() override;
  void Leave() override;
  void Update() override;
  bool HasCameraStateControl() const override { return true; }
  // Takes every touch, so that none reaches the camera or the character in another way.
  InputResult OnTouchTwo(const Vector3& pos0, const Vector3& pos1, bool start0, bool start1, bool end0,
                         bool end1) override;

 private:
  void FadeInButton() { FadeButton(1); }
  void FadeOutButton() { FadeButton(0); }
  void FadeButton(float alpha);
  void ResetButtonHideTimer();

  void BeginTouch(int finger);
  // Returns true if the touch was a tap that has ended this state.
  bool EndTouch(int finger);
  // Returns whether `screenPos` is in the half of the screen that belongs to the stick. If so, a hidden stick is moved
  // there.
  bool IsStartWithThumb(const Vector3& screenPos);
  // Returns the index in `poses` of the finger that holds the stick, or -1 if there is none.
  int GetMovingIdx() const;
  void Steer(engine::Vector2 drag);
  void WalkTowards(const Vector3& goal);
  void StopStick();
  void Pinch();
  void TurnCamera(const Vector3& screenPos);

  // Returns whether a tap on `target` ends this state. An action may replace `target` with another object.
  static bool CheckShouldQuitState(engine::Ref<engine::SceneObject>& target, const Ray& ray, const Vector3& screenPos,
                                   ActionState& result);
  static void DoEndActon(engine::Ref<engine::SceneObject> target, ActionState state);

  engine::Ref<CharacterBase> characterController;
  engine::Ref<CameraController> cameraController;
  engine::Ref<engine::Camera> mainCamera;
  engine::Ref<JoyStickWidget> widget;
  int tweenID = 0;
  float exitAlpha_ = 0;                 // alpha that the exit button has or is fading to
  engine::SubscriptionSet disposables;  // timer that fades out the exit button

  // Positions on the screen in pixels. Zero stands for no finger.
  std::array<Vector3, 2> poses;     // in the order in which the fingers came down
  std::array<Vector3, 2> prePoses;  // last position of each finger, by its number
  Vector3 joystickCenterPos, lastRotPos;
  std::array<std::optional<double>, 2> touchTimeDic;  // when each finger came down, in real time
  int movePosIndex = -1;                              // number of the finger that holds the stick, or -1
  bool charactorMoving = false;
  bool zooming = false;
  float zoomDistance = 0;
};
