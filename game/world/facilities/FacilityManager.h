#pragma once

#include "game/core/ManagerBase.h"

// The public facilities of the town that is shown. (The beginning of it.)
class FacilityManager final : public ManagerBase<FacilityManager> {};
