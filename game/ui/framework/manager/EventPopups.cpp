#include "engine/platform/Log.h"
#include "game/ui/framework/UIManager.h"

void UIManager::AddEventPopup() { engine::Pending("UIManager.AddEventPopup"); }
void UIManager::ShowEventPopUp() { engine::Pending("UIManager.ShowEventPopUp"); }
