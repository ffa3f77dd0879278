#pragma once

#include "engine/math/Vector.h"
#include "engine/routine/Routine.h"
#include "engine/scene/Component.h"

// A hand that shows the player what to do: a tutorial lets it glide to one thing after the other, press, drag and let
// go. By itself it shows the same gesture a few times. Lies beside a widget, which is shown and hidden.
class FingerWidget final : public engine::Component {
 public:
  engine::Ref<engine::SceneObject> target;
  // Whoever wants to know when the hand has arrived sets this, too; then it is empty again.
  engine::Ref<engine::SceneObject> oldTarget;
  engine::Ref<engine::SceneObject> selfTarget;  // what is shown and hidden; this object when none is given
  float height = 0, side = 0;                   // from something of the town, in its units
  bool dragMode = false;                        // shows the gesture, at the target
  // The gesture, in points from the target: where it comes from, and how far it drags.
  engine::Vector3 StartDist{50, 50, 0}, DestDist{100, 0, 0};
  float MoveDelta = 150;  // points a second
  float PressSec = 1;
  int LoopCount = 3;
  float DelaySec = 1;  // before the first time

  void press();
  void drag() { press(); }
  void release();
  // Puts a copy of a button into the hand, as it looks while it is dragged.
  engine::SceneObject* SetDragIcon(const engine::SceneObject* item);
  engine::Vector3 GetFingerPos() const;
  void Show();
  void Hide();
  void UpdatePosition();

  void Awake() override;
  void Start() override;
  void Update() override;

 private:
  // Of the target, in the interface's world. False when it is not there now.
  bool FindPlace(engine::Vector3& place) const;
  void moveToTarget();
  void ShowPoses(bool isPressed) const;
  engine::Routine PlayDragAnim();
  engine::Routine MoveFinger(engine::Vector3 to);

  engine::Ref<engine::SceneObject> finger_;
};
