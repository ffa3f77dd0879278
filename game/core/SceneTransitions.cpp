#include "game/core/SceneTransitions.h"

#include "engine/platform/Log.h"

void SceneHelper::BackToFrontendMenu() { engine::Pending("SceneHelper.BackToFrontendMenu"); }
