#include "game/ui/screens/hud/MainHUDWidget.h"

#include "engine/platform/Log.h"

void MainHUDWidget::SetDirtyView() { engine::Pending("MainHUDWidget.SetDirtyView"); }

bool MainHUDWidget::IsSubMenuActive() const {
  engine::Pending("MainHUDWidget.IsSubMenuActive");
  return false;
}

void MainHUDWidget::HideSocialMenu() { engine::Pending("MainHUDWidget.HideSocialMenu"); }
void MainHUDWidget::UpdateNewFameRanking(bool) { engine::Pending("MainHUDWidget.UpdateNewFameRanking"); }
