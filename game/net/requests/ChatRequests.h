#pragma once

#include "game/foundation/scene/GOAction.h"
#include "game/net/requests/Context.h"
#include "schema/wire/Forward.h"

#include <string>

// Requests for the chats. A line that the player sends comes back as a notice, like everybody's, except in a private
// chat.
namespace NetworkHelper {

Context SendChatChannelSwitch(std::int32_t chatChannelRef);
Context SendChatChannelSend(std::string message);
// SendChatGroupSend() sends a line to the players in this town, if its owner allows that.
Context SendChatGroupSend(std::string message);
Context SendChatGroupUpdate(Kivra::ChatGroupState state);
// These send a line to all players, for tickets.
Context SendChatMegaphoneSend(std::string message);
Context SendChatSpecialMegaphoneSend(std::string message);

// SendOneToOneChatPropose() asks another player for a private chat. It calls `nextFun` after every answer.
Context SendOneToOneChatPropose(std::int64_t targetAvatarId, GOAction<>::Pointer nextFun);
Context SendOneToOneChatProposeReply(std::int64_t proposerId, Kivra::OneToOneChatReplyType type);
// SendOneToOneChatSend() sends a line in the private chat. `avatarID` is only logged, because the server knows the
// partner.
Context SendOneToOneChatSend(std::int64_t avatarID, std::string sendMsg);
Context SendOneToOneChatClose();

}  // namespace NetworkHelper
