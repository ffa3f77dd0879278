/*
 * Ties the life of one widget to the state.
 */
#include "game/interaction/UIStateGUIView.h"

#include "game/ui/framework/WidgetManager.h"

void UIStateGUIView::Enter() {
  UIStateBase::Enter();
  WidgetManager& widgets = WidgetManager::Instance();
  // A widget still active from before is destroyed first, so the initializer does not fill in a
  // used one.
  if (widgets.IsActive(widgetID)) widgets.Destroy(widgetID);
  WidgetBase* widget = widgets.Show(widgetID);
  if (widget && initializer) initializer(*widget);
}

void UIStateGUIView::Leave() {
  UIStateBase::Leave();
  WidgetManager::Instance().Hide(widgetID);
}
