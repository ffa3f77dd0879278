#pragma once

#include "game/ui/framework/layouts/PopupBaseType1.h"
#include "schema/design/Forward.h"

// The fish in the aquarium's two tanks. (The beginning of it.)
class AquariumWidget final : public PopupBaseType1 {
 public:
  Kivra::Blueprint::FishHabitat activeHabitat{};
};
