#pragma once

#include "engine/routine/Routine.h"
#include "game/ui/flyins/FlyInEffect.h"

class MainHUDWidget;

// A gain that flies to where it is counted, usually in the HUD. After its delay it pops up, may pause so that the
// player can look at it, and flies along a curve. Without a destination it ends at once.
class Magnet : public FlyInEffect {
 public:
  void Start() override;
  void OnDestroy() override;
  // Called when the player taps the effect. Ends its pause.
  void OnClickReward() { stopEffect = true; }

  engine::Vector3 controlPointOffset1;  // control point of the curve, relative to the start
  float rotationSpeed = 0;              // degrees by which the icon turns during the flight
  bool stopEffect = false;
  engine::Vector3 startPosition, cp1, targetPosition;
  engine::Ref<engine::SceneObject> targetTransform;

 protected:
  // When and how the effect pauses. A reward pulses meanwhile.
  struct Hold {
    enum { None, BeforePop, AfterPop } when = None;
    bool isReward = true;
    const char* particle = nullptr;
  };

  // The steps of a flight, in the order in which they are called. The subclasses override them.
  virtual void Prepare() {}
  virtual void HideForDelay();
  // Returns false if the effect has no destination.
  virtual bool Aim();
  virtual void AimAt(MainHUDWidget&) {}
  virtual Hold Appear();
  // Returns false if the effect stays where it has popped up.
  virtual bool TakeOff() { return true; }
  virtual engine::Vector3 Destination() const { return follows_ ? targetTransform->Position() : targetPosition; }
  virtual void OnFlight(float /*progress*/, bool /*isOver*/) {}
  virtual void OnArrived() {}
  virtual void OnStayed() {}

  // Both functions set the destination. Follow() flies after a target that moves, HeadFor() to the place where the
  // target is now.
  void Follow(engine::SceneObject* target);
  bool HeadFor(const engine::SceneObject* target);
  // Flies to a place on a minigame's panel. If the panel is closed meanwhile, the effect ends its flight where it is
  // and stays as long as usual.
  void FollowPanel(engine::SceneObject* panel);
  // Both functions bring up a part of the HUD until the effect has arrived: a slot of the menu, or the decoration
  // button.
  void Raise(MainHUDWidget& hud, engine::SceneObject* slot);
  void RaiseDecoButton(MainHUDWidget& hud);

  const char* iconName_ = "Icon";
  engine::Ref<engine::SceneObject> iconPlate_;  // grows and turns with the icon
  bool spins_ = true;
  bool endsWithTarget_ = false;  // the flight ends as soon as targetTransform is gone

 private:
  engine::Routine Play();
  engine::Routine DoFinalize(float destroyDelay);
  engine::Routine Pause(Hold hold);
  void Fly(float progress);
  bool HasLostTarget() const { return endsWithTarget_ && !targetTransform; }
  void Lower();

  bool follows_ = false, staysWithoutTarget_ = false;
  Core::Action<> lower_;
};
