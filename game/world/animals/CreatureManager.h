#pragma once

#include "game/foundation/ManagerBase.h"

// The small creatures that only bring the town to life. (The beginning of it.)
class CreatureManager final : public ManagerBase<CreatureManager> {};
