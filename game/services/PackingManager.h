#pragma once

#include "game/core/ManagerBase.h"

// What the player packs up to take along to another place. (The beginning of it.)
class PackingManager final : public ManagerBase<PackingManager> {};
