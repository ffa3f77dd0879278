#include "game/interaction/states/UIStateGUIView.h"

#include "game/data/log/EventLogNames.h"
#include "game/services/log/EventLogManager.h"
#include "game/ui/framework/UIManager.h"
#include "game/ui/framework/WidgetManager.h"
#include "game/ui/screens/chat/ChatWidget.h"
#include "game/ui/screens/hud/MainHUDWidget.h"

void UIStateGUIView::Enter() {
  UIStateBase::Enter();
  CurrentWidgetID = widgetID;
  EventLogManager::Instance().SetSceneData(EventKeys::GUIView, widgetID);
  MakeRoom();
  ShowBackscreen(HasOption(options, GUIViewOption::CloseOnTouchBG), !HasOption(options, GUIViewOption::NoDim));

  WidgetManager& widgets = WidgetManager::Instance();
  if (widgets.IsActive(widgetID)) widgets.Destroy(widgetID);
  // The initializer runs before the screen sets itself up, because it fills in fields that the screen reads then.
  WidgetBase* widget = widgets.Show(widgetID, [fill = initializer](WidgetBase* made) {
    if (fill) fill(*made);
  });
  hasScreen_ = widget || !widgets.IsReady();
  // The screen may have closed itself at once.
  if (!Invalid) AnnounceOpened();
}

void UIStateGUIView::MakeRoom() const {
  if (MainHUDWidget* hud = MainHUDWidget::Find()) {
    if (!HasOption(options, GUIViewOption::TopHUD)) {
      hud->ShrinkAll();
    } else if (HasOption(options, GUIViewOption::BottomHUD)) {
      hud->ExpandAll();
    } else {
      hud->ShrinkBottom(true);
    }
  }
  UIManager::Instance().HideSideWidgets(HasOption(options, GUIViewOption::Quest), false);
  WidgetManager::Instance().Hide("Dialog Widget");
}

// If the screen could not be shown, nothing else would end this state.
void UIStateGUIView::Update() {
  if (!hasScreen_) UIManager::Instance().ChangeToBasicState();
}

void UIStateGUIView::Leave() {
  UIStateBase::Leave();
  WidgetManager& widgets = WidgetManager::Instance();
  CurrentWidgetID.clear();
  HideBackscreen();
  AnnounceClosed();
  if (HasOption(options, GUIViewOption::Chat)) widgets.Show(ChatWidget::kID);
  // Called last, because code that waits for this screen to close may open the next one.
  widgets.Hide(widgetID);
}
