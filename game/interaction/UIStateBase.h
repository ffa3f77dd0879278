#pragma once

#include "game/characters/input/InputListener.h"
#include "game/foundation/states/StateBaseEx.h"
#include "game/interaction/UIState.h"

#include <memory>

class EventBase;

// What the player is doing, and what touches mean meanwhile. As long as a state says nothing else, they go on to the
// camera and to the player's character. (The beginning of it.)
class UIStateBase : public StateBaseEx, public InputListener {
 public:
  explicit UIStateBase(UIState id) : StateBaseEx(static_cast<int>(id)) {}

  InputResult OnTouchBegin(engine::SceneObject* hitObject, const Ray& ray, const Vector3& screenPos) override;
  InputResult OnTouchMove(const Ray& ray, const Vector3& screenPos) override;
  InputResult OnTouchEnd(const Ray& ray, const Vector3& screenPos) override;
  InputResult OnZoom(float zoomRate) override;
  InputResult OnRotate(float deltaAngle) override;
  InputResult OnTouchTwo(const Vector3& leftPos, const Vector3& rightPos, bool start0, bool start1, bool end0,
                         bool end1) override;

  // Whoever touches something is offered what can be done with it.
  virtual bool IsTargetActionAllowed() const { return false; }
  // It chooses the camera's state itself.
  virtual bool HasCameraStateControl() const { return false; }
  // Whether the event is dealt with.
  virtual bool OnMessage(const std::shared_ptr<const EventBase>& msg);
};
