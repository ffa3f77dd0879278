#pragma once

#include "engine/math/Ray.h"
#include "engine/scene/Ref.h"
#include "game/foundation/grid/InstanceID.h"
#include "game/interaction/ActionButtonID.h"

#include <cstdint>
#include <memory>
#include <vector>

namespace engine {
class SceneObject;
}
class ITargetActionDraggable;
class Identity;

// Whether an action is for what was touched: it runs at once, or gets a button, which may be switched off.
enum class ActionState : std::int32_t { Unavailable = 0, RunAsDefault = 1, Active = 2, Inactive = 3 };

// What was touched, and how. Without a finger, the ray and the place on the screen are zero.
struct InputTarget {
  engine::Ray inputRay;
  engine::Vector3 inputScreenPos;
  engine::Ref<engine::SceneObject> target;
  engine::Ref<Identity> identity;

  IdentifierType idType() const;
};

// Something that the player can do with a thing of the town that was touched.
class ITargetAction {
 public:
  virtual ~ITargetAction() = default;

  virtual ActionButtonID ButtonID() const = 0;
  virtual ActionState State() const = 0;
  // Another one of its kind, for the next thing.
  virtual std::shared_ptr<ITargetAction> NewInstance() const = 0;
  // Touching one thing may mean another: an animal stands for its ranch.
  virtual void FilterTarget(engine::Ref<engine::SceneObject>& target, engine::Ref<Identity>& identity) = 0;
  virtual ActionState UpdateTarget(const InputTarget& target) = 0;
  virtual void Run() = 0;
  // Nothing when its button is only to be tapped.
  virtual std::shared_ptr<ITargetActionDraggable> GetDraggable() { return nullptr; }
};

// (The beginning of it: so far these know only which things they are for.)
class TargetActionBase : public ITargetAction {
 public:
  TargetActionBase(ActionButtonID buttonID, std::vector<IdentifierType> kinds)
      : buttonID(buttonID), kinds(std::move(kinds)) {}

  ActionButtonID ButtonID() const final { return buttonID; }
  ActionState State() const final { return state; }
  std::shared_ptr<ITargetAction> NewInstance() const override { return nullptr; }
  void FilterTarget(engine::Ref<engine::SceneObject>&, engine::Ref<Identity>&) override {}
  ActionState UpdateTarget(const InputTarget& target) override;
  void Run() override {}

  bool IsFor(IdentifierType kind) const;

 protected:
  const ActionButtonID buttonID;
  const std::vector<IdentifierType> kinds;
  ActionState state = ActionState::Unavailable;
};

// What can stand in a list of actions, where it is replaced by a new one whenever it is used.
template <class T>
class TargetActionBaseWithNew : public TargetActionBase {
 public:
  using TargetActionBase::TargetActionBase;

  static std::shared_ptr<T> New() { return std::make_shared<T>(); }
  std::shared_ptr<ITargetAction> NewInstance() const override { return New(); }
};
