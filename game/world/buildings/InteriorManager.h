#pragma once

#include "game/core/ManagerBase.h"

// The room that the player is in. (The beginning of it.)
class InteriorManager final : public ManagerBase<InteriorManager> {};
