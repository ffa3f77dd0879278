/*
 * Makes the TDoubleClickButton component known to the scene system by name, without fields or
 * operations.
 */
#include "game/ui/framework/TDoubleClickButton.h"

#include "engine/platform/Log.h"
#include "engine/scene/Declare.h"

static const engine::Declares<TDoubleClickButton> declared("TDoubleClickButton");

void TDoubleClickButton::CheckUpdate(engine::SceneObject*) { engine::Pending("TDoubleClickButton.CheckUpdate"); }
