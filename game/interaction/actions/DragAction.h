#pragma once

#include "game/interaction/ITargetActionDraggable.h"
#include "game/interaction/TargetActionBase.h"

class UIStateBase;

// What the dragged button of an action does: it begins a piece of work, and offers it each thing that it passes.
class WorkStroke : public ITargetActionDraggable {
 public:
  void DragStart() override;
  void DragMove(engine::SceneObject* handle) override;
  void DragRelease(engine::SceneObject* surface) override;

 protected:
  virtual std::shared_ptr<UIStateBase> MakeWork() const = 0;
};

// An action that is dragged, on TargetActionBase or TargetActionBaseWithNew.
template <class Base>
class DragAction : public Base, public WorkStroke {
 public:
  using Base::Base;

  std::shared_ptr<ITargetActionDraggable> GetDraggable() override {
    return {this->shared_from_this(), static_cast<WorkStroke*>(this)};
  }

 protected:
  // What it was offered for; nothing when that has gone.
  engine::SceneObject* Target() const { return this->context ? this->context->target() : nullptr; }
};
