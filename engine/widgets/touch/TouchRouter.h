#pragma once

#include "engine/platform/device/Input.h"
#include "engine/widgets/touch/InterfaceInput.h"

#include <any>
#include <map>
#include <string_view>
#include <vector>

namespace engine {

class Camera;
class EventCamera;

// At the start of each frame, turns the input of fingers, mouse and keys into messages to the objects of the interface.
// InterfaceInput.h lists the messages.
class TouchRouter {
 public:
  static TouchRouter& The();

  const InterfaceTouch* Current() const { return current_; }
  const InterfaceTouch* Find(int finger) const;
  void DragInstead(int finger, SceneObject* object);
  Vector2 LastPosition() const { return lastPosition_; }
  Vector3 LastHitPoint() const { return lastHit_; }
  SceneObject* Selected() const { return selected_.Get(); }
  SceneObject* Hovered() const { return hovered_.Get(); }
  EventCamera* LatestCamera() const { return latestCamera_.Get(); }
  bool IsPressed(const SceneObject& object) const;

  void Select(SceneObject* object);
  SceneObject* ObjectAt(Vector2 screen);

 private:
  struct Finger : InterfaceTouch {
    bool hasTooltip = false;
    bool isSeen = false;  // whether the input has reported the finger in this frame
  };

  TouchRouter();
  void Process();
  void Clear();
  void Begin(Finger& finger, Vector2 position);
  void Move(Finger& finger, Vector2 position);
  void Rest(Finger& finger);
  void End(Finger& finger, bool isCancelled);
  void FollowMouse();
  void TakeKeys();
  // `finger` is what InterfaceInput::Current() returns during the message.
  void Notify(const Ref<SceneObject>& object, std::string_view notice, const std::any& argument = {},
              const Finger* finger = nullptr);
  SceneObject* ObjectThrough(const Camera& camera, Vector2 screen);

  std::map<int, Finger> fingers_;
  std::vector<Input::Touch> touches_;  // of this frame
  const InterfaceTouch* current_ = nullptr;
  Vector2 lastPosition_, mouse_;
  Vector3 lastHit_;
  Ref<EventCamera> latestCamera_;
  Ref<SceneObject> selected_, hovered_, clicked_;
  double clickedAt_ = 0;
};

}  // namespace engine
