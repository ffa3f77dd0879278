/*
 * Activate() only calls engine::Pending() with its name.
 */
#include "game/core/DelayLoaderManager.h"

#include "engine/platform/Log.h"

void DelayLoaderManager::Activate() { engine::Pending("DelayLoaderManager.Activate"); }
