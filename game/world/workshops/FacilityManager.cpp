/*
 * Keeps the controllers of the town's facilities by number. Spawn() either turns the placement
 * preview into the requested facility or makes a new controller, and adds it to the list before
 * the caller shows it. Lookups and lighting then go through the same list.
 */
#include "game/world/workshops/FacilityManager.h"

#include "game/data/town/production/FacilityData.h"
#include "game/world/objects/Controllers.h"
#include "game/world/workshops/FacilityController.h"
#include "schema/design/Building.h"

FacilityManager::FacilityManager() { Controllers::ResetPhysicsOutdoors(Ctrls); }

std::shared_ptr<FacilityController> FacilityManager::Spawn(const std::shared_ptr<FacilityData>& data) {
  if (!data->FacilityRef) return nullptr;
  auto facility = Ctrls.Find(0);
  // A preview of the same design is reused: its controller moves from 0 to, say, 17. If the
  // request is a preview too, it returns to 0 with the new data.
  if (facility && facility->Data->FacilityRef == data->FacilityRef) {
    Ctrls.Remove(0);
    // The preview showed a finished facility. The caller's Spawn() shows the facility as it is.
    facility->Remove();
    facility->SetData(data);
    facility->Placement.SetGridPos(data->GridPos);
  } else {
    // A new preview replaces one of another design, while a facility with its own number leaves
    // the preview in place.
    if (data->FacilityID == 0) Despawn(0);
    facility = std::make_shared<FacilityController>(data);
  }
  Ctrls.Add(data->FacilityID, facility);
  return facility;
}

void FacilityManager::Despawn(std::int64_t facilityID) { Controllers::Despawn(Ctrls, facilityID); }
void FacilityManager::UnloadTown(bool) { Controllers::DespawnAll(Ctrls); }

std::shared_ptr<FacilityController> FacilityManager::FindByRefID(std::int32_t facilityRefID) const {
  for (const auto& [number, facility] : Ctrls) {
    // The design is not checked for null, because Spawn() accepts no facility without one. Among
    // several of the same design, the first in the list is returned.
    if (facility->Data->FacilityRef->ID() == facilityRefID) return facility;
  }
  return nullptr;
}

void FacilityManager::ApplyLuminance(float pointLightValue, float glowValue) {
  for (const auto& [number, facility] : Ctrls) facility->ApplyLuminance(pointLightValue, glowValue);
}
