#include "engine/platform/Log.h"
#include "game/ui/framework/UIManager.h"

void UIManager::ProcessSystemResult(std::shared_ptr<SystemResult> result, ResultAction action) {
  engine::Pending("UIManager.ProcessSystemResult");
  if (ResultListener) ResultListener(*result, action);
}
