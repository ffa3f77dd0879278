#pragma once

#include "game/foundation/scene/GOAction.h"
#include "game/net/requests/Context.h"
#include "schema/wire/Forward.h"

#include <string>

// What the player says. The line itself comes back like anybody's, as a notification; only a private one does not.
namespace NetworkHelper {

Context SendChatChannelSwitch(std::int32_t chatChannelRef);
Context SendChatChannelSend(std::string message);
// To those who are in the town, if its owner lets them talk.
Context SendChatGroupSend(std::string message);
Context SendChatGroupUpdate(Kivra::ChatGroupState state);
// To everybody, for tickets.
Context SendChatMegaphoneSend(std::string message);
Context SendChatSpecialMegaphoneSend(std::string message);

// Between two players. The callback runs after any result.
Context SendOneToOneChatPropose(std::int64_t targetAvatarId, GOAction<>::Pointer nextFun);
Context SendOneToOneChatProposeReply(std::int64_t proposerId, Kivra::OneToOneChatReplyType type);
// The server knows the partner; the number is for the log.
Context SendOneToOneChatSend(std::int64_t avatarID, std::string sendMsg);
Context SendOneToOneChatClose();

}  // namespace NetworkHelper
