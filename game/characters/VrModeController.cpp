/*
 * Registers VrModeController by name; SetIsVrMode ignores its argument and calls engine::Pending
 * with its name.
 */
#include "game/characters/VrModeController.h"

#include "engine/platform/Log.h"
#include "engine/scene/Declare.h"

static const engine::Declares<VrModeController> declared("VrModeController");

void VrModeController::SetIsVrMode(bool) { engine::Pending("VrModeController.SetIsVrMode"); }
