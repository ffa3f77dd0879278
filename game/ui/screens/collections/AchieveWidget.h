#pragma once

#include "engine/platform/Log.h"
#include "game/ui/framework/layouts/PopupBaseType1.h"

// The player's achievements, with tabs for the sets of outfits and of furniture. (The beginning of it.)
class AchieveWidget final : public PopupBaseType1 {
 public:
  // Marks the tabs on which a reward waits.
  void UpdateTabNew() { engine::Pending("AchieveWidget.UpdateTabNew"); }
};
