#pragma once

#include "game/foundation/ManagerBase.h"
#include "game/foundation/containers/KVList.h"
#include "game/foundation/grid/InstanceID.h"

#include <memory>

class PackageController;
class PackageData;

// The parcels that lie about in the town.
class PackageManager final : public ManagerBase<PackageManager> {
 public:
  PackageManager();

  // Adds the parcel to the town. It replaces a parcel with the same number.
  std::shared_ptr<PackageController> Spawn(const std::shared_ptr<PackageData>& data);
  void Despawn(InstanceID id);
  void UnloadTown(bool switchTown) override;

  KVList<InstanceID, std::shared_ptr<PackageController>> Ctrls;
};
