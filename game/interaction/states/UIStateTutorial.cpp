/*
 * Sets up the HUD for the current tutorial: everything is shrunk first, then the parts that the
 * tutorial's flags ask for are shown again. Without a current tutorial no optional part comes
 * back.
 */
#include "game/interaction/states/UIStateTutorial.h"

#include "game/npc/dialog/DialogManager.h"
#include "game/tutorial/CutsceneManager.h"
#include "game/tutorial/TutorialBase.h"
#include "game/ui/framework/UIManager.h"
#include "game/ui/framework/WidgetManager.h"
#include "game/ui/screens/hud/MainHUDWidget.h"
#include "game/ui/screens/quests/QuestWidget.h"

void UIStateTutorial::Enter() {
  UIStateBase::Enter();
  WidgetManager& widgets = WidgetManager::Instance();
  auto tutorial = CutsceneManager::Instance().GetCurrentTutorial();
  if (auto* hud = widgets.Show<MainHUDWidget>()) {
    hud->ShrinkAll();
    if (tutorial && tutorial->showHudShopButton) hud->ShowShopButton();
    if (tutorial && tutorial->showHudSocialButton) hud->ShowSocialButton();
    if (tutorial && tutorial->showHudBackMyTownButton) hud->ShowBackMyTownButton();
  }

  // One flag decides both calls below, so the quest widget is shown exactly when HideSideWidgets()
  // is told about it.
  bool showsQuests = tutorial && tutorial->showHudQuest;
  UIManager::Instance().HideSideWidgets(showsQuests, false);
  if (showsQuests) widgets.Show(QuestWidget::kID);
  DialogManager::Instance().ResetRangeEvents();
}
