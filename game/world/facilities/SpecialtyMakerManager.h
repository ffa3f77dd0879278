#pragma once

#include "game/core/ManagerBase.h"

// The machines that make the town's specialties. (The beginning of it.)
class SpecialtyMakerManager final : public ManagerBase<SpecialtyMakerManager> {};
