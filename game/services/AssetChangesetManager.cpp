/*
 * Flush does nothing here but pass its name to engine::Pending.
 */
#include "game/services/AssetChangesetManager.h"

#include "engine/platform/Log.h"

void AssetChangesetManager::Flush() { engine::Pending("AssetChangesetManager.Flush"); }
