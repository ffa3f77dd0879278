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

// What the player is doing, and what touches mean meanwhile. As long as a state says nothing else, they go on to the
// camera and to the player's character.
class UIStateBase : public StateBaseEx, public InputListener {
 public:
  explicit UIStateBase(UIState id) : StateBaseEx(static_cast<int>(id)) {}

  // Those who override these call them, too.
  void Enter() override;
  void Leave() override;

  InputResult OnTouchBegin(engine::SceneObject* hitObject, const Ray& ray, const Vector3& screenPos) override;
  InputResult OnTouchMove(const Ray& ray, const Vector3& screenPos) override;
  InputResult OnTouchEnd(const Ray& ray, const Vector3& screenPos) override;
  InputResult OnZoom(float zoomRate) override;
  InputResult OnRotate(float deltaAngle) override;
  InputResult OnTouchTwo(const Vector3& leftPos, const Vector3& rightPos, bool start0, bool start1, bool end0,
                         bool end1) override;

  // Whoever touches something is offered what can be done with it.
  virtual bool IsTargetActionAllowed() const { return false; }
  // The state chooses how the camera looks, instead of the camera itself.
  virtual bool HasCameraStateControl() const { return false; }
  // What a finger can meet: how far away, on which layers, and what it meets first whenever its ray passes through it.
  virtual float GetMaxTouchDistance() const { return 40; }
  virtual std::uint32_t GetTouchLayerMask() const;
  virtual engine::SceneObject* GetTouchTarget() const { return nullptr; }
  // Whether the event is dealt with.
  virtual bool OnMessage(const std::shared_ptr<const EventBase>& msg);

  // An object that is gone when the state is left, and a callback that is bound to it.
  engine::SceneObject* GetUIStateHostage() { return stateRefTracker.On(); }
  GOAction<>::Pointer WhileCurrent(Core::Action<> action);

 protected:
  void ApplyTouchParams() const;
  // The HUD slides out of view, if there is one; and what lies beside it is closed.
  static void ShrinkMainHUD();
  static void ClearScreen();

 private:
  StateRefTracker stateRefTracker;
};

namespace DisposableExtensions {

// The subscription ends when the state is released; at once when that is past, or when there is no state.
void AddTo(engine::Subscription disposable, StateBase* state);

}  // namespace DisposableExtensions
