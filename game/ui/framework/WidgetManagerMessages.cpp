#include "engine/platform/Log.h"
#include "game/ui/framework/WidgetManager.h"

CheckMessageWidget* WidgetManager::CheckMessagePopUp(std::string_view, bool) {
  engine::Pending("WidgetManager.CheckMessagePopUp");
  return nullptr;
}
