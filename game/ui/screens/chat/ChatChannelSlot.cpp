/*
 * Shows one chat channel as a button and asks the server to switch to it on a click. The state of
 * the switch lives in ChatWidget, whose channelLock is shared by the slots, so a second click on
 * any of them is ignored while a switch is running.
 */
#include "game/ui/screens/chat/ChatChannelSlot.h"

#include "engine/scene/Declare.h"
#include "engine/scene/Guarded.h"
#include "engine/widgets/Label.h"
#include "engine/widgets/Sprite.h"
#include "engine/widgets/controls/Button.h"
#include "game/data/DataManager.h"
#include "game/design/BlueprintExtensions.h"
#include "game/net/requests/ChatRequests.h"
#include "game/ui/framework/WidgetManager.h"
#include "game/ui/screens/chat/ChatWidget.h"
#include "schema/design/Guide.h"
#include "schema/text/Interface.h"

static const engine::Declares<ChatChannelSlot> declaredChatChannelSlot("ChatChannelSlot", [](auto& type) {
  type.Operation("OnClickChannel", &ChatChannelSlot::OnClickChannel);
});

void ChatChannelSlot::UpdateView(std::shared_ptr<Kivra::Blueprint::ChatChannel> record) {
  constexpr const char *RegionLocal = "BtBgH60Green", *Selectd = "BtBgH60Green_2";
  channel = std::move(record);
  bool isCurrent = channel->ID() == DataManager::Instance().chatChannel;
  // The current channel cannot be clicked, so no request is sent to switch to it again.
  object->At<engine::Button>("BG")->SetEnabled(!isCurrent);
  object->At<engine::Sprite>("BG")->spriteName = isCurrent ? Selectd : RegionLocal;
  auto texts = BlueprintExtensions::L10N(channel);
  object->At<engine::Label>("Label")->text = texts ? texts->ChannelName() : "";
}

void ChatChannelSlot::OnClickChannel() {
  WidgetManager::Instance().TryWith<ChatWidget>([id = channel->ID()](ChatWidget* chat) {
    // Sets the lock and reads its former value in one step. If it was already set, another switch
    // is under way.
    if (std::exchange(chat->channelLock, true)) return;
    NetworkHelper::SendChatChannelSwitch(id)
        ->Releasing(NetworkHelper::Guard(engine::Guarded(chat, [chat] { chat->channelLock = false; })))
        ->OnSuccess(chat->object, [chat] { chat->RefreshChatChannel(); });
    chat->OnHideChannelTooltip();
  });
}
