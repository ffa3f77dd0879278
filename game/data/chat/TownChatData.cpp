/*
 * Adds messages to the town's chat with two separate times: the message shows the server's time at
 * the moment it is added, while `sentAt` only moves UpdatedAt forward, and never back.
 */
#include "game/data/chat/TownChatData.h"

#include "game/foundation/ServerTime.h"

void TownChatData::Add(std::int64_t senderID, std::string nickname, std::string message, std::int16_t level,
                       ChatType chatType, engine::DateTime sentAt, Kivra::ActivityRewardStatus frameStatus,
                       Kivra::ActivityRewardType frameType) {
  AddSentAt({.senderID = senderID,
             .nickname = std::move(nickname),
             .level = level,
             .chatType = chatType,
             .chatAddAt = ServerNow(),
             .message = std::move(message),
             .frameStatus = frameStatus,
             .frameType = frameType},
            sentAt);
}
