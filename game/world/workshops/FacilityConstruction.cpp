/*
 * Ties a scaffold to its facility by number and, when the scaffold is done, makes that facility
 * load its own model.
 */
#include "game/world/workshops/FacilityConstruction.h"

#include "game/data/town/production/FacilityData.h"
#include "game/world/workshops/FacilityController.h"
#include "game/world/workshops/FacilityManager.h"

void FacilityConstruction::SetCtrlInfo(std::int32_t poolID, std::int64_t facilityID) {
  refId = poolID;
  ctrlId = facilityID;
}

void FacilityConstruction::HandBack() {
  auto facility = FacilityManager::Instance().Ctrls.Find(ctrlId);
  if (!facility) return;
  // Reset before the reload, because OnLoad() would put up another scaffold if it still found
  // CONSTRUCTSTART.
  facility->Data->BuildState = FacilityBuildState::NONE;
  facility->ChangeFacilityObject();
}
