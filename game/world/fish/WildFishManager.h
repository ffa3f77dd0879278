#pragma once

#include "game/foundation/ManagerBase.h"

// The fish that swim in the open water. (The beginning of it.)
class WildFishManager final : public ManagerBase<WildFishManager> {};
