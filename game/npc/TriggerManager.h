#pragma once

#include "game/foundation/ManagerBase.h"

// The places and moments in the town at which a script begins. (The beginning of it.)
class TriggerManager final : public ManagerBase<TriggerManager> {};
