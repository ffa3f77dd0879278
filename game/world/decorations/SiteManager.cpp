#include "game/world/decorations/SiteManager.h"

#include "engine/platform/Log.h"

void SiteManager::ApplyQualitySetting() { engine::Pending("SiteManager.ApplyQualitySetting"); }
