/*
 * Turns a drag of the float's button into a cast. Starting the drag opens the float fishing state,
 * reaching the target calls TryFishing() on that state, and a release before that returns to the
 * basic state. The flag `dragged` links these steps and is reset at the start of each drag.
 */
#include "game/interaction/fishing/WaterActionFishingFloatThrowDrag.h"

#include "engine/scene/SceneObject.h"
#include "game/data/DataManager.h"
#include "game/data/player/MyAvatarData.h"
#include "game/design/BlueprintStorage.h"
#include "game/interaction/fishing/UIStateFishingFloatThrow.h"
#include "game/ui/framework/UIManager.h"
#include "schema/design/Stuff.h"

WaterActionFishingFloatThrowDrag::WaterActionFishingFloatThrowDrag(const InputTarget& target, std::int32_t itemRefID)
    : TargetActionBase(ActionButtonID::FloatThrow), itemRefID_(itemRefID) {
  auto item = std::make_shared<UIContextItemChooseButton>(target);
  item->itemRefID = itemRefID;
  context = item;
  auto stuffRef = Designs().Stuff->Item(itemRefID);
  // Reaching the limit is enough: with a limit of 12, level 12 passes and level 11 does not.
  if (!stuffRef || Me().Level >= stuffRef->LevLimit()) return;
  levLimit = stuffRef->LevLimit();
  SetActionInactive(ActionInactiveReason::NotEnoughLevel);
}

std::shared_ptr<ITargetActionDraggable> WaterActionFishingFloatThrowDrag::GetDraggable() {
  if (state == ActionState::Active) return nullptr;
  return {shared_from_this(), static_cast<ITargetActionDraggable*>(this)};
}

void WaterActionFishingFloatThrowDrag::DragStart() {
  dragged = false;
  UIManager::Instance().ChangeState(std::make_shared<UIStateFishingFloatThrow>(itemRefID_));
  UIManager::Instance().ItemDragStart();
}

void WaterActionFishingFloatThrowDrag::DragMove(engine::SceneObject* handle) {
  UIManager& ui = UIManager::Instance();
  engine::SceneObject* below = ui.ItemDragMove(handle, false);
  if (dragged || !below || below != context->target()) return;
  // Set before the attempt, so one drag tries only once, even if another state has taken over and
  // the cast below yields null.
  dragged = true;
  if (auto throwing = std::dynamic_pointer_cast<UIStateFishingFloatThrow>(ui.GetUIStateBase()))
    throwing->TryFishing(below);
}

void WaterActionFishingFloatThrowDrag::DragRelease(engine::SceneObject*) {
  UIManager::Instance().ItemDragRelease();
  // After an attempt, the fishing state decides itself when it ends.
  if (!dragged) UIManager::Instance().ChangeToBasicState();
}
