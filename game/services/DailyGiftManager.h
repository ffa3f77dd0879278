#pragma once

#include "game/core/ManagerBase.h"

// The gift that waits for the player each day. (The beginning of it.)
class DailyGiftManager final : public ManagerBase<DailyGiftManager> {};
