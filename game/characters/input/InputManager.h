#pragma once

#include "engine/math/Ray.h"
#include "engine/scene/Ref.h"
#include "game/foundation/ManagerBase.h"

#include <cstdint>
#include <functional>
#include <memory>
#include <vector>

namespace engine {
class Camera;
class EventCamera;
class SceneObject;
}  // namespace engine
class InputBase;
class InputListener;
enum class InputResult : std::int32_t;

// Turns fingers, mouse and keys into touches on the town, and hands them from listener to listener. What begins on the
// interface is not the town's. An object that was tapped gets the message "OnTouch".
class InputManager final : public ManagerBase<InputManager>, public IUpdatable {
 public:
  InputManager();
  ~InputManager() override;

  // Chooses fingers or the mouse, by what this device has.
  void Init();
  InputBase& GetCurrentDevice() const { return *currentDevice; }

  void Update() override;
  void UnloadTown(bool switchTown) override;

  // Once, however often it is added. A high one is asked before all others.
  bool AddInputListener(InputListener& listener, bool high);
  void RemoveInputListener(InputListener& listener);

  // What a touch can hit from now on. The target, if there is one, is hit even through what stands before it.
  void SetParams(engine::SceneObject* target, float distance, std::uint32_t layerMask);
  // While a lesson lets nothing else be touched: the player may have put something before it.
  void SetOnlyTarget(engine::SceneObject* target) { onlyTarget_ = target; }
  engine::SceneObject* GetOnlyTarget() const { return onlyTarget_.Get(); }
  // What can be touched there; nothing when there is no such thing.
  engine::SceneObject* GetRaycastHitObject(const engine::Ray& ray) const;
  engine::SceneObject* GetRaycastHitObject(const engine::Ray& ray, float distance) const;
  engine::SceneObject* FindTouched(const engine::Ray& ray, const engine::Vector3& screenPos) const;
  engine::SceneObject* GetSelectedObject() const { return selectedObject.Get(); }

  // The finger is on the interface.
  bool CheckOverUI();
  // Nothing was touched for longer than so many seconds.
  bool IsIdle(float idlePeriod) const;
  // A touch that began on the interface goes on as the town's.
  void SetTouchBeginValid();
  void ResetTouch();

  // Whether the interface takes touches and keys.
  void Enable2DInput();
  void EnableAllInput();
  void Disable2DInput();
  // While the developer's panel is open, nothing behind it can be pressed.
  void SwitchUICameraEnabledForDebugPanel(bool isEnable);

  // Of the current touch: when it began, in real time; how far it has come in pixels, in all and with its last step;
  // where it was before that step; and the object that it has been on all the time.
  double touchBeginAt = 0;
  float touchDragDistance = 0, touchDragDeltaDistance = 0;
  engine::Vector3 lastTouchDragPos;
  engine::Ref<engine::SceneObject> selectedObject;

 private:
  // The steps of a frame. Those that answer false end it.
  bool ReportTwoFingers();
  bool ReportBegin(const engine::Camera& camera);
  bool ReportGesture(const std::function<InputResult(InputListener&)>& tell);
  void ReportMove(const engine::Camera& camera);
  void ReportEnd(const engine::Ref<engine::Camera>& camera);

  void MoveTo(const engine::Ray& ray, const engine::Vector3& screenPos);
  void DragTo(const engine::Vector3& screenPos);
  // False when a listener wants no more of this touch.
  bool Dispatch(const std::function<InputResult(InputListener&)>& tell);

  std::unique_ptr<InputBase> currentDevice;
  std::vector<InputListener*> listeners;
  float raycastDistance = 100;
  std::uint32_t raycastLayerMask;
  engine::Ref<engine::SceneObject> raycastTarget, onlyTarget_;
  engine::Vector3 touchDragPos;
  bool touchBeginValid = false;  // it began beside the interface
  bool ignoreTouchEvent = false;
  double lastGUIInputTime, lastInputTime;
  std::vector<engine::Ref<engine::EventCamera>> tempUiCameraList;
};
