/*
 * Shows the wait cover at once and returns a guard that holds the call to hide it.
 */
#include "game/ui/screens/shared/CoverScreen.h"

#include "game/ui/framework/WidgetManager.h"

NetworkHelper::Guard CoverScreen(std::string_view widgetID) {
  WidgetManager::Instance().ShowUIWait(widgetID);
  return NetworkHelper::Guard([] { WidgetManager::Instance().HideUIWait(); });
}
