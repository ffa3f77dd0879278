#pragma once

#include "game/interaction/ActionButtonID.h"
#include "game/interaction/UIContext.h"

#include <cstdint>
#include <memory>
#include <string>

class ITargetActionDraggable;

// Whether an action is for what was touched: it runs at once, or gets a button, which may be switched off.
enum class ActionState : std::int32_t { Unavailable = 0, RunAsDefault = 1, Active = 2, Inactive = 3 };

// Why its button is switched off.
enum class ActionInactiveReason : std::int32_t { None = 0, NotEnoughLevel = 1, ComingSoon = 2, CoolTime = 3 };

// Something that the player can do with a thing of the town that was touched. The next touch lets go of it, maybe while
// the walk that it began is still on: what happens on arrival copies its target, and never captures the action.
class ITargetAction {
 public:
  virtual ~ITargetAction() = default;

  virtual ActionButtonID ButtonID() const = 0;
  virtual ActionState State() const = 0;
  virtual ActionInactiveReason InactiveReason() const = 0;
  // Nothing before it has been offered.
  virtual std::shared_ptr<UIContextActionButton> Context() const = 0;
  // The level that is missing, if that is the reason.
  virtual std::int32_t LevLimit() const = 0;

  // Another one of its kind, for the next thing.
  virtual std::shared_ptr<ITargetAction> NewInstance() const = 0;
  // Nothing when its button is only to be tapped.
  virtual std::shared_ptr<ITargetActionDraggable> GetDraggable() = 0;
  // Only decides whether its button is bright or dim.
  virtual bool GetClickable() const = 0;
  virtual std::string GetBackground() const = 0;
  // Touching one thing may mean another: an animal stands for its ranch.
  virtual void FilterTarget(engine::Ref<engine::SceneObject>& target, engine::Ref<Identity>& identity) = 0;
  virtual ActionState UpdateTarget(const InputTarget& target) = 0;
  // In every frame in which its button is seen.
  virtual void UpdateState() = 0;
  virtual void Run() = 0;
};

// An action that is for nothing and does nothing, until it is told otherwise:
//
//   ActionState UpdateTarget(const InputTarget& target) override {
//     return Offer(target, target.idType() == IdentifierType::Pond ? ActionState::RunAsDefault :
//     ActionState::Unavailable);
//   }
class TargetActionBase : public ITargetAction, public std::enable_shared_from_this<TargetActionBase> {
 public:
  explicit TargetActionBase(ActionButtonID buttonID) : buttonID(buttonID) {}

  ActionButtonID ButtonID() const final { return buttonID; }
  ActionState State() const final { return state; }
  ActionInactiveReason InactiveReason() const final { return inactiveReason; }
  std::shared_ptr<UIContextActionButton> Context() const final { return context; }
  std::int32_t LevLimit() const final { return levLimit; }

  std::shared_ptr<ITargetAction> NewInstance() const override { return nullptr; }
  std::shared_ptr<ITargetActionDraggable> GetDraggable() override { return nullptr; }
  bool GetClickable() const override { return false; }
  std::string GetBackground() const override { return {}; }
  void FilterTarget(engine::Ref<engine::SceneObject>&, engine::Ref<Identity>&) override {}
  ActionState UpdateTarget(const InputTarget&) override { return state; }
  void UpdateState() override {}
  void Run() override {}

  void SetActionActive() { SetState(ActionState::Active); }
  void SetActionInactive(ActionInactiveReason reason) { SetState(ActionState::Inactive, reason); }

 protected:
  void SetActionUnavailable() { SetState(ActionState::Unavailable); }
  void SetActionRunAsDefault() { SetState(ActionState::RunAsDefault); }

  // How UpdateTarget ends: takes the state, and keeps the target unless the action is not for it.
  ActionState Offer(const InputTarget& target, ActionState offer,
                    ActionInactiveReason reason = ActionInactiveReason::None);
  // The same with a lock on the button.
  ActionState OfferFromLevel(const InputTarget& target, std::int32_t level);

  const ActionButtonID buttonID;
  ActionState state = ActionState::Unavailable;
  ActionInactiveReason inactiveReason = ActionInactiveReason::None;
  std::shared_ptr<UIContextActionButton> context;
  std::int32_t levLimit = 0;

 private:
  void SetState(ActionState newState, ActionInactiveReason reason = ActionInactiveReason::None);
};

// What can stand in a list of actions, where it is replaced by a new one whenever it is used.
template <class T>
class TargetActionBaseWithNew : public TargetActionBase {
 public:
  using TargetActionBase::TargetActionBase;

  static std::shared_ptr<T> New() { return std::make_shared<T>(); }
  std::shared_ptr<ITargetAction> NewInstance() const override { return New(); }
};
