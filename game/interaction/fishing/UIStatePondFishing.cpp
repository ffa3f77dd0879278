#include "game/interaction/fishing/UIStatePondFishing.h"

#include "engine/platform/Log.h"

UIStatePondFishing::UIStatePondFishing(engine::SceneObject*, engine::SceneObject*, bool, bool)
    : UIStateBase(UIState::PondFishing) {}

bool UIStatePondFishing::CanCancelFishing() const {
  engine::Pending("UIStatePondFishing.CanCancelFishing");
  return false;
}
void UIStatePondFishing::ForceCancelAutoFishing() { engine::Pending("UIStatePondFishing.ForceCancelAutoFishing"); }
