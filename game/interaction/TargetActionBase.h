#pragma once

#include "game/interaction/ActionButtonID.h"
#include "game/interaction/UIContext.h"

#include <cstdint>
#include <memory>
#include <string>

class ITargetActionDraggable;

// How an action is offered for the touched object: not at all, by running at once, or with a button that is enabled or
// disabled.
enum class ActionState : std::int32_t { Unavailable = 0, RunAsDefault = 1, Active = 2, Inactive = 3 };

// These return Unavailable if the condition does not hold.
constexpr ActionState ActiveIf(bool holds) { return holds ? ActionState::Active : ActionState::Unavailable; }
constexpr ActionState DefaultIf(bool holds) { return holds ? ActionState::RunAsDefault : ActionState::Unavailable; }

// Why the action's button is disabled.
enum class ActionInactiveReason : std::int32_t { None = 0, NotEnoughLevel = 1, ComingSoon = 2, CoolTime = 3 };

// Something that the player can do with an object of the town that was touched. The next touch destroys the action,
// maybe while the player's character is still walking to the object. So callbacks for the arrival copy the target and
// never capture the action.
class ITargetAction {
 public:
  virtual ~ITargetAction() = default;

  virtual ActionButtonID ButtonID() const = 0;
  virtual ActionState State() const = 0;
  virtual ActionInactiveReason InactiveReason() const = 0;
  // Returns nullptr until the action has been offered.
  virtual std::shared_ptr<UIContextActionButton> Context() const = 0;
  // Returns the required level if the button is disabled because of NotEnoughLevel.
  virtual std::int32_t LevLimit() const = 0;

  // Returns a new action of the same class, for the next object that is touched.
  virtual std::shared_ptr<ITargetAction> NewInstance() const = 0;
  // Returns nullptr if the action's button is tapped, not dragged.
  virtual std::shared_ptr<ITargetActionDraggable> GetDraggable() = 0;
  // Only decides whether the action's button is drawn bright or dim.
  virtual bool GetClickable() const = 0;
  virtual std::string GetBackground() const = 0;
  // Replaces the touched object if it stands for another one: a touched animal stands for its ranch.
  virtual void FilterTarget(engine::Ref<engine::SceneObject>& target, engine::Ref<Identity>& identity) = 0;
  virtual ActionState UpdateTarget(const InputTarget& target) = 0;
  // Updates whether the button is enabled. Only RanchActionGather uses this.
  virtual void UpdateState() = 0;
  virtual void Run() = 0;
};

// An action that applies to no object and does nothing. Derived classes override what they need:
//
//   ActionState UpdateTarget(const InputTarget& target) override {
//     return Offer(target, DefaultIf(target.idType() == IdentifierType::Pond));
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

  // For UpdateTarget(): sets and returns the state and, unless the action is unavailable, stores the target.
  ActionState Offer(const InputTarget& target, ActionState offer,
                    ActionInactiveReason reason = ActionInactiveReason::None);
  // Offers the action with a locked button that shows the required level.
  ActionState OfferFromLevel(const InputTarget& target, std::int32_t level);

  const ActionButtonID buttonID;
  ActionState state = ActionState::Unavailable;
  ActionInactiveReason inactiveReason = ActionInactiveReason::None;
  std::shared_ptr<UIContextActionButton> context;
  std::int32_t levLimit = 0;

 private:
  void SetState(ActionState newState, ActionInactiveReason reason = ActionInactiveReason::None);
};

// Base class for the actions in a TargetActionController's list. The controller replaces each action that it offers
// with a new one from NewInstance().
template <class T>
class TargetActionBaseWithNew : public TargetActionBase {
 public:
  using TargetActionBase::TargetActionBase;

  static std::shared_ptr<T> New() { return std::make_shared<T>(); }
  std::shared_ptr<ITargetAction> NewInstance() const override { return New(); }
};
