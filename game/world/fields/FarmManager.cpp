#include "game/world/fields/FarmManager.h"

#include "engine/platform/Log.h"

void FarmManager::HideSelectElements() { engine::Pending("FarmManager.HideSelectElements"); }

bool FarmManager::IsExistCrop(std::int32_t) const {
  engine::Pending("FarmManager.IsExistCrop");
  return false;
}
