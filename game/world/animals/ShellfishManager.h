#pragma once

#include "game/core/ManagerBase.h"

// The shellfish on the beach of the town that is shown. (The beginning of it.)
class ShellfishManager final : public ManagerBase<ShellfishManager> {};
