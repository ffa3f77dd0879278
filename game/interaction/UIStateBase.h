#pragma once

#include "game/core/events/InputListener.h"
#include "game/foundation/Action.h"
#include "game/foundation/scene/GOAction.h"
#include "game/foundation/states/StateBaseEx.h"
#include "game/foundation/states/StateRefTracker.h"
#include "game/ui/framework/UIState.h"

#include <cstdint>
#include <memory>
#include <string_view>

class EventBase;

// A state of the interface: what the player is doing, and what touches do meanwhile. Touches that a state does not
// handle go on to the camera and the player's character.
class UIStateBase : public StateBaseEx, public InputListener {
 public:
  explicit UIStateBase(UIState id) : StateBaseEx(static_cast<int>(id)) {}

  // Enter() tells the input manager what touches can hit. Overrides of Leave() must call Leave().
  void Enter() override;
  void Leave() override;

  InputResult OnTouchBegin(engine::SceneObject* hitObject, const Ray& ray, const Vector3& screenPos) override;
  InputResult OnTouchMove(const Ray& ray, const Vector3& screenPos) override;
  InputResult OnTouchEnd(const Ray& ray, const Vector3& screenPos) override;
  InputResult OnZoom(float zoomRate) override;
  InputResult OnRotate(float deltaAngle) override;
  InputResult OnTouchTwo(const Vector3& leftPos, const Vector3& rightPos, bool start0, bool start1, bool end0,
                         bool end1) override;

  // Whether touching an object offers the actions for it.
  virtual bool IsTargetActionAllowed() const { return false; }
  // If true, PlayerCamera keeps its present state instead of choosing the one that suits the scene.
  virtual bool HasCameraStateControl() const { return false; }
  // What touches can hit: the greatest distance, the layers, and an object that is hit before all others if the touch's
  // ray passes through it.
  virtual float GetMaxTouchDistance() const { return 40; }
  virtual std::uint32_t GetTouchLayerMask() const;
  virtual engine::SceneObject* GetTouchTarget() const { return nullptr; }
  // Returns true if the state has handled the event.
  virtual bool OnMessage(const std::shared_ptr<const EventBase>& msg);

  // GetUIStateHostage() returns an object that is destroyed when the state is left, WhileCurrent() a callback that only
  // runs until then.
  engine::SceneObject* GetUIStateHostage() { return stateRefTracker.On(); }
  GOAction<>::Pointer WhileCurrent(Core::Action<> action);

 protected:
  void ApplyTouchParams() const;
  // ShrinkMainHUD() slides the HUD out of view. ClearScreen() also closes the screens beside it.
  static void ShrinkMainHUD();
  static void ClearScreen();

 private:
  StateRefTracker stateRefTracker;
};

namespace DisposableExtensions {

// Ends the subscription when the state is released, or at once if the state is released already or nullptr.
void AddTo(engine::Subscription disposable, StateBase* state);

}  // namespace DisposableExtensions
