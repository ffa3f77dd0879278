#pragma once

#include "game/interaction/UIStateBase.h"

// Before a talk: the camera turns to one of the townsfolk, the player walks up to them, and then the action runs.
class UIStateFocusTargetAndMoveTo final : public UIStateBase {
 public:
  enum class State : std::int32_t { None, WaitForCameraUpdate, WaitForFocus, WaitForMove, DoAction };
  // Gets the target, or nullptr if the target has gone meanwhile.
  using Action = Core::Action<engine::SceneObject*>;

  // If `stopDistance` is 0, the player walks to the target's exact place.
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
  double actionTimeAt = 0;  // when the action runs, in real time
};
