/*
 * Declares the two template fields of HUDSetup by name, through a static object built during
 * static initialization.
 */
#include "game/ui/framework/HUDSetup.h"

#include "engine/scene/Declare.h"
#include "engine/scene/Template.h"

static const engine::Declares<HUDSetup> declaredHUDSetup("HUDSetup", [](auto& type) {
  type.Field("uiRoot", &HUDSetup::uiRoot);
  type.Field("uiRootOverlay", &HUDSetup::uiRootOverlay);
});
