#pragma once

#include "game/foundation/ManagerBase.h"

// The fish in the aquarium that the player is in. (The beginning of it.)
class AquaFishManager final : public ManagerBase<AquaFishManager> {};
