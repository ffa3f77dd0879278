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

// Turns the input of fingers, mouse and keys into touches of the town, and passes them from listener to listener.
// Touches that begin on the interface are left out. An object that was tapped gets the message "OnTouch".
class InputManager final : public ManagerBase<InputManager>, public IUpdatable {
 public:
  InputManager();
  ~InputManager() override;

  // Chooses touch input on handheld devices, and the mouse on others.
  void Init();
  InputBase& GetCurrentDevice() const { return *currentDevice; }

  void Update() override;
  void UnloadTown(bool switchTown) override;

  // Returns false if the listener is there already. With `high` it is put before the present ones, else after them.
  bool AddInputListener(InputListener& listener, bool high);
  void RemoveInputListener(InputListener& listener);

  // Sets what a touch can hit from now on. `target`, if there is one, is hit even through things in front of it.
  void SetParams(engine::SceneObject* target, float distance, std::uint32_t layerMask);
  // Called by lessons in which only this object can be touched. It is hit even if the player has put something in front
  // of it.
  void SetOnlyTarget(engine::SceneObject* target) { onlyTarget_ = target; }
  engine::SceneObject* GetOnlyTarget() const { return onlyTarget_.Get(); }
  // GetRaycastHitObject() and FindTouched() return the touchable object that is hit, or nullptr.
  engine::SceneObject* GetRaycastHitObject(const engine::Ray& ray) const;
  engine::SceneObject* GetRaycastHitObject(const engine::Ray& ray, float distance) const;
  engine::SceneObject* FindTouched(const engine::Ray& ray, const engine::Vector3& screenPos) const;
  engine::SceneObject* GetSelectedObject() const { return selectedObject.Get(); }

  // Whether the finger is on the interface.
  bool CheckOverUI();
  // Whether nothing was touched for longer than `idlePeriod` seconds.
  bool IsIdle(float idlePeriod) const;
  // Makes a touch that began on the interface count as a touch of the town from now on.
  void SetTouchBeginValid();
  void ResetTouch();

  // Switch the touches and keys of the interface on or off.
  void Enable2DInput();
  void EnableAllInput();
  void Disable2DInput();
  // If `isEnable` is true, nothing behind the developer's panel can be pressed. Nothing calls this so far.
  void SwitchUICameraEnabledForDebugPanel(bool isEnable);

  // The current touch: its start in real time; its length in pixels of a screen that is 720 pixels high, in all and in
  // the last step; its position before that step; and the object that it began on and has not left.
  double touchBeginAt = 0;
  float touchDragDistance = 0, touchDragDeltaDistance = 0;
  engine::Vector3 lastTouchDragPos;
  engine::Ref<engine::SceneObject> selectedObject;

 private:
  // The steps of Update(). If one of them returns false, the rest is skipped in this frame.
  bool ReportTwoFingers();
  bool ReportBegin(const engine::Camera& camera);
  bool ReportGesture(const std::function<InputResult(InputListener&)>& tell);
  void ReportMove(const engine::Camera& camera);
  void ReportEnd(const engine::Ref<engine::Camera>& camera);

  void MoveTo(const engine::Ray& ray, const engine::Vector3& screenPos);
  void DragTo(const engine::Vector3& screenPos);
  // Asks the listeners in turn until one handles the input. Returns false if that one answers OverrideAndReturn.
  bool Dispatch(const std::function<InputResult(InputListener&)>& tell);

  std::unique_ptr<InputBase> currentDevice;
  std::vector<InputListener*> listeners;
  float raycastDistance = 100;
  std::uint32_t raycastLayerMask;
  engine::Ref<engine::SceneObject> raycastTarget, onlyTarget_;
  engine::Vector3 touchDragPos;
  bool touchBeginValid = false;  // the touch began outside the interface
  bool ignoreTouchEvent = false;
  double lastGUIInputTime, lastInputTime;
  std::vector<engine::Ref<engine::EventCamera>> tempUiCameraList;
};
