/*
 * Declares SetupAnimation to the scene system; PlayOnce ignores its argument and only calls
 * engine::Pending.
 */
#include "game/characters/SetupAnimation.h"

#include "engine/platform/Log.h"
#include "engine/scene/Declare.h"

static const engine::Declares<SetupAnimation> declared("SetupAnimation");

void SetupAnimation::PlayOnce(std::string_view) { engine::Pending("SetupAnimation.PlayOnce"); }
