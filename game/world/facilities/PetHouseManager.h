#pragma once

#include "game/core/ManagerBase.h"

// The houses of the pets. (The beginning of it.)
class PetHouseManager final : public ManagerBase<PetHouseManager> {};
