/*
 * Links the data of a shellfish to its scene object. OnLoad() creates a holder, tells it which
 * model to load and then shows it in the slot named by the data. The other methods pass calls on
 * to the object, and skip it while there is none.
 */
#include "game/world/finds/ShellfishController.h"

#include "game/core/GameManager.h"
#include "game/core/pools/PooledObjects.h"
#include "game/data/grid/Grid.h"
#include "game/data/town/ShellfishData.h"
#include "game/world/CachedSceneObjects.h"
#include "schema/design/Fish.h"

// The base class is initialised before Data, so `data` is still whole when its fields are read
// here.
ShellfishController::ShellfishController(std::shared_ptr<ShellfishData> data)
    : FindController(data->InstanceID, data->GridPos, GridOccupants::Relic), Data(std::move(data)) {}

void ShellfishController::OnLoad() {
  const auto& design = Data->ShellfishRef;
  auto* made = design ? ResourceHelper::CreateWildObject(-1, "+Beach", GameManager::Scene->WildGroup.Get()) : nullptr;
  // Without a design or a holder, Object stays null and nothing is shown.
  if (!made) return;
  Object = GOHelper::GetOrAddComponent<ShellfishObject>(made);
  Object->SetResourceInfo(design->BundleNumber(), design->Name());
  Show(Data->SlotID);
}

void ShellfishController::OnUnplace() {
  // Keeps the object active, because OnFree() can make only an active model opaque again.
  if (!Placed || _isGrabbing) return;
  OnUnsetGridOccupant();
  Placed = false;
}

void ShellfishController::OnFree() {
  if (Object) {
    Object->OnFreeResource();
    Object->object->SetActive(false);
  }
  FindController::OnFree();
}

void ShellfishController::OnLevelUp() {
  if (Object) Object->UpdateLevelLock();
}

void ShellfishController::OnPickUpBeach() {
  if (Object) Object->OnPickUpBeach();
}
