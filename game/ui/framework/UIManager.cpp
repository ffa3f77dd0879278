#include "game/ui/framework/UIManager.h"

#include "engine/platform/Log.h"
#include "game/core/GameManager.h"
#include "game/data/SystemResult.h"

void UIManager::ProcessSystemResult(std::shared_ptr<SystemResult> result, ResultAction action) {
  engine::Pending("UIManager.ProcessSystemResult");
  if (ResultListener) ResultListener(*result, action);
}

bool UIManager::IsFreeUIState() const {
  engine::Pending("UIManager.IsFreeUIState");
  return GameManager::IsTownActive();
}

UIState UIManager::GetCurrentState() const {
  engine::Pending("UIManager.GetCurrentState");
  return {};
}

void UIManager::ChangeToBasicState() { engine::Pending("UIManager.ChangeToBasicState"); }

void UIManager::ChangeToGUIView(std::string_view, GUIViewOption, const std::function<void(engine::Component&)>&) {
  engine::Pending("UIManager.ChangeToGUIView");
}

bool UIManager::HasTutorial() const {
  engine::Pending("UIManager.HasTutorial");
  return false;
}

void UIManager::AddEventPopup() { engine::Pending("UIManager.AddEventPopup"); }

void UIManager::ChangeState(std::shared_ptr<UIStateBase>) { engine::Pending("UIManager.ChangeState"); }

bool UIManager::IsTutorialMode() const {
  engine::Pending("UIManager.IsTutorialMode");
  return false;
}

bool UIManager::IsActiveHudTips() const {
  engine::Pending("UIManager.IsActiveHudTips");
  return false;
}

void UIManager::HideHudTips() { engine::Pending("UIManager.HideHudTips"); }
