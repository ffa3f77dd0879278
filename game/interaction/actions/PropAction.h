/*
 * Gives the actions for fixed objects a common frame: a subclass states its button, its identifier
 * types and its towns in the constructor and implements only Touch.
 */
#pragma once

#include "game/interaction/TargetActionBase.h"
#include "game/ui/framework/UIState.h"

#include <functional>
#include <string_view>
#include <vector>

class WidgetBase;

// An action for one of the town's fixed objects. It runs at once when the object is touched, without a menu.
class PropActionBase : public TargetActionBase {
 public:
  // GuildLand is matched by DataManager's IsInAllianceTown.
  enum class Where { AnyTown, OwnTown, GuildLand };

  PropActionBase(ActionButtonID buttonID, std::vector<IdentifierType> kinds, Where where = Where::AnyTown)
      : TargetActionBase(buttonID), kinds_(std::move(kinds)), where_(where) {}

  ActionState UpdateTarget(const InputTarget& target) override;
  void Run() final;

 protected:
  // Run calls this only with a target that is not null, so implementations need not test it.
  virtual void Touch(engine::SceneObject* target) = 0;

  static bool IsInMyTown();
  static void OpenView(std::string_view widgetID, GUIViewOption option = GUIViewOption::Default,
                       const std::function<void(WidgetBase&)>& initializer = {});

 private:
  const std::vector<IdentifierType> kinds_;
  const Where where_;
};

// T is the deriving class itself, which lets NewInstance create the right type; T therefore needs
// a default constructor that make_shared can reach.
template <class T>
class PropAction : public PropActionBase {
 public:
  using PropActionBase::PropActionBase;

  static std::shared_ptr<T> New() { return std::make_shared<T>(); }
  std::shared_ptr<ITargetAction> NewInstance() const override { return New(); }
};
