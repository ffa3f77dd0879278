#pragma once

#include "engine/platform/Log.h"
#include "game/foundation/ManagerBase.h"

#include <memory>

class PackageData;

// The parcels that lie about in the town. (The beginning of it.)
class PackageManager final : public ManagerBase<PackageManager> {
 public:
  void Spawn(const std::shared_ptr<PackageData>&) { engine::Pending("PackageManager.Spawn"); }
};
