/*
 * Builds the template path from the widget id, tries to load it, and reports the path as pending
 * on failure.
 */
#include "game/ui/framework/UnbuiltWidgets.h"

#include "engine/platform/Log.h"
#include "engine/scene/Resources.h"
#include "engine/scene/Template.h"

#include <string>

bool IsWidgetBuilt(std::string_view widgetID) {
  std::string name = "Prefabs/Widgets/" + std::string(widgetID);
  if (engine::Resources::Load<engine::Template>(name)) return true;
  engine::Pending(name);
  return false;
}
