#include "game/world/buildings/BuildingObject.h"

#include "engine/platform/Log.h"

void BuildingObject::EnsureModelLoaded() { engine::Pending("BuildingObject.EnsureModelLoaded"); }
