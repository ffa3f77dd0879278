#pragma once

#include "engine/platform/Log.h"
#include "game/foundation/grid/InstanceID.h"
#include "game/ui/framework/WidgetBase.h"

// Tells what the player has yet to reach to open a shop. (The beginning of it.)
class BuildingTermsWidget final : public WidgetBase {
 public:
  void SetTargetRef(std::int32_t /*refID*/) { engine::Pending("BuildingTermsWidget.SetTargetRef"); }
};
