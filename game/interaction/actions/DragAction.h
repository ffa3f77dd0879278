#pragma once

#include "game/interaction/ITargetActionDraggable.h"
#include "game/interaction/TargetActionBase.h"

class UIStateBase;

// Handles the dragging of an action's button: starts the state that MakeWork() returns and passes it each object that
// the finger reaches.
class WorkStroke : public ITargetActionDraggable {
 public:
  void DragStart() override;
  void DragMove(engine::SceneObject* handle) override;
  void DragRelease(engine::SceneObject* surface) override;

 protected:
  virtual std::shared_ptr<UIStateBase> MakeWork() const = 0;
};

// An action whose button is dragged. Base is TargetActionBase or TargetActionBaseWithNew.
template <class Base>
class DragAction : public Base, public WorkStroke {
 public:
  using Base::Base;

  std::shared_ptr<ITargetActionDraggable> GetDraggable() override {
    return {this->shared_from_this(), static_cast<WorkStroke*>(this)};
  }

 protected:
  // Returns the object that the action was offered for, nullptr if it no longer exists.
  engine::SceneObject* Target() const { return this->context ? this->context->target() : nullptr; }
};
