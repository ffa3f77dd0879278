/*
 * Tells what a job works on: the chosen content, or for ranches and trees the number of the place
 * itself.
 */
#include "game/ui/screens/masters/ChooseWorkMasterData.h"

#include "game/world/objects/GridObjectController.h"
#include "schema/wire/Master.h"

bool ChooseWorkMasterData::HasContentToChoose() const {
  return workKind != Kivra::WorkKind::Ranch && workKind != Kivra::WorkKind::Tree;
}

std::int32_t ChooseWorkMasterData::workTarget() const {
  return HasContentToChoose() ? m_workTarget : static_cast<std::int32_t>(targetCtrl->ID().No());
}
