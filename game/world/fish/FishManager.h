#pragma once

#include "game/foundation/ManagerBase.h"

// The fish in the town's ponds. (The beginning of it.)
class FishManager final : public ManagerBase<FishManager> {};
