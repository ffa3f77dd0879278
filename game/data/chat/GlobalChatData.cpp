#include "game/data/chat/GlobalChatData.h"

#include "game/foundation/ServerTime.h"

void GlobalChatData::Add(std::int64_t senderID, std::string nickname, std::string message, std::int16_t level,
                         ChatType chatType, Kivra::ActivityRewardStatus frameStatus,
                         Kivra::ActivityRewardType frameType) {
  Buffer.Add(std::make_shared<ChatMessage>(ChatMessage{.senderID = senderID,
                                                       .nickname = std::move(nickname),
                                                       .level = level,
                                                       .chatType = chatType,
                                                       .chatAddAt = ServerNow(),
                                                       .message = std::move(message),
                                                       .frameStatus = frameStatus,
                                                       .frameType = frameType}));
  // Uses the server's time, because the device's may be wrong, and new messages are found by comparing the times of all
  // chats.
  UpdatedAt = ServerNow();
}
