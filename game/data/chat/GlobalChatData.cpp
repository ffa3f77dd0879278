#include "game/data/chat/GlobalChatData.h"

#include "engine/platform/Clock.h"
#include "game/net/ServerTime.h"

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
  UpdatedAt = engine::Clock::LocalNow();
}
