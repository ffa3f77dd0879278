#pragma once

#include "game/core/ManagerBase.h"

// The tiles that players have laid on the ground. (The beginning of it.)
class FloorTileManager final : public ManagerBase<FloorTileManager> {};
