#pragma once

#include "game/interaction/UIStateBase.h"

// Before a talk: the camera turns to one of the townsfolk, the player walks up to them, and then the action runs.
class UIStateFocusTargetAndMoveTo final : public UIStateBase {
 public:
  enum class State : std::int32_t { None, WaitForCameraUpdate, WaitForFocus, WaitForMove, DoAction };
  // It gets nothing when the target has gone meanwhile.
  using Action = Core::Action<engine::SceneObject*>;

  // With a distance of 0 the player steps onto the target's very place.
  UIStateFocusTargetAndMoveTo(engine::SceneObject* target, float stopDistance, Action action, State state);

  void Enter() override;
  void Update() override;
  bool HasCameraStateControl() const override { return true; }

 private:
  void Approach();
  void Arrive();
  void DoAction();

  engine::Ref<engine::SceneObject> target;
  float stopDistance;
  Action action;
  State state;
  double actionTimeAt = 0;  // in real time
};
