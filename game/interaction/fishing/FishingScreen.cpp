#include "game/interaction/fishing/FishingScreen.h"

#include "game/npc/dialog/DialogManager.h"
#include "game/services/SoundManager.h"
#include "game/ui/framework/UIManager.h"
#include "game/ui/framework/WidgetManager.h"
#include "game/ui/screens/hud/MainHUDWidget.h"

void ClearScreenForFishing() {
  WidgetManager::Instance().Hide("Dialog Widget");
  if (MainHUDWidget* hud = MainHUDWidget::Find()) hud->ShrinkBottom(true);
  UIManager::Instance().HideSideWidgets(false, false);
  SoundManager::Instance().PlayUI(-1, "2D-Pop-UP", 0.5f, false);
  DialogManager::Instance().ResetRangeEvents();
}
