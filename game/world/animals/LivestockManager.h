#pragma once

#include "game/core/ManagerBase.h"

// The animals of the ranches. (The beginning of it.)
class LivestockManager final : public ManagerBase<LivestockManager> {};
