#include "game/data/chat/TownChatData.h"

#include "game/net/NetworkManager.h"

void TownChatData::Add(std::int64_t senderID, std::string nickname, std::string message, std::int16_t level,
                       ChatType chatType, engine::DateTime sentAt, Kivra::ActivityRewardStatus frameStatus,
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
  AddSentAt(std::move(line), sentAt);
}
