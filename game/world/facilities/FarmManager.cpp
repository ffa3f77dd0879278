/*
 * Reports the call by name through engine::Pending and does nothing else.
 */
#include "game/world/facilities/FarmManager.h"

#include "engine/platform/Log.h"

void FarmManager::HideSelectElements() { engine::Pending("FarmManager.HideSelectElements"); }
