#include "game/world/ground/TrainStation.h"

#include "engine/platform/Log.h"

void TrainStation::UpdateRailroad(bool) { engine::Pending("TrainStation.UpdateRailroad"); }
