#include "game/ui/framework/GUIUtil.h"

#include "engine/platform/Log.h"

void GUIUtil::ClearGrayByNode(engine::SceneObject*) { engine::Pending("GUIUtil.ClearGrayByNode"); }
