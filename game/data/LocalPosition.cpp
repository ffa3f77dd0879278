/*
 * Matches a place against the current town and the scene's interior; without a town, nothing is
 * here.
 */
#include "game/data/LocalPosition.h"

#include "game/data/DataManager.h"
#include "game/data/town/TownData.h"
#include "game/data/town/WorldSceneData.h"

bool LocalPosition::IsHere() const {
  const DataManager& data = DataManager::Instance();
  return data.Town && TownRefID == data.Town->TownRefID && interiorID == data.GetWorldScene().InteriorID;
}
