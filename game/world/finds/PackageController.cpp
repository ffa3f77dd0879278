/*
 * Creates the scene object for a parcel, attaches a PackageObject and passes it the parcel's
 * state, item state and removal time from the shared data.
 */
#include "game/world/finds/PackageController.h"

#include "game/core/GameManager.h"
#include "game/core/pools/PooledObjects.h"
#include "game/data/grid/Grid.h"
#include "game/data/town/PackageData.h"
#include "game/design/Contents.h"
#include "game/world/CachedSceneObjects.h"
#include "game/world/helpers/GOHelper.h"

PackageController::PackageController(std::shared_ptr<PackageData> data)
    : FindController({IdentifierType::Package, data->PackageID}, data->GridPos, GridOccupants::Letter),
      Data(std::move(data)) {}

void PackageController::OnLoad() {
  auto* made = ResourceHelper::CreatePackage(GameConfig::Contents::PackageRefID, "ParcelPostA01",
                                             GameManager::Scene->OutdoorPropGroup.Get());
  if (!made) return;
  Object = GOHelper::GetOrAddComponent<PackageObject>(made);
  Show(0);
  UpdatePackageStatus();
}

// Does nothing before loading. OnLoad() calls it again and reads Data then, so earlier changes are
// not lost.
void PackageController::UpdatePackageStatus() {
  if (Object) Object->SetPackageStatus(Data->State, Data->ItemState, Data->RemoveAt);
}
