/*
 * Shows the event pop-up on entering normal play and hides the HUD tips on leaving.
 */
#include "game/interaction/UIStateNormal.h"

#include "game/ui/framework/UIManager.h"

void UIStateNormal::Enter() {
  UIStateBase::Enter();
  UIManager::Instance().ShowEventPopUp();
}

void UIStateNormal::Leave() {
  UIStateBase::Leave();
  UIManager::Instance().HideHudTips();
}
