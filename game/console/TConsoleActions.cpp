/*
 * Registers both components by name and adds the debug action when TConsoleActions starts.
 */
#include "game/console/TConsoleActions.h"

#include "engine/platform/log/DebugActions.h"
#include "engine/scene/Declare.h"

static const engine::Declares<TConsoleActions> actions("TConsoleActions");
static const engine::Declares<TConsoleVars> variables("TConsoleVars");

void TConsoleActions::Start() {
  // The action may outlive the component, so it holds a Ref and tests it.
  engine::DebugActions::Add("DevConsole", [self = engine::Ref<TConsoleActions>(this)] {
    if (self) self->ShowDevConsole();
  });
}
