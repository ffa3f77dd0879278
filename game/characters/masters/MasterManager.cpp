#include "game/characters/masters/MasterManager.h"

#include "engine/platform/Log.h"

void MasterManager::ApplyQualitySetting() { engine::Pending("MasterManager.ApplyQualitySetting"); }
void MasterManager::UpdateAllMastersWorkPos() { engine::Pending("MasterManager.UpdateAllMastersWorkPos"); }
