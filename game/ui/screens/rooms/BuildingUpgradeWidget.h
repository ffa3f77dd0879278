#pragma once

#include "engine/platform/Log.h"
#include "game/foundation/grid/InstanceID.h"
#include "game/ui/framework/WidgetBase.h"

// What the next grade of a building brings, and what it costs. (The beginning of it.)
class BuildingUpgradeWidget final : public WidgetBase {
 public:
  void SetTargetInfo(IdentifierType, std::int64_t /*id*/, std::int32_t /*refID*/) {
    engine::Pending("BuildingUpgradeWidget.SetTargetInfo");
  }
};
