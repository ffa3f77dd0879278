#pragma once

#include "game/core/ManagerBase.h"

// The fish in the town's ponds. (The beginning of it.)
class FishManager final : public ManagerBase<FishManager> {};
