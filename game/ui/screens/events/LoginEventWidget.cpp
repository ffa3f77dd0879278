#include "game/ui/screens/events/LoginEventWidget.h"

#include "engine/platform/Log.h"
#include "engine/scene/Declare.h"
#include "game/ui/framework/UIManager.h"

static const engine::Declares<LoginEventWidget, PopupBaseType1> declaredLoginEventWidget("LoginEventWidget");

void LoginEventWidget::Open(PayEventType eventType, std::int32_t eventId, bool comesByItself) {
  GUIViewOption options = comesByItself ? GUIViewOption::HUD : GUIViewOption::Default;
  UIManager::Instance().ChangeToGUIView<LoginEventWidget>(kID, options, [=](LoginEventWidget& events) {
    events.SetForceActivateTab(eventType, true, eventId);
    events.isFirstTry = comesByItself;
  });
}

void LoginEventWidget::SetForceActivateTab(PayEventType, bool, std::int32_t) {
  engine::Pending("LoginEventWidget.SetForceActivateTab");
}
