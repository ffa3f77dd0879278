#pragma once

#include "game/ui/framework/WidgetBaseEx.h"
#include "schema/design/Forward.h"

// Offers the rods at the spot that the player has tapped. (The beginning of it.)
class FishingRodWidget final : public WidgetBaseEx {
 public:
  Kivra::Blueprint::FishHabitat habitat{};
};
