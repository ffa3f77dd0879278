/*
 * Decides for all fixed objects whether a touch concerns them, by town and by identifier type, and
 * passes accepted touches on to the subclass's Touch.
 */
#include "game/interaction/actions/PropAction.h"

#include "game/data/DataManager.h"
#include "game/ui/framework/UIManager.h"

#include <algorithm>

ActionState PropActionBase::UpdateTarget(const InputTarget& target) {
  bool isHere = where_ == Where::AnyTown ||
                (where_ == Where::OwnTown ? IsInMyTown() : DataManager::Instance().IsInAllianceTown());
  // The count is used as a yes or no: zero matches means that the action is not offered.
  bool isForIt = isHere && std::ranges::count(kinds_, target.idType());
  return Offer(target, DefaultIf(isForIt));
}

void PropActionBase::Run() {
  if (engine::SceneObject* target = context ? context->target() : nullptr) Touch(target);
}

bool PropActionBase::IsInMyTown() { return DataManager::Instance().IsInMyTown(); }

void PropActionBase::OpenView(std::string_view widgetID, GUIViewOption option,
                              const std::function<void(WidgetBase&)>& initializer) {
  UIManager::Instance().ChangeToGUIView(widgetID, option, initializer);
}
