#pragma once

#include "engine/math/Vector.h"
#include "engine/routine/Routine.h"
#include "engine/scene/Component.h"

// A hand that shows the player what to do. A tutorial moves it from one target to the next and lets it press, drag and
// release. In drag mode, the hand repeats the same gesture a few times by itself. Show and hide it as the widget
// "Finger Widget".
class FingerWidget final : public engine::Component {
 public:
  engine::Ref<engine::SceneObject> target;
  // Set this together with `target`. It becomes nullptr when the hand has arrived.
  engine::Ref<engine::SceneObject> oldTarget;
  engine::Ref<engine::SceneObject> selfTarget;  // the object that is shown and hidden; nullptr: this object
  float height = 0, side = 0;                   // offset from a target in the town, in units of the town
  bool dragMode = false;                        // repeats the gesture at the target
  // The gesture, in points relative to the target: where the hand comes from, and how far it drags.
  engine::Vector3 StartDist{50, 50, 0}, DestDist{100, 0, 0};
  float MoveDelta = 150;  // points per second
  float PressSec = 1;
  int LoopCount = 3;
  float DelaySec = 1;  // seconds before the first gesture

  void press();
  void drag() { press(); }
  void release();
  // Puts a copy of the button into the hand. A DragView looks there as it does during a drag.
  engine::SceneObject* SetDragIcon(const engine::SceneObject* item);
  engine::Vector3 GetFingerPos() const;
  void Show();
  void Hide();
  void UpdatePosition();

  void Awake() override;
  void Start() override;
  void Update() override;

 private:
  // Finds the target's position in the interface's world. Returns false if the target is a thing of the town and not
  // active.
  bool FindPlace(engine::Vector3& place) const;
  void moveToTarget();
  void ShowPoses(bool isPressed) const;
  engine::Routine PlayDragAnim();
  engine::Routine MoveFinger(engine::Vector3 to);

  engine::Ref<engine::SceneObject> finger_;
};
