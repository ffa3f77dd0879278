/*
 * Takes the statue's design from its activity record and gives the loaded statue a nest for the
 * bird.
 */
#include "game/world/buildings/WorShipStatueController.h"

#include "game/world/buildings/BuildingObject.h"
#include "game/world/props/CueBirdNest.h"
#include "schema/design/Activity.h"

WorShipStatueController::WorShipStatueController(std::shared_ptr<WorshipStatueData> data)
    : BuildingKind(std::move(data)) {
  TakeSizeFromDesign();
}

BuildingController::Design WorShipStatueController::GetDesign() const {
  const auto& record = Data->ActivityBuildingRef;
  // Without a record the design stays empty.
  if (!record) return {};
  return {record->Id(), record->Area(), record->PivotOffset(), record->BundleNumber(), record->Exterior()};
}

void WorShipStatueController::OnLoad() {
  // Object is used only after LoadFinished() has reported success.
  if (LoadFinished()) GOHelper::GetOrAddComponent<CueBirdNest>(Object->object);
}
