#include "game/ui/screens/news/LineNotiChatWidget.h"

#include "engine/scene/Declare.h"
#include "engine/widgets/Label.h"

static const engine::Declares<LineNotiChatWidget, PopupBaseTooltip> declaredLineNotiChatWidget("LineNotiChatWidget");

void LineNotiChatWidget::Start() { SetupViewTransform(object->At("Child")); }

void LineNotiChatWidget::SetChatInfo(std::string_view nickName, std::string_view message) {
  StopAllRoutines();
  object->At<engine::Label>("Child/NickName")->text = std::string(nickName) + " :";
  object->At<engine::Label>("Child/Msg")->text = std::string(message);
  StartRoutine(Stay());
}

engine::Routine LineNotiChatWidget::Stay() {
  co_yield engine::WaitForSeconds(5);
  Hide();
}
