#pragma once

#include "game/core/ManagerBase.h"

// The parcels that lie about in the town. (The beginning of it.)
class PackageManager final : public ManagerBase<PackageManager> {};
