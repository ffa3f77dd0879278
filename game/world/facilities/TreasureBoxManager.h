#pragma once

#include "game/core/ManagerBase.h"

// The treasure boxes that are hidden in the town. (The beginning of it.)
class TreasureBoxManager final : public ManagerBase<TreasureBoxManager> {};
