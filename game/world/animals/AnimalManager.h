#pragma once

#include "game/core/ManagerBase.h"

// The wild animals that visit the town. (The beginning of it.)
class AnimalManager final : public ManagerBase<AnimalManager> {};
