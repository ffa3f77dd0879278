#pragma once

#include "engine/routine/Routine.h"
#include "game/ui/flyins/FlyInEffect.h"

class MainHUDWidget;

// Something gained, on its way to the part of the HUD that counts it. After its delay it pops up, may pause to be
// admired, flies along a curve, and arrives: exactly once, and on the spot when there is nowhere to fly to.
class Magnet : public FlyInEffect {
 public:
  void Start() override;
  void OnDestroy() override;
  // A tap cuts its pause short.
  void OnClickReward() { stopEffect = true; }

  engine::Vector3 controlPointOffset1;  // towards which the curve sets out
  float rotationSpeed = 0;              // the degrees by which the icon has turned in the end
  bool stopEffect = false;
  engine::Vector3 startPosition, cp1, targetPosition;
  engine::Ref<engine::SceneObject> targetTransform;

 protected:
  // How it pauses. A reward pulses meanwhile.
  struct Hold {
    enum { None, BeforePop, AfterPop } when = None;
    bool isReward = true;
    const char* particle = nullptr;
  };

  // What the kinds do in their own ways, in the order of a flight.
  virtual void Prepare() {}
  virtual void HideForDelay();
  // False when it has nowhere to go.
  virtual bool Aim();
  virtual void AimAt(MainHUDWidget&) {}
  virtual Hold Appear();
  // False when it stays where it has popped up.
  virtual bool TakeOff() { return true; }
  virtual engine::Vector3 Destination() const { return follows_ ? targetTransform->Position() : targetPosition; }
  virtual void OnFlight(float /*progress*/, bool /*isOver*/) {}
  virtual void OnArrived() {}
  virtual void OnStayed() {}

  // To wherever that is in each frame; or to where it is now.
  void Follow(engine::SceneObject* target);
  bool HeadFor(const engine::SceneObject* target);
  // To somewhere on a game's panel. When that is closed meanwhile, it arrives where it is and stays as usual.
  void FollowPanel(engine::SceneObject* panel);
  // A slot of the HUD's menu comes up, or the decoration button, until the arrival.
  void Raise(MainHUDWidget& hud, engine::SceneObject* slot);
  void RaiseDecoButton(MainHUDWidget& hud);

  const char* iconName_ = "Icon";
  engine::Ref<engine::SceneObject> iconPlate_;  // grows and turns with the icon
  bool spins_ = true;
  bool endsWithTarget_ = false;  // it arrives as soon as targetTransform is gone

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
