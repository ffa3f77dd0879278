#include "game/world/ground/Ground.h"

#include "engine/platform/Log.h"

void Ground::UpdateBridge() { engine::Pending("Ground.UpdateBridge"); }
