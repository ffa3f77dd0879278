#include "game/world/ranches/LivestockManager.h"

#include "engine/platform/Log.h"

void LivestockManager::ApplyQualitySetting() { engine::Pending("LivestockManager.ApplyQualitySetting"); }
