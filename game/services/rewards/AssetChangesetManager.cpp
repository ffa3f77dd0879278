#include "game/services/rewards/AssetChangesetManager.h"

#include "engine/platform/Log.h"

void AssetChangesetManager::Flush() { engine::Pending("AssetChangesetManager.Flush"); }
void AssetChangesetManager::UnassignFX(std::int64_t) { engine::Pending("AssetChangesetManager.UnassignFX"); }
