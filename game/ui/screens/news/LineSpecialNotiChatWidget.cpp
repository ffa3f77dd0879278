/*
 * Shows a message with its speaker's picture and remembers who spoke, so that a touch can open
 * that player's info. The picture comes from a texture that UIManager holds and is not looked up
 * by the user's ID.
 */
#include "game/ui/screens/news/LineSpecialNotiChatWidget.h"

#include "engine/render/materials/Texture.h"
#include "engine/scene/Declare.h"
#include "engine/widgets/Label.h"
#include "engine/widgets/TextureWidget.h"
#include "game/data/DataManager.h"
#include "game/ui/framework/UIManager.h"

static const engine::Declares<LineSpecialNotiChatWidget, PopupBaseTooltip> declaredLineSpecialNotiChatWidget(
    "LineSpecialNotiChatWidget",
    [](auto& type) { type.Operation("OnClickInfo", &LineSpecialNotiChatWidget::OnClickInfo); });

void LineSpecialNotiChatWidget::SetChatInfo(std::int64_t userID, std::string_view nickName, std::string_view message) {
  speakerID = userID;
  object->At<engine::TextureWidget>("Child/PhotoFrame/AvatarPic")->texture =
      UIManager::Instance().specialMegaphoneAvatarRT;
  object->At<engine::Label>("Child/NickName")->text = std::string(nickName) + " :";
  Tell(std::string(message));
}

void LineSpecialNotiChatWidget::OnClickInfo() {
  UIManager& ui = UIManager::Instance();
  // Touches count in the normal state of the town alone. Zero is the value before SetChatInfo has
  // named a speaker, and the player's own message opens nothing.
  if (ui.GetCurrentState() != UIState::Normal || speakerID == 0) return;
  if (speakerID != DataManager::Instance().MyAvatarID) ui.ShowAvatarInfo(speakerID);
}
