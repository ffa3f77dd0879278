/*
 * Sets the frame rate to 30, at the start and at each ResetFPS().
 */
#include "game/core/FrameController.h"

#include "engine/platform/device/Screen.h"
#include "engine/scene/Declare.h"

static const engine::Declares<FrameController> declaredFrameController("FrameController");

void FrameController::ResetFPS() { engine::Screen::SetFrameRate(30); }
