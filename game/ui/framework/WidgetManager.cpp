#include "game/ui/framework/WidgetManager.h"

#include "engine/platform/Log.h"

engine::Component* WidgetManager::Open(std::string_view) {
  engine::Pending("WidgetManager.Show");
  return nullptr;
}

void WidgetManager::Hide(std::string_view) { engine::Pending("WidgetManager.Hide"); }

engine::Component* WidgetManager::Find(std::string_view) {
  engine::Pending("WidgetManager.Get");
  return nullptr;
}
