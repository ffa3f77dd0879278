#pragma once

#include "engine/platform/Log.h"
#include "game/foundation/grid/InstanceID.h"
#include "game/ui/framework/WidgetBaseEx.h"

// The player's furniture, to be put into the room. (The beginning of it.)
class PlaceIndoorWidget final : public WidgetBaseEx {
 public:
  void ApplyFurnitureChanged() { engine::Pending("PlaceIndoorWidget.ApplyFurnitureChanged"); }
  void ChangeTabIndex(int) { engine::Pending("PlaceIndoorWidget.ChangeTabIndex"); }
};
