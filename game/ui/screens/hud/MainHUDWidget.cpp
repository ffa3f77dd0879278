#include "game/ui/screens/hud/MainHUDWidget.h"

#include "engine/platform/Log.h"

void MainHUDWidget::SetDirtyView() { engine::Pending("MainHUDWidget.SetDirtyView"); }
