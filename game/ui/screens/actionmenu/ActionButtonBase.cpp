/*
 * Draws the state of an action onto its button and passes a tap on as a world event. The action
 * has to be set first, because the helpers for lock, dragging and clicks read it. ShowLock uses
 * the state that the action already holds, so a caller that wants a current answer updates the
 * action before it.
 */
#include "game/ui/screens/actionmenu/ActionButtonBase.h"

#include "engine/scene/SceneObject.h"
#include "engine/widgets/Label.h"
#include "engine/widgets/controls/Button.h"
#include "game/core/events/WorldEventManager.h"
#include "game/interaction/TargetActionBase.h"
#include "game/text/StringUtil.h"
#include "game/ui/framework/UIManager.h"
#include "game/ui/framework/components/buttons/TButtonEnabler.h"
#include "game/ui/framework/components/dragdrop/TDragDropItem.h"

void ActionButtonBase::ShowPart(std::string_view path, bool isShown) const {
  if (engine::SceneObject* part = object->Find(path)) part->SetActive(isShown);
}

void ActionButtonBase::SetFrame(const char* normalSprite) const {
  auto* button = GetComponent<engine::Button>();
  button->disabledSprite = kDimFrame;
  button->SetNormalSprite(normalSprite);
}

void ActionButtonBase::EnableButton(bool isEnabled) const {
  if (auto* enabler = GetComponent<TButtonEnabler>()) enabler->enableButton = isEnabled;
}

// Needs an action, unlike AllowDrag and SendClick, which accept an empty one. If the action is
// inactive for another reason, such as a cool time, the lock is hidden again.
bool ActionButtonBase::ShowLock() const {
  bool isLocked =
      action->State() == ActionState::Inactive && action->InactiveReason() == ActionInactiveReason::NotEnoughLevel;
  ShowPart("Lock", isLocked);
  if (isLocked) object->At<engine::Label>("Lock/Lv")->text = StringUtil::GetLevel(action->LevLimit());
  return isLocked;
}

bool ActionButtonBase::AllowDrag() const {
  bool isDraggable = action && action->GetDraggable();
  if (auto* drag = GetComponent<TDragDropItem>()) {
    drag->cameraMoveAtEdge = true;
    drag->SetEnabled(isDraggable);
  }
  return isDraggable;
}

void ActionButtonBase::SendClick() const {
  if (!action || !UIManager::Instance().IsPlayerActionable()) return;
  WorldEventManager::Instance().SendEvent(E_WIDGET_EVENT::USER_ACTION_BUTTON_CLICKED, {action});
}
