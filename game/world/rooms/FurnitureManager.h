#pragma once

#include "game/foundation/ManagerBase.h"

// The furniture of the room that the player is in. (The beginning of it.)
class FurnitureManager final : public ManagerBase<FurnitureManager> {};
