#include "game/characters/looks/SetupAnimation.h"

#include "engine/platform/Log.h"
#include "engine/scene/Declare.h"

static const engine::Declares<SetupAnimation> declaredSetupAnimation("SetupAnimation");

void SetupAnimation::PlayOnce(std::string_view) { engine::Pending("SetupAnimation.PlayOnce"); }
