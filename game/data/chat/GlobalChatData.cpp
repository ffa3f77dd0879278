#include "game/data/chat/GlobalChatData.h"

#include "engine/platform/Clock.h"
#include "game/net/NetworkManager.h"

void GlobalChatData::Add(std::int64_t senderID, std::string nickname, std::string message, std::int16_t level,
                         ChatType chatType, Kivra::ActivityRewardStatus frameStatus,
                         Kivra::ActivityRewardType frameType) {
  ChatMessage line;
  line.senderID = senderID;
  line.nickname.swap(nickname);
  line.message.swap(message);
  line.level = level;
  line.chatType = chatType;
  line.chatAddAt = NetworkManager::Instance().Now();
  line.frameStatus = frameStatus;
  line.frameType = frameType;
  Buffer.Add(std::make_shared<ChatMessage>(std::move(line)));
  UpdatedAt = engine::Clock::LocalNow();
}
