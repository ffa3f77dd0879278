#include "game/ui/screens/events/LoginEventWidget.h"

#include "engine/platform/Log.h"
#include "engine/scene/Declare.h"

static const engine::Declares<LoginEventWidget, PopupBaseType1> declaredLoginEventWidget("LoginEventWidget");

void LoginEventWidget::SetForceActivateTab(PayEventType, bool, std::int32_t) {
  engine::Pending("LoginEventWidget.SetForceActivateTab");
}
