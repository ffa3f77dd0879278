#pragma once

#include "game/ui/framework/layouts/PopupBaseTooltip.h"

// Offers what gives the player energy. (The beginning of it.)
class PlayerAddEnergyContentSelectWidget final : public PopupBaseTooltip {
 public:
  void SetPanelPos(float x, float y, float z) { object->SetLocalPosition({x, y, z}); }
};
