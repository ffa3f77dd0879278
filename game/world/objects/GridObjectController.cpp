/*
 * Passes the marking and clearing of cells on to the derived class only while the thing is loaded.
 */
#include "game/world/objects/GridObjectController.h"

#include "game/data/DataManager.h"

void GridObjectController::SetGridOccupant() {
  if (Loaded) OnSetGridOccupant();
}

void GridObjectController::UnsetGridOccupant() {
  if (Loaded) OnUnsetGridOccupant();
}

bool GridObjectController::IsInCurrentWorld() const {
  return Placement.IsOutdoor == DataManager::Instance().IsOutdoor();
}
