#pragma once

#include "game/ui/framework/layouts/PopupBaseTooltip.h"

#include <cstdint>

// Explains a piece of clothing. (The beginning of it.)
class EquipmentInfoWidget final : public PopupBaseTooltip {
 public:
  engine::Ref<engine::SceneObject> target;
  std::int32_t equipmentRefId = 0;
};
