#pragma once

#include "game/core/ManagerBase.h"

// The plates with the names of players and places. (The beginning of it.)
class NamePlateManager final : public ManagerBase<NamePlateManager> {};
