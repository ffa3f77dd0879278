/*
 * Hands the bridge update to engine::Pending under the method's name.
 */
#include "game/world/Ground.h"

#include "engine/platform/Log.h"

void Ground::UpdateBridge() { engine::Pending("Ground.UpdateBridge"); }
