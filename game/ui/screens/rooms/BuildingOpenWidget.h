#pragma once

#include "engine/platform/Log.h"
#include "game/foundation/grid/InstanceID.h"
#include "game/ui/framework/WidgetBase.h"

// Opens a shop that is still closed. (The beginning of it.)
class BuildingOpenWidget final : public WidgetBase {
 public:
  void SetTargetInfo(std::int64_t /*id*/, std::int32_t /*refID*/, IdentifierType) {
    engine::Pending("BuildingOpenWidget.SetTargetInfo");
  }
};
