#include "game/ui/framework/TBackNavigation.h"

#include "engine/platform/Log.h"

void TBackNavigation::OnPressBackKey() { engine::Pending("TBackNavigation.OnPressBackKey"); }
