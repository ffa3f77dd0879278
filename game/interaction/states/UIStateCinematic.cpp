/*
 * Hides the dialogue and clears the screen when a scene starts.
 */
#include "game/interaction/states/UIStateCinematic.h"

#include "game/ui/framework/WidgetManager.h"

void UIStateCinematic::Enter() {
  UIStateBase::Enter();
  WidgetManager::Instance().Hide("Dialog Widget");
  ClearScreen();
}
