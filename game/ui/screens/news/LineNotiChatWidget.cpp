/*
 * Writes the speaker's name with a colon, then leaves text, timing and visibility to Tell, whose
 * usual five seconds also run while the message is covered.
 */
#include "game/ui/screens/news/LineNotiChatWidget.h"

#include "engine/scene/Declare.h"
#include "engine/widgets/Label.h"

static const engine::Declares<LineNotiChatWidget, PopupBaseTooltip> declaredLineNotiChatWidget("LineNotiChatWidget");

void LineNotiChatWidget::SetChatInfo(std::string_view nickName, std::string_view message) {
  object->At<engine::Label>("Child/NickName")->text = std::string(nickName) + " :";
  Tell(std::string(message));
}
