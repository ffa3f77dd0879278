#include "game/characters/input/VrModeController.h"

#include "engine/platform/Log.h"
#include "engine/scene/Declare.h"

static const engine::Declares<VrModeController> declaredVrModeController("VrModeController");

void VrModeController::SetIsVrMode(bool) { engine::Pending("VrModeController.SetIsVrMode"); }
